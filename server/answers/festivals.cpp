#include "model/messages/festivals.h"

#include "model/inventory.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/LanternRiddle.h"
#include "tables/Mall.h"

#include <algorithm>
#include <set>

// The festivals. All of them are open, and every day's goal is reached.

namespace {

enum Refusal { taken = 8433, noMore = 8435 };

constexpr int aWeek = 7 * 24 * 3600;

struct Festivals {
    std::set<CharId> taken;          // what comes once
    std::map<CharId, int> exchanges; // by what was asked for
    bool sentFlowers = false;
    int riddle = 0, freeRiddles = 3;
    int meters = 0, freeAdvances = 1, dumplings = 10;
};

// The first of the goods of a festival.
const MallRow& goodsOf(EGoodsState state) { return *std::ranges::find(tb::Mall, state, &MallRow::GoodsState); }

std::vector<ExchangeInfo> exchangesOf(Festivals& mine, EGoodsState state) {
    std::vector<ExchangeInfo> all;
    for (const MallRow& row : tb::Mall)
        if (row.GoodsState == state) all.push_back({row.ID, mine.exchanges[row.ID]});
    return all;
}

// Gives goods for the things that they cost.
bool exchange(LocalServer::Account& account, const MallRow& goods) {
    const ActingFor theirs(account);
    if (gameUtil::getItemNum(goods.NeededItemID) < goods.NeededItemCounts) return false;
    gameUtil::deleteItem(goods.NeededItemID, goods.NeededItemCounts);
    gameUtil::applyRewards(rewardsOf(kindOf(goods.GoodsStyle), goods.TargetID, 1));
    return true;
}

int held(LocalServer::Account& account, CharId item) {
    const ActingFor theirs(account);
    return int(gameUtil::getItemNum(item));
}

} // namespace

// A part's handle is the festival's number and its own.
ANSWER(FestivalActivityList) {
    for (int part = 1; part <= 4; ++part)
        answer.kActivityInfo.push_back({part, std::uint32_t(10 * int(request.uiActivityType) + part), 0, aWeek});
}

// ---- spring festival ----------------------------------------------------------------------------------------------

namespace {

std::vector<FestivalDay> daysOf(const Festivals& mine, int track) {
    constexpr int today = 3;
    std::vector<FestivalDay> days;
    for (const ContinueRewardRow& row : tb::ContinueReward)
        if (row.TypeInNum == track)
            days.push_back({row.Serial, row.ID, mine.taken.contains(row.ID) ? 3 : row.Serial <= today ? 2 : 1});
    return days;
}

void claimDay(LocalServer::Account& account, CharId id, ChunJieChongZhiGet::Answer& answer) {
    const ContinueRewardRow* day = tb::ContinueReward.find(id);
    if (!day || !account.of<Festivals>().taken.insert(id).second) throw Refused{taken};
    answer.uiActivityID = id;
    answer.uiDay = day->Serial;
    pay(account, rewardsOf(*day));
}

} // namespace

ANSWER(ChunJieChongZhiEnter) {
    answer.uiDay = 3;
    answer.uiBuyDiamondsToday = 300;
    answer.kContinueRechargeStatus = daysOf(account.of<Festivals>(), 1);
}
ANSWER(ChunJieChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
ANSWER(ChunJieHongBaoEnter) { answer.kNewYearGiftStatus = daysOf(account.of<Festivals>(), 2); }
ANSWER(ChunJieHongBaoGet) { claimDay(account, request.uiActivityID, answer); }

ANSWER(ChunJieGiftEnter) {
    const bool isLantern = request.uiActivityListID / 10 == std::uint32_t(DF::ACTIVITYTPYE::A_YUANXIAO);
    answer.uiActivityID = goodsOf(isLantern ? EGoodsState::GS_YUANXIAOXIANDING : EGoodsState::GS_CHUNJIEXIANDING).ID;
}

ANSWER(ChunJieGiftBuy) {
    const MallRow& pack = tb::Mall[request.uiActivityID];
    const int price = pack.Price * (request.uiBuyCount == 1 ? 1 : 9);
    if (player(account).m_uiMoney < price) throw Refused{noDiamonds};
    player(account).m_uiMoney -= price;
    pay(account, {{.id = pack.TargetID, .num = request.uiBuyCount}});
    answer.uiRewardID = pack.ID;
    answer.uiBuyCount = request.uiBuyCount;
}

// ---- Valentine's day ----------------------------------------------------------------------------------------------

ANSWER(QingRenJieEnter) {
    answer.uiActivityID = goodsOf(EGoodsState::GS_VALENTINE).ID;
    answer.uiIsGet = account.of<Festivals>().taken.contains(answer.uiActivityID);
}

ANSWER(QingRenJieGet) {
    if (!account.of<Festivals>().taken.insert(request.uiActivityID).second) throw Refused{taken};
    answer.uiRewardID = request.uiActivityID;
    pay(account, {{.kind = DF::DROPTYPE::ESTAGEDROPTYPE_EQUIP, .id = tb::Mall[answer.uiRewardID].TargetID}});
}

ANSWER(ValentineFriendList) {
    answer.uiIsFree = account.of<Festivals>().sentFlowers;
    for (const OtherPlayer& one : people())
        answer.kFriendInfo.push_back({one.m_uiCID, one.m_acPlayerName, 0, 0, one.m_uiLeaderID});
    RankReward best{.ActivityType = 100, .RankFrom = 1, .RankTo = 10};
    best.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    best.RewardID[1] = "H002"_id;
    answer.uiRankRewardRes = {best};
}

ANSWER(ValentineGiftList) {
    answer.mails = {{people()[3].m_acPlayerName, {{DF::MAILATTACHTYPE::SAT_CARD_GIFT, "H030"_id.number(), 0}}}};
    answer.uiSendCount = account.of<Festivals>().sentFlowers;
}

ANSWER(ValentineRankList) {
    answer.uiExtractType = 100;
    for (int i = 0; i < 5; ++i) answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 20 - 3 * i});
}

