/*
 * Sells the goods of the mall table against diamonds and tells how many of them are left for the
 * day. A purchase first passes its demands, then pays its price, raises the day's counter and
 * hands out the goods. That counter is shared: it limits purchases, sets the rising prices and
 * gives the number left.
 */
#include "server/answers/mall.h"

#include "core/DF/limits.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/messages/shops.h"
#include "server/dealings.h"

// The mall: how often each of its goods may be bought on a day, and for how much.

namespace {

// How many of each of the goods were bought today.
struct Purchases {
    Ledger<CharId, int> bought{};
    FIELDS(bought)
};

// Stamina and stones cost more with each purchase of the day.
std::int64_t priceOf(const MallRow& goods, int bought, int count) {
    const bool stamina = goods.ID == staminaGoods, stones = goods.ID == stoneGoods;
    if (!stamina && !stones) return std::int64_t(goods.Price) * count;
    const auto kind = stamina ? EChangeToType::CHANGERTO_STAMINA : EChangeToType::CHANGERTO_STONE;
    // The table counts purchases from 1, so with two already bought this looks up the price of the
    // third.
    return need(getDiamondWithTimes(bought + 1, kind), noPurchases).ConsumeDiamond;
}

} // namespace

int purchasesLeft(LocalServer::Account& account, const MallRow& goods) {
    return goods.PurchaseLimit[vipRankOf(account)] - account.today<Purchases>().bought[goods.ID];
}

std::vector<PurchasesLeft> purchasesLeft(LocalServer::Account& account) {
    std::vector<PurchasesLeft> left;
    for (const MallRow& goods : tb::Mall)
        if (goods.IsActived == 1) left.push_back({goods.ID, purchasesLeft(account, goods)});
    return left;
}

ANSWER(MallBuy) {
    const MallRow& goods = tb::Mall[request.uiGoodsId];
    PlayerRecord& role = player(account);
    int& bought = account.today<Purchases>().bought[goods.ID];
    // Only goods with IsActived at 1 have a daily limit. With a limit of 5 and 3 bought, 2 more
    // pass and 3 are refused.
    demand(goods.IsActived != 1 || bought + request.uiBuyNum <= goods.PurchaseLimit[vipRankOf(account)], noPurchases);
    demand(getRoleLvByExp(role.m_uiEXP) >= goods.BuyLevel, noLevel);
    demand(vipRankOf(account) >= goods.VipDemandLevel, noVip);
    if (goods.GoodsStyle == EGoodsStyle::GSY_STAMINA) demand(role.m_uiStamina < DF::MAX_LIMIT_TILI, staminaFull);
    // The price is read from the old count, so this must come before bought is raised. It is also
    // the last step that can refuse for lack of diamonds, ahead of the counter and the goods.
    spend(role.m_uiMoney, priceOf(goods, bought, request.uiBuyNum), noDiamonds);
    bought += request.uiBuyNum;

    const int count = goods.Quantum * request.uiBuyNum;
    pay(account, rewardsOf(kindOf(goods.GoodsStyle), goods.TargetID, count));
    if (goods.ID == staminaGoods) countAct(account, "V011"_id);
    // The calls below that take no account work on the acting player, so this must live until the
    // answer is filled.
    const ActingFor theirs(account);
    answer.uiGoodsId = goods.ID;
    answer.uiItemId = goods.TargetID;
    // For items the answer carries the total now held, read after pay; for other goods it carries
    // the amount just bought.
    answer.uiItemNum = goods.GoodsStyle == EGoodsStyle::GSY_ITEM ? getItemNum(goods.TargetID) : count;
    answer.uiGold = player().m_uiGold;
    answer.uiMoney = player().m_uiMoney;
    answer.uiStamina = player().m_uiStamina;
}
