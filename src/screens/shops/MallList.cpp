/*
 * Fills a list with the mall goods that the player's camp level and VIP rank let him see, and
 * starts their purchase. Opening builds the rows if they are missing or stale; a tap on a row's
 * button leads to the stamina question, the stone question or the popBuyLayout dialog. The
 * isFilled_ flag ties it together: fill sets the rows once, and forget or a successful MallBuy
 * makes them stale.
 */
#include "screens/shops/MallList.h"

#include "core/DF/limits.h"
#include "core/hardCoded.h"
#include "core/notices.h"
#include "engine/ui/Layout.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/params/shops.h"
#include "tables/VipExp.h"
#include "widgets/ask.h"
#include "widgets/canPay.h"
#include "widgets/popIn.h"

#include <algorithm>

namespace {

std::vector<const MallRow*> goodsOf(MallList::Kind kind) {
    std::vector<const MallRow*> goods;
    for (const MallRow& one : tb::Mall) {
        const bool isListed = one.IsActived == 1 && getCampLv(0) >= one.ShowLevel && getVipRank() >= one.VipShowLevel;
        const bool isDaily = one.GoodsState == EGoodsState::GS_VIPDAY;
        if (isListed && isDaily == (kind == MallList::vipDaily)) goods.push_back(&one);
    }
    // Goods of equal priority keep their order in the table, because the sort is stable.
    std::ranges::stable_sort(goods, {}, &MallRow::Priority);
    return goods;
}

bool canBuy(const MallRow& goods) { return getCampLv(0) >= goods.BuyLevel && getVipRank() >= goods.VipDemandLevel; }

// What would let the player buy it, or more of it.
std::string hintOf(const MallRow& goods) {
    if (getCampLv(0) < goods.BuyLevel) return "LV" + std::to_string(goods.BuyLevel) + "开启购买";
    if (getVipRank() < goods.VipDemandLevel) return "VIP" + std::to_string(goods.VipDemandLevel) + "开启购买";
    // Ranks count from 0, so the last one is the row count less one. The loop looks for the first
    // higher rank with a larger limit: with limits 5, 5 and 8 for ranks 2, 3 and 4, a player of
    // rank 2 is pointed to VIP4. At the top rank the hint stays empty.
    const int now = getVipRank(), top = int(tb::VipExp.count()) - 1;
    for (int rank = now + 1; rank <= top; ++rank)
        if (goods.PurchaseLimit[rank] > goods.PurchaseLimit[now]) return "VIP" + std::to_string(rank) + "可购买更多";
    return {};
}

struct Shown {
    std::string text{};
    Ref<Widget> icon{};
};
Shown shownOf(const MallRow& goods) {
    switch (goods.GoodsStyle) {
    case EGoodsStyle::GSY_ITEM: {
        const ItemRow& item = getItem(goods.TargetID);
        return {item.Dec, getItemNode(item, {.count = 1, .isTouchable = true})};
    }
    case EGoodsStyle::GSY_STAMINA:
        return {"购买" + std::to_string(goods.Quantum) + "体力", getItemNode(getItem("I033"_id))};
    case EGoodsStyle::GSY_CARD: {
        const CardRow& card = getCardForID(goods.TargetID);
        return {card.Intro, getMinCardNode(card, 0, {.isTouchable = true})};
    }
    default: return {};
    }
}

} // namespace

MallList::MallList(Screen& page, ListView& list, Kind kind) : page_(page), list_(list), kind_(kind) {
    // The flag is cleared only by a result of 0, and before visibility is asked. A visible list is
    // thus rebuilt at once and returns to its top, while a hidden one waits for its next opening.
    // A list that was not filled is left alone.
    page.onReply<MallBuy>([this](const MallBuy::Answer& answer) {
        if (answer.result == 0 && std::exchange(isFilled_, false) && list_.isVisible()) open();
    });
}

void MallList::open() {
    list_.setVisible(true);
    if (!std::exchange(isFilled_, true)) fill();
    list_.setOffset(0);
}

void MallList::fill() {
    list_.clear();
    for (const MallRow* goods : goodsOf(kind_)) list_.append(rowOf(*goods));
}

Ref<Widget> MallList::rowOf(const MallRow& goods) {
    Ref<Widget> row = buildLayout("res/gui/daochu/daoju_danwei0.json");
    const Shown shown = shownOf(goods);
    if (shown.icon) row->get<Widget>("pl_icon").add(shown.icon);
    row->says("lbl_name", goods.GoodsName);
    constexpr double aboveText = 46, belowText = 38;
    // A text 60 high needs 46 + 60 + 38 = 144; the row takes that only if its layout is lower.
    const double height = aboveText + row->says("lbl_text", shown.text).size().height + belowText;
    row->setSize({row->size().width, std::max(row->size().height, height)}); // a long text needs a third line
    row->says("lbl_price", "%d", nextPrice(goods));
    row->says("lbl_left", "今日剩余 %d", purchasesLeft(goods.ID)).setVisible(canBuy(goods));
    row->says("lbl_hint", hintOf(goods));
    Widget& button = row->get<Widget>("btn_buy");
    button.setVisible(canBuy(goods));
    // Goods of a style that shownOf doesn't know have no icon, and their button gets no action.
    if (shown.icon) Screen::bind(button, [this, &goods] { buy(goods); });
    return row;
}

void MallList::buy(const MallRow& goods) {
    if (goods.GoodsStyle == EGoodsStyle::GSY_STAMINA) return buyStamina(goods);
    // Stone is bought one at a time without the count dialog, so its price is tested here; for
    // other goods MallDialog tests the cost once the count is chosen.
    if (goods.ID == stoneGoods && !canPay(Coin::diamond, nextPrice(goods))) return;
    if (purchasesLeft(goods.ID) <= 0) return say("Lirra说今天的购买次数已用完");
    if (goods.ID == stoneGoods) return askAndBuy(goods, "BuyStone", "BuyStone");
    popUp("popBuyLayout", MallPurchase{goods.ID});
}

void MallList::buyStamina(const MallRow& goods) {
    constexpr int leastDiamonds = 50; // whatever the price is by now
    if (!canPay(Coin::diamond, leastDiamonds)) return;
    if (staminaIsFull()) return notice("HARDMSG_0039");
    if (purchasesLeft(goods.ID) <= 0) return say("Lirra说今天的购买次数已用完");
    askAndBuy(goods, "HARDMSG_0044", "BuyTili");
}

void MallList::askAndBuy(const MallRow& goods, std::string_view question, std::string_view tag) {
    ask(
        format(hardCoded(question), {nextPrice(goods)}),
        [this, &goods, page = Weak<Screen>(&page_)] {
            // The question can outlive the page, hence the weak reference. The reply needs nothing
            // here, since the handler set in the constructor renews the list.
            if (page) page->send(MallBuy{goods.ID, 1}, [](const MallBuy::Answer&) {});
        },
        {}, std::string(tag));
}
