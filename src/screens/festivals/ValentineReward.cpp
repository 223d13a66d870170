/*
 * Shows the cards of one Panicbuy pool as a scrolling grid, three to a line. The constructor
 * collects and sorts them once, and the list's builder then makes each line from its own slice.
 */
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "tables/Panicbuy.h"
#include "widgets/Screen.h"
#include "widgets/growingList.h"
#include "widgets/icons.h"

#include <algorithm>

// The heroes whom flowers can bring on Valentine's day, the best first.
class ValentineReward : public Screen {
public:
    ValentineReward() : Screen("res/gui/daochu/tishi05_jianglineirong.json") {
        constexpr std::size_t columns = 3;
        constexpr int pool = 100;
        button("btn_close", [this] { popOut(); });
        std::vector<const CardRow*> heroes;
        for (const PanicbuyRow* row : tb::PanicbuyOfPool.all(pool))
            if (row->PANICBUY_TYPE == EPANICBUY_TYPE::PANICBUY_TYPE_CARD)
                heroes.push_back(&getCardForID(row->RewardID));
        // Stable, so heroes of equal quality keep the order of the table.
        std::ranges::stable_sort(heroes, std::greater(), &CardRow::Quality);
        // Rounds up: 7 heroes give (7 + 2) / 3 = 3 lines, and none give 0.
        fillList(get<ListView>("lvw_heroes"), (heroes.size() + columns - 1) / columns, [heroes](std::size_t line) {
            Ref<Widget> row = buildLayout("res/gui/daochu/dkshouji01_170_0.json");
            for (std::size_t i = line * columns; i < std::min((line + 1) * columns, heroes.size()); ++i)
                row->get<Panel>("pl_cells")
                    .add(getMinCardNode(*heroes[i], 0, {.showsName = true, .isTouchable = true, .shines = false}));
            return row;
        });
    }
};

PAGE(ValentineReward)
