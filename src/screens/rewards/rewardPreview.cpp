#include "core/pages.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"

#include <algorithm>

// What a draw or a chest can bring, four in a row.
class rewardPreview : public Screen {
public:
    using Param = Rewards;

    explicit rewardPreview(const Param& rewards) : Screen("res/gui/daochu/dianjiangyulan.json") {
        constexpr std::size_t columns = 4;
        button("btn_close", [this] { popOut(); });
        gameUtil::fillList(get<ListView>("lvw_yulan"), (rewards.size() + columns - 1) / columns,
                           [rewards](std::size_t line) {
                               Ref<Panel> row = make<Panel>();
                               row->setSize({520, 110});
                               row->setArrangement({.flow = Flow::row, .gap = 40});
                               const std::size_t first = line * columns;
                               for (std::size_t i = first; i < std::min(first + columns, rewards.size()); ++i)
                                   row->add(gameUtil::getRewardNode(rewards[i]));
                               return row;
                           });
    }
};

PAGE(rewardPreview)