// The flowers bring both a card; the first ones are free.
ANSWER(ValentineSongLi) {
    constexpr int price = 200;
    Festivals& mine = account.of<Festivals>();
    PlayerRecord& role = player(account);
    const OtherPlayer* beloved = person(request.uiFriendID);
    if (!beloved || (mine.sentFlowers && role.m_uiMoney < price)) throw Refused{noDiamonds};
    if (mine.sentFlowers) role.m_uiMoney -= price;
    mine.sentFlowers = true;
    answer.uiMoney = role.m_uiMoney;
    answer.uiFriendID = beloved->m_uiCID;
    answer.uiFriendName = beloved->m_acPlayerName;
    answer.uiSendCount = 1;
    answer.uiData = {"V001"_id};
    answer.uiSelfData = {"V002"_id};
    if (const auto card = rewardOf(tb::Panicbuy["V002"_id])) pay(account, {*card});
}

// ---- lantern festival ---------------------------------------------------------------------------------------------

namespace {

constexpr CharId dumpling = "I201"_id;

// What riddles bring, one after the other.
const PanicbuyRow& prizeOf(const Festivals& mine) {
    constexpr int pool = 200;
    std::vector<const PanicbuyRow*> prizes;
    for (const PanicbuyRow& row : tb::Panicbuy)
        if (row.LotteryType == pool) prizes.push_back(&row);
    return *prizes[std::size_t(mine.riddle) % prizes.size()];
}

template <class Answer> void showRiddle(const Festivals& mine, Answer& answer) {
    answer.uiRiddleID = (tb::LanternRiddle.begin() + mine.riddle % int(tb::LanternRiddle.count()))->ID;
    answer.uiFreeLeftGuessTimes = mine.freeRiddles;
    answer.uiPreviewRewardID = prizeOf(mine).ID;
}

} // namespace

ANSWER(YuanXiaoDuiHuanEnter) {
    answer.ExchangeInfos = exchangesOf(account.of<Festivals>(), EGoodsState::GS_YUANXIAODUIHUAN);
    answer.uiYuanXiaoCount = held(account, dumpling);
}

ANSWER(YuanXiaoDuiHuan) {
    if (!exchange(account, tb::Mall[request.uiExchangeID])) throw Refused{noItems};
    answer.uiExchangeID = request.uiExchangeID;
    answer.uiExchangeCount = ++account.of<Festivals>().exchanges[request.uiExchangeID];
    answer.uiYuanXiaoCount = held(account, dumpling);
}

ANSWER(YuanXiaoGussEnter) {
    answer.uiActivityID = "YX01"_id;
    showRiddle(account.of<Festivals>(), answer);
}

ANSWER(YuanXiaoGuss) {
    Festivals& mine = account.of<Festivals>();
    const PanicbuyRow& prize = prizeOf(mine);
    if (const auto won = rewardOf(prize)) pay(account, {*won});
    answer.uiRewardID = prize.ID;
    ++mine.riddle;
}

