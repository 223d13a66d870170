/*
 * Builds a barter row and keeps its changing parts, the exchanges left and the costs, in functions
 * of their own that can be called again on the finished row.
 */
#include "widgets/ExchangeRow.h"

#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "widgets/RewardStrip.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <utility>

Ref<Widget> getExchangeRow(const ExchangeOffer& look, std::function<void()> exchange) {
    Ref<Widget> row = buildLayout("res/gui/pieces/exchangeRow.json");
    if (!look.gives.empty()) row->get<Widget>("pl_gives").add(getRewardNode(look.gives.front()));
    // The name of the first reward stands in for a missing text; with neither, the label is empty.
    const bool isNamed = look.text.empty() && !look.gives.empty();
    row->says("lbl_text", isNamed ? nameOf(look.gives.front()) : look.text);
    showCosts(*row, look.costs);
    setExchangesLeft(*row, look.left, look.limit);
    row->get<Widget>("btn_exchange").onTap(std::move(exchange));
    return row;
}

void setExchangesLeft(Widget& row, int left, int limit) {
    constexpr Color some{58, 36, 24}, none{192, 32, 21};
    // A negative rest is written as 0. Below, the button only loses its brightness and isn't
    // disabled.
    row.says("lbl_left", "剩余 %d/%d", std::max(left, 0), limit).setTextColor(left > 0 ? some : none);
    row.get<Widget>("btn_exchange").setBright(left > 0);
}

void showCosts(Widget& row, const Rewards& costs) {
    constexpr Color enough{58, 36, 24}, tooFew{192, 32, 21};
    Panel& panel = row.get<Panel>("pl_costs");
    panel.removeChildren();
    // Each cost gets a strip of its own, so that only the one the player lacks turns red.
    for (const Reward& cost : costs)
        panel.add(
            make<RewardStrip>(Rewards{cost}, RewardStrip::Look{.icon = 44, .color = isShort(cost) ? tooFew : enough}));
}

// The VIP rank is used as an index as it is, so PurchaseLimit needs an entry for each rank.
int exchangeLimit(const MallRow& goods) { return goods.PurchaseLimit[getVipRank()]; }

Reward costOf(const MallRow& goods) {
    return {.kind = RewardKind::item, .id = goods.NeededItemID, .num = goods.NeededItemCounts};
}

bool isShort(const Reward& cost) {
    // Diamonds and gold are compared with the player's record, all other kinds with the item count
    // for their id. Having exactly the amount is enough.
    switch (cost.kind) {
    case RewardKind::diamond: return cost.num > player().m_uiMoney;
    case RewardKind::gold: return cost.num > player().m_uiGold;
    default: return cost.num > getItemNum(cost.id);
    }
}
