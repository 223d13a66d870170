/*
 * Keeps several shops whose goods are drawn by chance and replaced after a time, or at once for
 * diamonds. Requests that name a shop reach it through shopOf, which draws new goods when their
 * time is up and sets up the grids on first use. Each shop also holds a purse of coins, filled
 * through contestCoins and spent here in place of gold. A purchase names only the goods, so it
 * looks through all the shops.
 */
#include "engine/base/clock.h"
#include "engine/base/random.h"
#include "model/levels.h"
#include "model/messages/shops.h"
#include "server/answers/contests.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "tables/Exchange.h"
#include "tables/dianmian.h"
#include "tables/redcardup.h"

#include <algorithm>
#include <utility>

// The shops that change their goods: the mysterious one, and those of the contests.

namespace {

// Only goods and renewsAt change when a shop renews. Opened grids and saved coins stay.
struct Shop {
    std::vector<ShopGoods> goods{};
    std::vector<ShopGrid> grids{};
    std::int64_t renewsAt = 0; // in seconds of the clock
    std::int64_t coins = 0;    // of the contests
    FIELDS(goods, grids, renewsAt, coins)
};

struct Shops {
    Ledger<CharId, Shop> all{};
    FIELDS(all)
};

struct Renewals { // paid today, by shop: each costs more than the one before
    Ledger<CharId, int> count{};
    FIELDS(count)
};

constexpr CharId mysteryShop = "A001"_id;

// The prices are for one piece and count is the stock. money1 is gold in the mysterious shop and
// coins in the others.
struct Offer {
    EGoodsStyle style;
    CharId id;
    int count, money1, diamonds; // for each
};

// What every player needs, for gold or diamonds. Those for gold come in such numbers that gold is never idle: training
// and strengthening take all of it.
const std::vector<Offer>& plainOffers() {
    using enum EGoodsStyle;
    static const std::vector<Offer> all{{GSY_ITEM, "I501"_id, 50, 2000, 0},   {GSY_ITEM, "I042"_id, 50, 5000, 0},
                                        {GSY_ITEM, "I036"_id, 20, 3000, 0},   {GSY_ITEM, "I520"_id, 10, 20'000, 0},
                                        {GSY_ITEM, "I227"_id, 10, 40'000, 0}, {GSY_EQUIP, "E404"_id, 1, 300'000, 0},
                                        {GSY_ITEM, "I039"_id, 20, 0, 5},      {GSY_ITEM, "I040"_id, 10, 0, 15},
                                        {GSY_ITEM, "I022"_id, 3, 0, 40},      {GSY_ITEM, "I033"_id, 3, 0, 17}};
    return all;
}

// What hardly anything else gives: a hero's own fragments, what raises red cards, the scroll, the beauties' box.
const std::vector<Offer>& rareOffers() {
    // Built from the tables once, on first use, and then shared by all shops, so nobody may change
    // the list.
    static const std::vector<Offer> all = [] {
        std::vector<Offer> offers{{EGoodsStyle::GSY_EQUIP, "J001"_id, 1, 0, 3000},
                                  {EGoodsStyle::GSY_ITEM, "I120"_id, 1, 0, 500}};
        for (const ExchangeRow& hero : tb::Exchange)
            if (hero.itemID2 && hero.EXCHANGE_TYPE == EEXCHANGE_TYPE::EX_TY_CARD) {
                // For one fragment, with ten in stock: at 30 diamonds, buying all ten costs 300.
                const int price = hero.Quality >= EQuality::GoldQuality     ? 30
                                  : hero.Quality >= EQuality::OrangeQuality ? 15
                                                                            : 4;
                offers.push_back({EGoodsStyle::GSY_ITEM, hero.itemID2, 10, 0, price});
            }
        for (const redcardupRow& red : tb::redcardup)
            for (const CharId soul : red.NeedID) offers.push_back({EGoodsStyle::GSY_ITEM, soul, 1, 0, 300});
        return offers;
    }();
    return all;
}

// Rare and plain things by turns. Shops of the contests take their coins in place of gold and diamonds.
std::vector<ShopGoods> freshGoods(CharId shop) {
    constexpr int coinsForADiamond = 5;
    std::vector<ShopGoods> goods;
    for (std::size_t grid = 0; grid < std::size_t(tb::dianmian[shop].GridNum); ++grid) {
        const bool isContest = shop != mysteryShop;
        const auto isThere = [&goods](const Offer& one) { return rowWith(goods, &ShopGoods::GoodsID, one.id); };
        Offer offer;
        // Grids count from 0: in the mysterious shop even ones draw plain goods and odd ones rare
        // goods, while contest shops draw only rare ones. The draw repeats until the goods are new
        // to this shop, so each list must hold more different goods than the grids already filled
        // from it, or the loop would not end.
        do offer = chance::oneOf(isContest || grid % 2 == 1 ? rareOffers() : plainOffers());
        while (isThere(offer));
        // Moves the price from one currency to the other and leaves no diamonds due: 30 diamonds
        // become 150 coins.
        if (isContest) offer.money1 = std::exchange(offer.diamonds, 0) * coinsForADiamond;
        // The low eight bits hold the grid and the bits above them the shop. Up to 256 grids
        // therefore keep their names apart from those of the next shop.
        const CharId name((shop.number() << 8) + std::uint32_t(grid)); // the purchase names only the goods
        goods.push_back({name, offer.style, offer.id, 0, 1, offer.count, offer.money1, offer.diamonds});
    }
    return goods;
}

void renew(Shop& shop, CharId id) {
    shop.goods = freshGoods(id);
    shop.renewsAt = wallTime::seconds() + tb::dianmian[id].RefreshTime;
}

Shop& shopOf(LocalServer::Account& account, CharId id) {
    Shop& shop = account.of<Shops>().all[id];
    const dianmianRow& row = tb::dianmian[id];
    // A new shop has renewsAt at 0, a time long past, and so gets its first goods here.
    if (pauseLeft(shop.renewsAt, row.RefreshTime) == 0) renew(shop, id);
    if (!shop.grids.empty()) return shop;
    // Runs only while the shop has no grids, which keeps those already opened. The table counts
    // its columns from 1, and a Value of 0 means open from the start.
    for (int grid = 1; grid <= row.GridNum; ++grid) shop.grids.push_back({row.Value[grid] == 0, row.Condition[grid]});
    return shop;
}

// Returns the balance itself and not a copy, so that spend can take from it.
std::int64_t& firstMoney(LocalServer::Account& account, CharId id) {
    return id == mysteryShop ? player(account).m_uiGold : shopOf(account, id).coins;
}

} // namespace

// The coins lie in the shop where they are spent: A002 for single battles, A003 for any other
// type. Callers add to the returned reference directly.
std::int64_t& contestCoins(LocalServer::Account& account, DF::EWholeBattleType type) {
    return shopOf(account, type == DF::EWholeBattleType::EWHB_SINGLE_BATTLE ? "A002"_id : "A003"_id).coins;
}

ANSWER(ShenMiShangDianEnter) {
    constexpr int paid = 1, dearest = 200;
    Shop& shop = shopOf(account, request.uiShopId);
    int& renewals = account.today<Renewals>().count[request.uiShopId];
    if (request.uiRefreshFlag == paid) {
        // The count is raised before it multiplies, so the first paid renewal costs the base price
        // once. With a base of 50 the day's prices would run 50, 100, 150, 200 and then stay at
        // 200.
        spend(player(account).m_uiMoney, std::min(getSundryNum("A033"_id) * ++renewals, dearest), noDiamonds);
        renew(shop, request.uiShopId);
    }
    answer.GoodsInfos = shop.goods;
    answer.GridInfos = shop.grids;
    answer.MoneyInfos = {{firstMoney(account, request.uiShopId)}, {player(account).m_uiMoney}};
    answer.RefreshFlag = request.uiRefreshFlag;
    answer.RefreshTime = int(shop.renewsAt - wallTime::seconds());
    answer.RefreshCount = renewals;
}

ANSWER(ShenMiShangDianBuy) {
    for (auto& [id, shop] : account.of<Shops>().all.rows) {
        ShopGoods* goods = rowWith(shop.goods, &ShopGoods::ID, request.uiGoodsId);
        // The names of goods carry their shop, so at most one shop can match and the loop returns
        // after the sale.
        if (!goods) continue;
        spend(goods->TotalCount, request.uiBuyNum, noPurchases);
        // Widened before multiplying, since a price times a number may not fit into an int.
        spend(firstMoney(account, id), std::int64_t(goods->Money1Cost) * request.uiBuyNum, noGold);
        spend(player(account).m_uiMoney, std::int64_t(goods->Money2Cost) * request.uiBuyNum, noDiamonds);
        pay(account, rewardsOf(kindOf(goods->GoodsStyle), goods->GoodsID, request.uiBuyNum));
        answer.GoodsId = goods->ID;
        answer.GoodNum = request.uiBuyNum;
        answer.Money1Value = firstMoney(account, id);
        answer.Money2Value = player(account).m_uiMoney;
        return;
    }
    // Reached when no shop holds goods of that name.
    throw Refused{noPurchases};
}

ANSWER(ShenMiShangDianBuySuo) {
    PlayerRecord& role = player(account);
    // The request counts grids from 0, and at() throws for an index beyond them. The table's
    // columns start at 1, hence the added one below.
    ShopGrid& grid = shopOf(account, request.uiShopId).grids.at(std::size_t(request.uiGridIndex));
    // An open grid is refused before anything is spent, so nobody pays twice for it.
    demand(grid.OpenFlag == 0, noPurchases);
    const int value = tb::dianmian[request.uiShopId].Value[request.uiGridIndex + 1];
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_VIPLEVEL) demand(vipRankOf(account) >= value, noVip);
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_DIAMOND) spend(role.m_uiMoney, value, noDiamonds);
    answer.OpenFlag = grid.OpenFlag = 1;
    answer.MoneyValue1 = role.m_uiGold;
    answer.MoneyValue2 = role.m_uiMoney;
    answer.MoneyValue3 = role.m_uiArenaReputation;
    answer.MoneyValue4 = role.m_uiFriend;
}
