/*
 * Answers the pages where a player buys, draws or is given things. Most handlers check and take
 * the price first, then hand out the goods, and last read the totals for the answer, so that the
 * page shows what is left afterwards. What the pages remember between requests is in the account's
 * Customer, while money, items and spirits belong to the player's record. The maps in Customer
 * make an entry at the first lookup, so a new player needs no setup.
 */
#include "model/messages/shops.h"

#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/Gifts.h"
#include "tables/Mall.h"
#include "tables/RuKou.h"
#include "tables/VipExp.h"
#include "tables/dianmian.h"
#include "tables/sundry.h"

#include <algorithm>
#include <map>

// Draws, the mall, the shops that change their goods, prayers, the lucky wheel, VIP gifts and recharge.

namespace {

using Kind = DF::DROPTYPE;

// The rank is also the column of PurchaseLimit, so a higher rank reads its own limit.
int vipRankOf(LocalServer::Account& account) { return gameUtil::getVipRankByVipExp(player(account).m_uiVipEXP); }

struct Draw {
    // In seconds of steadySeconds(); the starting 0 makes the first draw free in pools that have
    // free draws.
    double freeAt = 0;
    int toCertain = 9; // more flips until a card of the best quality
};

struct Shop {
    // Empty until the shop is first looked at; shopOf takes that as the sign to fill both lists.
    std::vector<ShopGoods> goods{};
    std::vector<ShopGrid> grids{};
    // Paid refreshes so far, which set the price of the next one.
    int refreshes = 0;
    std::int64_t coins = 10'000; // of the contests
};

struct Customer {
    std::map<CharId, Draw> draws{};
    std::map<CharId, int> bought{}; // today, from the mall
    std::map<CharId, Shop> shops{};
    // All prayers, and those paid with diamonds; only the second sets the price.
    int prayers = 0, paidPrayers = 0;
    std::map<CharId, int> spiritExchanges{};
    int spins = 0;
    std::int64_t wheelPool = 50'000;
    // One gift for each VIP level, with level 1 at index 0.
    std::vector<GetVipGiftsInfo::Gift> vipGifts = std::vector<GetVipGiftsInfo::Gift>(15);
    std::map<std::string, int> recharges{};
};

// ---- draws --------------------------------------------------------------------------------------------------------

constexpr CharId cardDraws[] = {"RK05"_id, "RK04"_id, "RK06"_id, "RK12"_id, "RK13"_id, "RK07"_id};
constexpr CharId equipDraw = "RE01"_id, purpleFragment = "I039"_id;

// Parts of a second are dropped, so 0.6 seconds left already count as free.
int secondsToFree(const Draw& draw) { return std::max(0, int(draw.freeAt - theClock().steadySeconds())); }

// Takes the customer as non-const because looking up a pool that was never drawn from adds its
// Draw with the starting values.
std::vector<DrawEntry> drawEntries(Customer& customer) {
    std::vector<DrawEntry> entries;
    for (const CharId id : cardDraws)
        entries.push_back({id, secondsToFree(customer.draws[id]), customer.draws[id].toCertain, purpleFragment});
    entries.push_back({equipDraw, secondsToFree(customer.draws[equipDraw]), 0, purpleFragment});
    return entries;
}

// Takes the price; one draw is free when its time has come.
void payDraws(LocalServer::Account& account, CharId id, int count) {
    const RuKouRow& price = tb::RuKou[id];
    Draw& draw = account.of<Customer>().draws[id];
    // A FlashTime of 0 means that the pool has no free draws. Otherwise one of the draws is taken
    // off the bill and the wait, given in hours, starts anew: ten draws with a free one due cost
    // nine, and a single one costs nothing.
    if (price.FlashTime > 0 && secondsToFree(draw) == 0) {
        --count;
        draw.freeAt = theClock().steadySeconds() + price.FlashTime * 3600.0;
    }
    // Both currencies are charged, each by its own column of the price, so a price of 0 leaves
    // that currency alone.
    spend(player(account).m_uiFriend, std::int64_t(price.YouQingXiaoHao) * count, noFriendPoints);
    spend(player(account).m_uiMoney, std::int64_t(price.ZuanShiXiaoHao) * count, noDiamonds);
}

CardInfo drawCard(LocalServer::Account& account, CharId pool) {
    Draw& draw = account.of<Customer>().draws[pool];
    Reward card = drawFrom(pool);
    // Lowered before the test: from 9, nine draws bring it to 0 and the tenth to -1, which makes
    // that one certain and starts the count again. A best card drawn by luck before then doesn't
    // reset it.
    if (--draw.toCertain < 0) {
        draw.toCertain = 9;
        const auto quality = [](const BaoXiangRow* row) { return row->Quality; };
        // Only the id is exchanged; the rest of the drawn reward stays. Among several rows of the
        // highest quality the first in the pool is taken.
        card.id = (*std::ranges::max_element(tb::BaoXiangOfPool.all(pool), {}, quality))->ItemID;
    }
    // The card is given here, not by the caller, because the page needs the slot it landed in.
    card = giveInSlot(account, card);
    return {.m_iSlotId = card.slot.value_or(0), .m_uiCardId = card.id, .m_uiCardLv = card.lv};
}

} // namespace

