#include "server/Tries.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

// Dragon-boat festival.

namespace {

struct DragonBoat {
    int meters = 0;
    Tries free{}; // one stroke each two hours costs nothing
    FIELDS(meters, free)
};
struct DragonBoatToday {
    int dumplings = 10;
    FIELDS(dumplings)
};

constexpr CharId leaf = "I150"_id, mystery = "I142"_id;
constexpr int othersRowed = 12'000, stroke = 500, dayLength = DuanWuEnter::dayLength, twoHours = 7200;

RewardInfo dayReward(int day) {
    return {.uiRewardItemIDs = {"I040"_id}, .uiRewardItemCounts = {day}, .uiGolds = 10'000 * day};
}

std::vector<RankReward> rankRewards() {
    std::vector<RankReward> bands{
        {.RankFrom = 1, .RankTo = 1}, {.RankFrom = 2, .RankTo = 5}, {.RankFrom = 6, .RankTo = 50}};
    for (std::size_t i = 0; i < bands.size(); ++i) {
        if (i < 2) bands[i].TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
        if (i < 2) bands[i].RewardID[1] = i == 0 ? "H021"_id : "H014"_id;
        bands[i].TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
        bands[i].RewardID[2] = "I041"_id;
        bands[i].Counts[2] = 10 - 4 * int(i);
    }
    return bands;
}

} // namespace

ANSWER(DuanWuEnter) {
    DragonBoat& mine = account.of<DragonBoat>();
    mine.free.comeBack(twoHours);
    const Once<CharId>& claimed = account.of<Festivals>().taken;
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiAdvanceItemID = mystery;
    answer.iActivityRemainTime = aWeek;
    answer.uiFreeCount = 1 - mine.free.used;
    answer.iRemainTime = mine.free.toNext(twoHours);
    answer.uiToday = 3;
    for (int day = 1; day <= 7; ++day) {
        answer.kDayGets.push_back({claimed.has(CharId(std::uint32_t(day))), day * dayLength});
        answer.kDayRewards.push_back(dayReward(day));
    }
    answer.kRankRewards = rankRewards();
}

ANSWER(DuanWuBuy) {
    constexpr int price = 50;
    DragonBoat& mine = account.of<DragonBoat>();
    PlayerRecord& role = player(account);
    mine.free.comeBack(twoHours);
    if (mine.free.used == 0)
        mine.free.used = 1;
    else
        spend(role.m_uiMoney, price, noDiamonds);
    mine.meters += stroke;
    pay(account, {{.id = mystery}});
    answer.uiRewardItemID = mystery;
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiFreeCount = 1 - mine.free.used;
    answer.iRemainTime = mine.free.toNext(twoHours);
    answer.uiMoney = role.m_uiMoney;
}

ANSWER(DuanWuZongZiRewardGet) {
    const int day = request.uiMeter / dayLength;
    demand(day >= 1 && day * dayLength <= othersRowed + account.of<DragonBoat>().meters, noMore);
    if (account.of<Festivals>().taken.add(CharId(std::uint32_t(day))))
        pay(account, rewardsOf(dayReward(day)));
    else
        answer.result = taken;
}

ANSWER(DuanRank) {
    for (int i = 0; i < 10 && request.uiQueryRank <= 1; ++i)
        answer.kRanks.push_back({i + 1, people()[std::size_t(i)].m_acPlayerName, 9000 - 700 * i});
}

ANSWER(DuanWuExchangeEnter) {
    answer.uiZongYeCount = int(countOf(account, leaf));
    answer.iActivityRemainTime = aWeek;
    answer.kExchangeInfos = exchangesOf(account.of<Festivals>(), EGoodsState::GS_DUANWU);
}

ANSWER(DuanWuExchange) {
    if (!exchange(account, tb::Mall[request.uiExchangeID])) throw Refused{noItems};
    ++account.of<Festivals>().exchanges[request.uiExchangeID];
    answer.uiZongYeCount = int(countOf(account, leaf));
    answer.kExchangeInfos = exchangesOf(account.of<Festivals>(), EGoodsState::GS_DUANWU);
}

ANSWER(DuanWuZongZiEnter) {
    answer.uiCanOpenCount = account.today<DragonBoatToday>().dumplings;
    answer.iActivityRemainTime = aWeek;
}

// One of them, or all.
ANSWER(DuanWuZongZiOpen) {
    int& dumplings = account.today<DragonBoatToday>().dumplings;
    demand(dumplings > 0, noMore);
    const int opened = request.uiType == 2 ? dumplings : 1;
    answer.uiCanOpenCount = dumplings -= opened;
    answer.kWares = {{DF::BOXITEMTPYE::B_ITEM, leaf.number(), 30 * opened}, {DF::BOXITEMTPYE::B_GOLD, 5000 * opened}};
    pay(account, rewardsOf(answer.kWares, BoxLayout::chest));
}
