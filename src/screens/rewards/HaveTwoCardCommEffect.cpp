/*
 * Places up to two commEffect pages side by side on a dark panel that covers the screen. Each
 * plays its own show, while the tap and the share panel belong to this panel.
 */
#include "core/pages.h"
#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"
#include "model/reveals.h"
#include "widgets/sharePanel.h"

#include <algorithm>

// Two cards won at once, each with its own lights. A tap goes on.
class HaveTwoCardCommEffect : public Panel {
public:
    using Param = Rewards;

    explicit HaveTwoCardCommEffect(const Param& cards) {
        const Size screen = director.visibleSize();
        setSize(screen);
        setAnchor({0, 0});
        setBackground({0, 0, 0, 200});
        onTap([this] { removeFromParent(); });
        // The places depend on the width: 640 gives 240 and -80, 800 gives 320 and -160. Cards
        // beyond the second are left out.
        const double left[] = {screen.width / 2 - 80, 240 - screen.width / 2};
        for (std::size_t i = 0; i < std::min(cards.size(), std::size(left)); ++i) {
            Node& card = add(pages::make("commEffect", Reveal{.reward = cards[i], .isOneOfTwo = true}), 100);
            // With its own touch area hidden, a card does not close itself; removing the panel
            // takes both away.
            card.get<Widget>("pl_touch").setVisible(false);
            card.setScale(0.8);
            card.setPosition({left[i], 100});
        }
        FenXiangUI(*this, shareText());
    }
};

PAGE(HaveTwoCardCommEffect)
