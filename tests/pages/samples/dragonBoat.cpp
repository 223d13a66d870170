/*
 * Gives the race, its ranking and its exchange their data, with a week of days built in a loop.
 */
#include "model/messages/festivals.h"
#include "tests/pages/sample.h"

SAMPLE(DuanWuLayout) {
    DuanWuEnter::Answer race{
        .uiTotalMeter = 7000, .uiSelfMeter = 1500, .uiAdvanceItemID = "I142"_id, .iRemainTime = 100};
    for (int day = 1; day <= 7; ++day) {
        // Only the first day is flagged. The distance adds up, so the third day stands at three
        // times dayLength.
        race.kDayGets.push_back({day == 1, day * DuanWuEnter::dayLength});
        race.kDayRewards.push_back({.uiGolds = 100});
    }
    return race;
}
SAMPLE(DuanWuPaiHangLayout) { return std::vector<RankReward>{{.RankFrom = 1, .RankTo = 3}}; }
SAMPLE(DuanWuDuiHuanLayout) {
    return DuanWuExchangeEnter::Answer{.uiZongYeCount = 45, .kExchangeInfos = {{"C100"_id, 1}, {"C105"_id, 0}}};
}