ANSWER(dianjiangEnter) {
    Customer& customer = account.of<Customer>();
    answer.allRukou = drawEntries(customer);
    // Only goods with IsActived at 1 have a limit, and what is sent is the number still to be had:
    // a limit of 5 with 2 bought gives 3.
    for (const MallRow& goods : tb::Mall)
        if (goods.IsActived == 1)
            answer.mallPayInfos.push_back(
                {goods.ID, goods.PurchaseLimit[vipRankOf(account)] - customer.bought[goods.ID]});
}

ANSWER(CardLottery) {
    const CharId pool = request.uiRukouID;
    // Paid for all draws at once, before the first card is given. The extra card of bTurnAll isn't
    // part of this count.
    payDraws(account, pool, request.uiSize);
    for (int i = 0; i < request.uiSize; ++i) {
        answer.cards.push_back(drawCard(account, pool));
        answer.uiCardIDs.push_back(answer.cards.back().m_uiCardId);
    }
    // The extra card goes through drawCard as well, so it moves the pool's count towards the
    // certain card, but it is named in uiFreeCard and not in uiCardIDs.
    if (request.bTurnAll == 1) { // a tenth on top
        answer.cards.push_back(drawCard(account, pool));
        answer.uiFreeCard = answer.cards.back().m_uiCardId;
    }
    // One fragment for each paid draw; the extra card brings none.
    pay(account, {{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = purpleFragment, .num = request.uiSize}});
    if (pool == "RK04"_id) countAct(account, "V009"_id);
    if (pool == "RK05"_id) countAct(account, "V010"_id);
    answer.SuiPians = {{purpleFragment, request.uiSize}};
    // Built after the draws, so it has the new waiting times and counts.
    answer.allRukou = drawEntries(account.of<Customer>());
    answer.uiMoney = player(account).m_uiMoney;
    answer.uiFriendPoint = player(account).m_uiFriend;
}

ANSWER(EquipLottery) {
    // Type 2 means ten draws, and whatever else means one.
    const int count = request.uiType == 2 ? 10 : 1;
    payDraws(account, equipDraw, count);
    // The draws are only noted here and are given further down from these same entries, so the
    // page and the bag can't differ. Both places must use the same BoxLayout.
    for (int i = 0; i < count; ++i) answer.kCheckInGetInfos.push_back(boxed(drawFrom(equipDraw), BoxLayout::loot));
    answer.RewardItemId = purpleFragment;
    answer.RewardCount = count;
    pay(account, rewardsOf(answer.kCheckInGetInfos, BoxLayout::loot));
    pay(account, {{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = purpleFragment, .num = count}});
    // Read after payDraws, which may have just started a new wait.
    answer.iRemainTime = secondsToFree(account.of<Customer>().draws[equipDraw]);
    answer.uiMoney = player(account).m_uiMoney;
}

