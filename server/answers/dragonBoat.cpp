#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

// Dragon-boat festival.

namespace {

struct DragonBoat {
    int meters = 0;
    FIELDS(meters)
};
struct DragonBoatToday {
    int freeAdvances = 1, dumplings = 10;
    FIELDS(freeAdvances, dumplings)
};

constexpr CharId leaf = "I150"_id, mystery = "I142"_id;
constexpr int othersRowed = 12'000, stroke = 500, dayLength = 5000;

RewardInfo dayReward(int day) {
    return {.uiRewardItemIDs = {"I040"_id}, .uiRewardItemCounts = {day}, .uiGolds = 10'000 * day};
}

} // namespace

ANSWER(DuanWuEnter) {
    const DragonBoat& mine = account.of<DragonBoat>();
    const Once<CharId>& claimed = account.of<Festivals>().taken;
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiAdvanceItemID = mystery;
    answer.iActivityRemainTime = aWeek;
    answer.uiFreeCount = account.today<DragonBoatToday>().freeAdvances;
    answer.iRemainTime = 7200;
    answer.uiToday = 3;
    for (int day = 1; day <= 7; ++day) {
        answer.kDayGets.push_back({claimed.has(CharId(std::uint32_t(day))), day * dayLength});
        answer.kDayRewards.push_back(dayReward(day));
    }
    RankReward best{.RankFrom = 1, .RankTo = 3};
    best.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_CARD;
    best.RewardID[1] = "H021"_id;
    answer.kRankRewards = {best};
}

ANSWER(DuanWuBuy) {
    constexpr int price = 50;
    DragonBoat& mine = account.of<DragonBoat>();
    PlayerRecord& role = player(account);
    if (account.today<DragonBoatToday>().freeAdvances == 0 && role.m_uiMoney < price) throw Refused{noDiamonds};
    if (account.today<DragonBoatToday>().freeAdvances == 0)
        role.m_uiMoney -= price;
    else
        --account.today<DragonBoatToday>().freeAdvances;
    mine.meters += stroke;
    pay(account, {{.id = mystery}});
    answer.uiRewardItemID = mystery;
    answer.uiSelfMeter = mine.meters;
    answer.uiTotalMeter = othersRowed + mine.meters;
    answer.uiFreeCount = account.today<DragonBoatToday>().freeAdvances;
    answer.iRemainTime = 7200;
    answer.uiMoney = role.m_uiMoney;
}

// The screen books the day's reward.
ANSWER(DuanWuZongZiRewardGet) {
    const int day = request.uiMeter / dayLength;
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

// The screen books the goods.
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

ANSWER(DuanWuZongZiOpen) {
    int& dumplings = account.today<DragonBoatToday>().dumplings;
    if (dumplings == 0) throw Refused{noMore};
    answer.uiCanOpenCount = --dumplings;
    answer.kWares = {{DF::BOXITEMTPYE::B_ITEM, leaf.number(), 30}, {DF::BOXITEMTPYE::B_GOLD, 5000}};
    pay(account, rewardsOf(answer.kWares, BoxLayout::chest));
}
