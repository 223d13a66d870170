#include "engine/base/random.h"
#include "model/messages/shops.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/dianmian.h"

#include <algorithm>

// The shops that change their goods: the mysterious one, and those of the contests.

namespace {

struct Shop {
    std::vector<ShopGoods> goods{};
    std::vector<ShopGrid> grids{};
    int refreshes = 0;
    std::int64_t coins = 10'000; // of the contests
    FIELDS(goods, grids, refreshes, coins)
};

struct Shops {
    Ledger<CharId, Shop> all{};
    FIELDS(all)
};

constexpr CharId mysteryShop = "A001"_id;

std::vector<ShopGoods> freshGoods(CharId shop) {
    struct Offer {
        EGoodsStyle style;
        const char* id;
        int count, money1, money2;
    };
    static const std::vector<Offer> offers{
        {EGoodsStyle::GSY_ITEM, "I501", 10, 2000, 0}, {EGoodsStyle::GSY_ITEM, "I039", 20, 0, 5},
        {EGoodsStyle::GSY_CARD, "H001", 1, 0, 300},   {EGoodsStyle::GSY_ITEM, "I040", 10, 0, 15},
        {EGoodsStyle::GSY_STAMINA, "", 60, 0, 1},     {EGoodsStyle::GSY_EQUIP, "A001", 1, 20'000, 0},
        {EGoodsStyle::GSY_ITEM, "I036", 5, 3000, 0},  {EGoodsStyle::GSY_ITEM, "I022", 3, 0, 40},
        {EGoodsStyle::GSY_CARD, "H012", 1, 0, 300},   {EGoodsStyle::GSY_ITEM, "I042", 5, 5000, 0}};
    std::vector<ShopGoods> goods;
    const std::size_t first = std::size_t(chance::between(0, int(offers.size()) - 1));
    for (std::size_t grid = 0; grid < std::size_t(tb::dianmian[shop].GridNum); ++grid) {
        const Offer& offer = offers[(first + grid) % offers.size()];
        const CharId name((shop.number() << 8) + std::uint32_t(grid)); // the purchase names only the goods
        goods.push_back({name, offer.style, CharId(offer.id), 0, 1, offer.count, offer.money1, offer.money2});
    }
    return goods;
}

Shop& shopOf(LocalServer::Account& account, CharId id) {
    Shop& shop = account.of<Shops>().all[id];
    if (!shop.goods.empty()) return shop;
    shop.goods = freshGoods(id);
    const dianmianRow& row = tb::dianmian[id];
    for (int grid = 1; grid <= row.GridNum; ++grid) shop.grids.push_back({row.Value[grid] == 0, row.Condition[grid]});
    return shop;
}

std::int64_t& firstMoney(LocalServer::Account& account, CharId id) {
    return id == mysteryShop ? player(account).m_uiGold : shopOf(account, id).coins;
}

} // namespace

ANSWER(ShenMiShangDianEnter) {
    constexpr int entered = 0, paid = 1;
    Shop& shop = shopOf(account, request.uiShopId);
    if (request.uiRefreshFlag == paid)
        spend(player(account).m_uiMoney, std::min(20 * (++shop.refreshes), 200), noDiamonds);
    if (request.uiRefreshFlag != entered) shop.goods = freshGoods(request.uiShopId);
    answer.GoodsInfos = shop.goods;
    answer.GridInfos = shop.grids;
    answer.MoneyInfos = {{firstMoney(account, request.uiShopId)}, {player(account).m_uiMoney}};
    answer.RefreshFlag = request.uiRefreshFlag;
    answer.RefreshTime = tb::dianmian[request.uiShopId].RefreshTime;
    answer.RefreshCount = shop.refreshes;
}

ANSWER(ShenMiShangDianBuy) {
    for (auto& [id, shop] : account.of<Shops>().all.rows) {
        ShopGoods* goods = rowWith(shop.goods, &ShopGoods::ID, request.uiGoodsId);
        if (!goods) continue;
        spend(goods->TotalCount, request.uiBuyNum, noPurchases);
        spend(firstMoney(account, id), std::int64_t(goods->Money1Cost) * request.uiBuyNum, noGold);
        spend(player(account).m_uiMoney, std::int64_t(goods->Money2Cost) * request.uiBuyNum, noDiamonds);
        pay(account, rewardsOf(kindOf(goods->GoodsStyle), goods->GoodsID, request.uiBuyNum));
        answer.GoodsId = goods->ID;
        answer.GoodNum = request.uiBuyNum;
        answer.Money1Value = firstMoney(account, id);
        answer.Money2Value = player(account).m_uiMoney;
        return;
    }
    throw Refused{noPurchases};
}

ANSWER(ShenMiShangDianBuySuo) {
    PlayerRecord& role = player(account);
    ShopGrid& grid = shopOf(account, request.uiShopId).grids.at(std::size_t(request.uiGridIndex));
    const int value = tb::dianmian[request.uiShopId].Value[request.uiGridIndex + 1];
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_VIPLEVEL) demand(vipRankOf(account) >= value, noVip);
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_DIAMOND) spend(role.m_uiMoney, value, noDiamonds);
    answer.OpenFlag = grid.OpenFlag = 1;
    answer.MoneyValue1 = role.m_uiGold;
    answer.MoneyValue2 = role.m_uiMoney;
    answer.MoneyValue3 = role.m_uiArenaReputation;
    answer.MoneyValue4 = role.m_uiFriend;
}