// ---- the mall -----------------------------------------------------------------------------------------------------

namespace {

// Stamina and stones cost more with each purchase of the day.
std::int64_t priceOf(const MallRow& goods, int bought, int count) {
    const bool stamina = goods.ID == "A003"_id, stones = goods.ID == "A018"_id;
    // Other goods have a flat price: 3 pieces at 20 cost 60.
    if (!stamina && !stones) return std::int64_t(goods.Price) * count;
    const auto kind = stamina ? EChangeToType::CHANGERTO_STAMINA : EChangeToType::CHANGERTO_STONE;
    // The table is asked for the coming purchase: with 2 bought today it is the price of the
    // third.
    return need(gameUtil::getDiamondWithTimes(bought + 1, kind), noPurchases).ConsumeDiamond;
}

} // namespace

ANSWER(MallBuy) {
    const MallRow& goods = tb::Mall[request.uiGoodsId];
    PlayerRecord& role = player(account);
    // A reference into the map, so raising it below changes the stored count.
    int& bought = account.of<Customer>().bought[goods.ID];
    // The limit covers the whole request: with a limit of 5 and 3 bought, 2 more pass and 3 are
    // refused. Goods whose IsActived isn't 1 have none.
    demand(goods.IsActived != 1 || bought + request.uiBuyNum <= goods.PurchaseLimit[vipRankOf(account)], noPurchases);
    // Must come before the count is raised, since priceOf adds the coming purchase itself.
    spend(role.m_uiMoney, priceOf(goods, bought, request.uiBuyNum), noDiamonds);
    bought += request.uiBuyNum;

    // One purchase may hold several pieces: a Quantum of 10 bought twice gives 20.
    const int count = goods.Quantum * request.uiBuyNum;
    pay(account, rewardsOf(kindOf(goods.GoodsStyle), goods.TargetID, count));
    if (goods.ID == "A003"_id) countAct(account, "V011"_id);
    // From here on player() and getItemNum, which take no account, speak of this one.
    const ActingFor theirs(account);
    answer.uiGoodsId = goods.ID;
    answer.uiItemId = goods.TargetID;
    // For items the page gets the total now owned, for other goods the number just bought; so it
    // has to be read after pay.
    answer.uiItemNum = goods.GoodsStyle == EGoodsStyle::GSY_ITEM ? gameUtil::getItemNum(goods.TargetID) : count;
    answer.uiGold = player().m_uiGold;
    answer.uiMoney = player().m_uiMoney;
    answer.uiStamina = player().m_uiStamina;
}

// ---- shops that change their goods --------------------------------------------------------------------------------

namespace {

constexpr CharId mysteryShop = "A001"_id;

// Picks a random starting offer and goes on from there, one offer for each grid, beginning again
// after the last. With ten offers, a start at 8 and 4 grids the shop gets offers 8, 9, 0 and 1. Up
// to ten grids no offer comes twice.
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
        // The shift frees the low eight bits for the grid, which keeps up to 256 goods of a shop
        // apart.
        const CharId name((shop.number() << 8) + std::uint32_t(grid)); // the purchase names only the goods
        goods.push_back({name, offer.style, CharId(offer.id), 0, 1, offer.count, offer.money1, offer.money2});
    }
    return goods;
}

// Fills a shop at its first use and returns the stored one afterwards. Everything that touches a
// shop by its id should come through here, as the map alone would give an empty one.
Shop& shopOf(LocalServer::Account& account, CharId id) {
    Shop& shop = account.of<Customer>().shops[id];
    if (!shop.goods.empty()) return shop;
    shop.goods = freshGoods(id);
    const dianmianRow& row = tb::dianmian[id];
    // The table's columns count from 1 and the list from 0, so grid 0 has the condition of column
    // 1. A value of 0 asks for nothing, and the grid starts open.
    for (int grid = 1; grid <= row.GridNum; ++grid) shop.grids.push_back({row.Value[grid] == 0, row.Condition[grid]});
    return shop;
}

