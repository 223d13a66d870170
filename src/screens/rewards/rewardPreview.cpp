#include "core/pages.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <algorithm>

// What a draw or a chest can bring, four in a row.
class rewardPreview : public Screen {
public:
    using Param = Rewards;

    explicit rewardPreview(const Param& rewards) : Screen("res/gui/daochu/dianjiangyulan.json") {
        constexpr std::size_t columns = 4;
        button("btn_close", [this] { popOut(); });
        ListView& list = get<ListView>("lvw_yulan");
        for (std::size_t first = 0; first < rewards.size(); first += columns) {
            Ref<Panel> row = make<Panel>();
            row->setSize({520, 110});
            row->setArrangement({.flow = Flow::row, .gap = 40});
            for (std::size_t i = first; i < std::min(first + columns, rewards.size()); ++i)
                row->add(gameUtil::getRewardNode(rewards[i]));
            list.append(row);
        }
    }
};

PAGE(rewardPreview)