ANSWER(YuanXiaoGussRefresh) {
    constexpr int price = 20;
    Festivals& mine = account.of<Festivals>();
    PlayerRecord& role = player(account);
    if (mine.freeRiddles == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (mine.freeRiddles == 0)
        role.m_uiMoney -= price;
    else
        --mine.freeRiddles;
    ++mine.riddle;
    showRiddle(mine, answer);
    answer.uiLeftDiamonds = role.m_uiMoney;
}

// ---- dragon-boat festival -----------------------------------------------------------------------------------------

namespace {

constexpr CharId leaf = "I150"_id, mystery = "I142"_id;
constexpr int othersRowed = 12'000, stroke = 500, dayLength = 5000;

RewardInfo dayReward(int day) {
    return {.uiRewardItemIDs = {"I040"_id}, .uiRewardItemCounts = {day}, .uiGolds = 10'000 * day};
}

} // namespace

ANSWER(DuanWuEnter) {
    const Festivals& mine = account.of<Festivals>();
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiAdvanceItemID = mystery;
    answer.iActivityRemainTime = aWeek;
    answer.uiFreeCount = mine.freeAdvances;
    answer.iRemainTime = 7200;
    answer.uiToday = 3;
    for (int day = 1; day <= 7; ++day) {
        answer.kDayGets.push_back({mine.taken.contains(CharId(std::uint32_t(day))), day * dayLength});
        answer.kDayRewards.push_back(dayReward(day));
    }
    RankReward best{.RankFrom = 1, .RankTo = 3};
    best.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    best.RewardID[1] = "H021"_id;
    answer.kRankRewards = {best};
}

ANSWER(DuanWuBuy) {
    constexpr int price = 20;
    Festivals& mine = account.of<Festivals>();
    PlayerRecord& role = player(account);
    if (mine.freeAdvances == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (mine.freeAdvances == 0)
        role.m_uiMoney -= price;
    else
        --mine.freeAdvances;
    mine.meters += stroke;
    pay(account, {{.id = mystery}});
    answer.uiRewardItemID = mystery;
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiFreeCount = mine.freeAdvances;
    answer.iRemainTime = 7200;
    answer.uiMoney = role.m_uiMoney;
}

// The screen books the day's reward.
ANSWER(DuanWuZongZiRewardGet) {
    const int day = request.uiMeter / dayLength;
    if (account.of<Festivals>().taken.insert(CharId(std::uint32_t(day))).second)
        pay(account, rewardsOf(dayReward(day)));
    else
        answer.result = taken;
}

ANSWER(DuanRank) {
    for (int i = 0; i < 10 && request.uiQueryRank <= 1; ++i)
        answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 9000 - 700 * i});
}

ANSWER(DuanWuExchangeEnter) {
    answer.uiZongYeCount = held(account, leaf);
    answer.iActivityRemainTime = aWeek;
    answer.kExchangeInfos = exchangesOf(account.of<Festivals>(), EGoodsState::GS_DUANWU);
}

// The screen books the goods.
ANSWER(DuanWuExchange) {
    if (!exchange(account, tb::Mall[request.uiExchangeID])) throw Refused{noItems};
    ++account.of<Festivals>().exchanges[request.uiExchangeID];
    answer.uiZongYeCount = held(account, leaf);
    answer.kExchangeInfos = exchangesOf(account.of<Festivals>(), EGoodsState::GS_DUANWU);
}

ANSWER(DuanWuZongZiEnter) {
    answer.uiCanOpenCount = account.of<Festivals>().dumplings;
    answer.iActivityRemainTime = aWeek;
}

ANSWER(DuanWuZongZiOpen) {
    int& dumplings = account.of<Festivals>().dumplings;
    if (dumplings == 0) throw Refused{noMore};
    answer.uiCanOpenCount = --dumplings;
    answer.kWares = {{DF::BOXITEMTPYE::B_ITEM, leaf.number(), 30}, {DF::BOXITEMTPYE::B_GOLD, 5000}};
    pay(account, rewardsOf(answer.kWares, BoxLayout::chest));
}

// ---- mid-autumn festival ------------------------------------------------------------------------------------------

namespace {

std::vector<ZhongQiuHuoDong::Offer> offers() {
    return {{.m_uiID = "ZQ01"_id,
             .m_uiIsOpen = 1,
             .m_uiMaxCount = 10,
             .NeedItems = {{"I164"_id, 1}},
             .m_uiNeedGold = 1000,
             .GetItems = {{"I040"_id, 2}}},
            {.m_uiID = "ZQ02"_id,
             .m_uiIsOpen = 1,
             .m_uiMaxCount = 5,
             .NeedItems = {{"I164"_id, 2}, {"I165"_id, 1}},
             .GetItems = {{"I041"_id, 1}},
             .m_uiGetGold = 20'000}};
}

} // namespace

ANSWER(ZhongQiuHuoDong) {
    answer.iEndLeftSeconds = aWeek;
    answer.kExchangeRess = offers();
    for (const auto& offer : answer.kExchangeRess)
        answer.kExchangeInfos.push_back({offer.m_uiID, account.of<Festivals>().exchanges[offer.m_uiID]});
}

// The screen books it.
ANSWER(ZhongQiuDuiHuan) {
    const auto all = offers();
    const auto offer = std::ranges::find(all, request.uiExchangeID, &ZhongQiuHuoDong::Offer::m_uiID);
    int& times = account.of<Festivals>().exchanges[request.uiExchangeID];
    if (offer == all.end() || times >= offer->m_uiMaxCount) throw Refused{noMore};
    for (const auto& need : offer->NeedItems)
        if (held(account, need.m_uiNeedItemIDs) < need.m_uiNeedItemCounts) answer.result = noItems;
    if (answer.result != 0) return;
    answer.uiExchangeID = offer->m_uiID;
    answer.uiExchangeCount = ++times;
    const ActingFor theirs(account);
    for (const auto& need : offer->NeedItems) gameUtil::deleteItem(need.m_uiNeedItemIDs, need.m_uiNeedItemCounts);
    for (const auto& get : offer->GetItems) gameUtil::addItem(get.m_uiGetItemIDs, get.m_uiGetItemNums);
    player().m_uiGold += offer->m_uiGetGold - offer->m_uiNeedGold;
}