// The mystery shop takes the player's gold, while the others keep coins of their own in Shop.
// Returns a reference so that spend can lower the right purse.
std::int64_t& firstMoney(LocalServer::Account& account, CharId id) {
    return id == mysteryShop ? player(account).m_uiGold : shopOf(account, id).coins;
}

} // namespace

ANSWER(ShenMiShangDianEnter) {
    constexpr int entered = 0, paid = 1;
    Shop& shop = shopOf(account, request.uiShopId);
    // The count is raised first, so the refreshes cost 20, 40, 60 and so on, and from the tenth on
    // 200.
    if (request.uiRefreshFlag == paid)
        spend(player(account).m_uiMoney, std::min(20 * (++shop.refreshes), 200), noDiamonds);
    // Replaces only the goods; grids that were opened stay open.
    if (request.uiRefreshFlag != entered) shop.goods = freshGoods(request.uiShopId);
    answer.GoodsInfos = shop.goods;
    answer.GridInfos = shop.grids;
    answer.MoneyInfos = {{firstMoney(account, request.uiShopId)}, {player(account).m_uiMoney}};
    answer.RefreshFlag = request.uiRefreshFlag;
    answer.RefreshTime = tb::dianmian[request.uiShopId].RefreshTime;
    answer.RefreshCount = shop.refreshes;
}

ANSWER(ShenMiShangDianBuy) {
    // The request doesn't name the shop, so the goods are looked for in each shop this player has
    // used. The first match is served and ends the handler; when nothing matches, the loop runs
    // out and the purchase is refused.
    for (auto& [id, shop] : account.of<Customer>().shops) {
        ShopGoods* goods = rowWith(shop.goods, &ShopGoods::ID, request.uiGoodsId);
        if (!goods) continue;
        // The stock is lowered like a purse, with its own refusal, before money is touched.
        spend(goods->TotalCount, request.uiBuyNum, noPurchases);
        // Which purse this is depends on the shop where the goods were found.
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
    // An index beyond the grids makes at() throw before anything is paid.
    ShopGrid& grid = shopOf(account, request.uiShopId).grids.at(std::size_t(request.uiGridIndex));
    // The same shift by one as in shopOf: grid 0 reads column 1.
    const int value = tb::dianmian[request.uiShopId].Value[request.uiGridIndex + 1];
    // The value means a rank to be reached for one condition and a price in diamonds for the
    // other.
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_VIPLEVEL) demand(vipRankOf(account) >= value, noVip);
    if (grid.OpenCondition == ESHOPOPENCON::SHOPOPENCON_DIAMOND) spend(role.m_uiMoney, value, noDiamonds);
    // Sets the stored grid and the answer together, so the grid is still open at the next visit.
    answer.OpenFlag = grid.OpenFlag = 1;
    answer.MoneyValue1 = role.m_uiGold;
    answer.MoneyValue2 = role.m_uiMoney;
    answer.MoneyValue3 = role.m_uiArenaReputation;
    answer.MoneyValue4 = role.m_uiFriend;
}

// ---- prayers for spirits ------------------------------------------------------------------------------------------

namespace {

constexpr CharId pouch = "I214"_id, stone = "I215"_id;

// Takes a free slot number first, as the new entry must carry it, and returns the same number to
// the page. Spirits start at level 1.
NewSpirit newSpirit(LocalServer::Account& account, CharId spirit) {
    PlayerRecord& role = player(account);
    const int slot = freeSlot(role.m_kMechines).value();
    role.m_kMechines.push_back({.m_iSlotId = slot, .m_uiMeachineId = spirit, .m_uiMeachineLv = 1});
    return {slot, spirit, 1, 0};
}

// getItemNum takes no account, so ActingFor has to be alive while it runs.
int countOf(LocalServer::Account& account, CharId item) {
    const ActingFor theirs(account);
    return int(gameUtil::getItemNum(item));
}

} // namespace

ANSWER(QiFuActivityEnter) {
    const Customer& customer = account.of<Customer>();
    answer.uiQiFuDaiCount = countOf(account, pouch);
    answer.uiQiFuShiCount = countOf(account, stone);
    answer.uiTotalCount = customer.prayers;
    answer.uiCountByMoney = customer.paidPrayers;
    answer.uiMoney = player(account).m_uiMoney;
}

ANSWER(QiFuActivityOn) {
    constexpr int withPouches = 1;
    Customer& customer = account.of<Customer>();
    for (int i = 0; i < request.uiCount; ++i) {
        // Each prayer is paid by itself. With diamonds the count goes up first, so the first one
        // costs the price for 1, and from the 200th on the price for 200 stays. Pouches leave that
        // count alone.
        if (request.uiType == withPouches)
            takeItem(player(account), pouch, 1);
        else
            spend(player(account).m_uiMoney,
                  need(gameUtil::getDiamondWithTimes(std::min(++customer.paidPrayers, 200),
                                                     EChangeToType::CHANGERTO_QIFU),
                       noTimes)
                      .ConsumeDiamond,
                  noDiamonds);
        answer.kMeachineInfos.push_back(newSpirit(account, drawFrom("R105"_id).id));
    }
    // One stone for each prayer, given together after the loop.
    pay(account, {{.kind = Kind::ESTAGEDROPTYPE_ITEM, .id = stone, .num = request.uiCount}});
    answer.uiType = request.uiType;
    answer.uiItemCount = request.uiCount;
    answer.uiQiFuDaiCount = countOf(account, pouch);
    // Raises the stored count by the whole request and sends the result.
    answer.uiTotalCount = customer.prayers += request.uiCount;
    answer.uiCountByMoney = customer.paidPrayers;
    answer.uiMoney = player(account).m_uiMoney;
}

namespace {

// Lists only goods that were exchanged at least once, in the order of their ids, since the map has
// no entry for the others.
std::vector<SpiritExchange> exchangesOf(const Customer& customer) {
    std::vector<SpiritExchange> exchanges;
    for (const auto& [id, count] : customer.spiritExchanges) exchanges.push_back({id, count});
    return exchanges;
}

} // namespace

ANSWER(QiFuActivityChargeEnter) {
    answer.uiQiFuShiCount = countOf(account, stone);
    answer.kExchangeInfos = exchangesOf(account.of<Customer>());
}

ANSWER(QiFuActivityCharge) {
    const MallRow& goods = tb::Mall[request.uiExchangeID];
    // The stones are taken before the spirit is made, so a refusal leaves the list of spirits as
    // it was.
    takeItem(player(account), goods.NeededItemID, goods.NeededItemCounts);
    const NewSpirit spirit = newSpirit(account, goods.TargetID);
    answer.iSlotId = spirit.iSlotId;
    answer.uiMeachineId = spirit.uiMeachineId;
    answer.uiMeachineLv = spirit.uiMeachineLv;
    // A first exchange starts from 0, and the list built below already has it.
    ++account.of<Customer>().spiritExchanges[goods.ID];
    answer.uiQiFuShiCount = countOf(account, stone);
    answer.kExchangeInfos = exchangesOf(account.of<Customer>());
}

// ---- the lucky wheel ----------------------------------------------------------------------------------------------

namespace {

CharId luckyStone() { return tb::sundry["A039"_id].ItemID; }

// Dresses a wheel prize as a table row so that the global rewardOf can turn it into a reward. The
// leading :: is needed, as the name alone would find this function first.
std::optional<Reward> rewardOf(const WheelPrize& prize) {
    return ::rewardOf(
        BaoXiangRow{.ItemID = prize.uiGoodsID, .BaoXiangType = prize.uiType, .Value = int(prize.uiCount)});
}

// Eight prizes in the order of the page. spin draws an index from 0 to 7, so the two must change
// together. Each call builds a new list, and the marks of one request never reach the next.
std::vector<WheelPrize> wheel() {
    using enum EBaoXiangType;
    return {{BX_KAIPAI, "ZB01"_id, 1, 1}, {BX_DAOJU, "I501"_id, 10},      {BX_JINBI, {}, 100'000},
            {BX_DAOJU, "ZB02"_id, 1, 1},  {BX_TURNPLATE, {}, 1},          {BX_ZUANSHI, {}, 50},
            {BX_DAOJU, "I040"_id, 5},     {BX_ZHUANGBEI, "ZB03"_id, 1, 1}};
}

} // namespace

ANSWER(BigWheelEnter) {
    const Customer& customer = account.of<Customer>();
    answer.kTurnPlateInfo = wheel();
    // Needs at least one entry in people(), whose first name is shown with a fixed prize.
    answer.akRewardInfo = {{people().front().m_acPlayerName, "I040"_id, EBaoXiangType::BX_DAOJU, 5}};
    answer.uiLuckyStoneCount = countOf(account, luckyStone());
    answer.uiTurnPlateCount = customer.spins;
    answer.uiTotalMoney = customer.wheelPool;
    // A day in seconds, the same at every visit.
    answer.uiLeftTime = 86400;
}

namespace {

// Turns the wheel once and notes in the answer what was hit. The share of the pool is paid at once.
std::optional<Reward> spin(LocalServer::Account& account, BigWheelGet::Answer& answer) {
    // A reference into the answer, so the mark below shows on the page; a prize hit twice is
    // marked twice.
    WheelPrize& hit = answer.kTurnPlateInfo[std::size_t(chance::between(0, 7))];
    ++hit.auiRewardFlag;
    if (hit.uiType == EBaoXiangType::BX_TURNPLATE) {
        std::int64_t& pool = account.of<Customer>().wheelPool;
        // Half of the pool, rounded down: 50000 pays 25000, and the next hit pays 12500. An odd
        // diamond stays in the pool.
        const std::int64_t share = pool / 2;
        pool -= share;
        player(account).m_uiMoney += share;
        answer.kBigMoneyInfo.push_back({share});
        // Nothing is returned because the share is paid already, and the caller would pay it
        // again.
        return std::nullopt;
    }
    // A bag isn't given itself: its id names a pool, from which one row is drawn evenly and noted
    // for the page.
    if (hit.uiIsBag != 1) return rewardOf(hit);
    const BaoXiangRow& drawn = *chance::oneOf(tb::BaoXiangOfPool.all(hit.uiGoodsID));
    answer.kLotteryBagInfo.push_back({drawn.BaoXiangType, drawn.ItemID, drawn.Value});
    return ::rewardOf(drawn);
}

} // namespace

// The page books the prizes by itself; the total holds only the pool's diamonds already.
ANSWER(BigWheelGet) {
    // With stones each spin costs one; with diamonds a single spin costs 88, and ten cost 800
    // instead of 880.
    constexpr int withStone = 1, onePrice = 88, tenPrice = 800;
    PlayerRecord& role = player(account);
    if (request.uiType == withStone)
        takeItem(role, luckyStone(), request.uiCount);
    else
        spend(role.m_uiMoney, request.uiCount == 1 ? onePrice : tenPrice, noDiamonds);

    // Must be filled before the first spin, which picks from this list and marks it.
    answer.kTurnPlateInfo = wheel();
    Rewards won;
    for (int i = 0; i < request.uiCount; ++i)
        if (const auto prize = spin(account, answer)) won.push_back(*prize);
    // Read after the spins and before pay: the pool's share is in it, the diamonds among the
    // prizes are not. Read later, it would make the page count those twice.
    answer.uiPersonMoney = role.m_uiMoney;
    pay(account, won);
    Customer& customer = account.of<Customer>();
    answer.uiTotalMoney = customer.wheelPool;
    answer.uiTurnPlateCount = customer.spins += request.uiCount;
}

// ---- VIP, gifts and recharge --------------------------------------------------------------------------------------

ANSWER(GetVipGiftsInfo) { answer.VipInfos = account.of<Customer>().vipGifts; }

ANSWER(GetVipGift) {
    // Level 1 is index 0. A level of 0 or one above 15 makes at() throw.
    GetVipGiftsInfo::Gift& gift = account.of<Customer>().vipGifts.at(std::size_t(request.uiVipLevel - 1));
    demand(vipRankOf(account) >= request.uiVipLevel, noVip);
    demand(gift.uiStatus == 0, alreadyTaken);
    // Relies on the order of the table: its first rows must be the gifts of VIP levels 1, 2, 3 and
    // so on.
    pay(account, rewardsOfGift(std::next(tb::Gifts.begin(), request.uiVipLevel - 1)->ID));
    answer.uiStatus = gift.uiStatus = 1;
    answer.uiVipLevel = request.uiVipLevel;
}

// The mark m_dwGetFR goes from 1 to 0 in getOrderID, when something is bought, and from 0 to 2
// here. Only 0 lets the gift be taken, so it is given once.
ANSWER(FirstCharge) {
    constexpr int waits = 0, taken = 2;
    PlayerRecord& role = player(account);
    demand(role.m_dwGetFR == waits, alreadyTaken);
    role.m_dwGetFR = taken;
    pay(account, rewardsOfGift(request.uiGiftId));
    answer.uiGiftId = request.uiGiftId;
}

ANSWER(GetGifts) { demand(request.acGiftCode.size() == 10, noItems); }

namespace {

// Adds to the product's fields the one name that only the file uses; products copies it into ID.
struct Offer : RechargeProduct {
    std::string IDString{};
    using Extends = RechargeProduct;
    FIELDS(IDString)
};

// Reads the file at each call and adds how often this player has bought each product. A missing
// file counts as an empty list.
std::vector<RechargeProduct> products(const std::map<std::string, int>& recharges) {
    std::vector<RechargeProduct> all;
    const auto offers = fromJson<std::vector<Offer>>(files::read("src/res/RechargeRes.json").value_or("[]"));
    for (Offer offer : offers.value()) {
        if (offer.IDString.size() != 4) continue; // the others belong to a channel's store
        offer.ID = offer.IDString;
        if (const auto count = recharges.find(offer.ID); count != recharges.end()) offer.Count = count->second;
        // Keeps only the RechargeProduct part; IDString is dropped, which is why ID was set
        // before.
        all.push_back(offer);
    }
    return all;
}

} // namespace

ANSWER(RechargeEnter) {
    answer.rechargeInfo = products(account.of<Customer>().recharges);
    answer.uiLifeLongCard = account.of<Customer>().recharges["B005"] > 0;
}

// Nobody pays here: whoever asks for an order gets the diamonds.
ANSWER(getOrderID) {
    std::map<std::string, int>& recharges = account.of<Customer>().recharges;
    // A list of its own, which must outlive the iterator into it; the count raised below doesn't
    // change it.
    const auto offered = products(recharges);
    const auto product = std::ranges::find(offered, request.proId, &RechargeProduct::ID);
    demand(product != offered.end(), noPurchases);
    ++recharges[product->ID];
    answer.orderId = "order" + std::to_string(chance::between(100'000, 999'999));

    PlayerRecord& role = player(account);
    // Diamonds come on top and bring no VIP experience: an Amount of 300 with 30 Diamonds adds 330
    // to the money and 300 to the experience.
    const Recharge::Answer bought{.uiAddMoney = product->Amount + product->Diamonds, .uiAddVipExp = product->Amount};
    role.m_uiMoney += *bought.uiAddMoney;
    role.m_uiVipEXP += *bought.uiAddVipExp;
    // The first purchase opens the gift of FirstCharge; a gift already taken stays at 2.
    if (role.m_dwGetFR == 1) role.m_dwGetFR = 0;
    const orderTui::Answer order{0, answer.orderId, product->ID, product->RMB, product->Amount};
    // The order and the sums are copied into the task, because it may run when this handler has
    // returned and its locals are gone. The order is pushed before the money it brought.
    director.post([&server, bought, order] {
        server.push<orderTui>(order);
        server.push<Recharge>(bought);
    });
}

// The client's word that an order has come; nothing is said to it.
static const Answering orderReceived(orderTui::info(), [](auto&&...) { return std::string(); });
