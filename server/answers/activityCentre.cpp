#include "engine/base/clock.h"
#include "model/messages/activities.h"
#include "server/dealings.h"
#include "server/people.h"

// The activity centre. A claim is named by the activity's kind and its step, and every goal is reached.

namespace {

enum Refusal { taken = 8433 };

constexpr int aWeek = 7 * 24 * 3600;

RewardInfo goods(int step) {
    return {.uiRewardItemIDs = {"I040"_id, "I501"_id},
            .uiRewardItemCounts = {step, 10 * step},
            .uiMoneys = 20 * step,
            .uiGolds = 10'000 * step,
            .uiConValue1 = 100 * step};
}

// What the player has claimed, by the id that names the claim.
struct ActivityClaims {
    Once<std::uint32_t> done{};
    FIELDS(done)
};

constexpr int steps = 5;

constexpr std::uint32_t perKind = 100'000; // a number of four digits would read as a text
CharId claimOf(EOpenningActivityType kind, int step) {
    return CharId(perKind * std::uint32_t(kind) + std::uint32_t(step));
}

} // namespace

ANSWER(AcitvityNewMsg) {
    answer.kActivityTBInfo.assign(tb::ActivityTB.begin(), tb::ActivityTB.end());
    constexpr int ownOfTheClient = 1000; // from there on
    for (const ActivityTBRow& row : tb::ActivityTB)
        if (int(row.OpenningActivityType) < ownOfTheClient)
            answer.uiActivityTypeInfo.push_back({row.OpenningActivityType, 1});
}

ANSWER(AcitvityNewInfoMsg) {
    answer.ileftSec = aWeek;
    answer.uiRank = 3;
    answer.uiConRechargeDay = 1;
    answer.uiTodayRechargeValue = 1000;
    if (request.uiSubActivityType == EOpenningActivityType::ACTIVITY_TYPE_MOREDROP) {
        for (const int multiplier : {2, 2, 1, 2, 1, 3, 1}) answer.uiActivityDetailInfo.push_back({multiplier});
        return;
    }
    for (int step = 1; step <= steps; ++step) {
        const CharId claim = claimOf(request.uiSubActivityType, step);
        answer.uiActivityDetailInfo.push_back({.uiActivityID = claim,
                                               .uiIsGet = account.of<ActivityClaims>().done.has(claim.number()),
                                               .uiTotalRechargeValue = 1000,
                                               .acRankName = people()[std::size_t(step)].m_acPlayerName,
                                               .RewardInfo = goods(step)});
        answer.uiActivityDetailInfo.back().RewardInfo.uiConValue2 = 100 * step;
    }
}

ANSWER(AcitvityNewGetMsg) {
    answer.uiActivityType = EOpenningActivityType(request.uiActivityID.number() / perKind);
    if (account.of<ActivityClaims>().done.add(request.uiActivityID.number()))
        pay(account, rewardsOf(goods(int(request.uiActivityID.number() % perKind))));
    else
        answer.result = taken;
}

namespace {

void listDays(const Once<std::uint32_t>& claims, EOpenningActivityType kind, MeiRChongZhiEnter::Answer& answer) {
    const LocalDate now = wallTime::local();
    answer.uiToday = 3;
    answer.ileftSec = aWeek;
    for (int day = 1; day <= 7; ++day) {
        answer.uiDayCostInfo.push_back({now.month, now.day - 3 + day, 1000, 1000});
        for (int step = 1; step <= 3; ++step) {
            const CharId claim = claimOf(kind, 10 * day + step);
            DayReward row;
            static_cast<RewardInfo&>(row) = goods(step);
            row.m_uiID = claim;
            row.uiDay = day;
            row.uiIsGet = claims.has(claim.number());
            answer.uiActivityDetailInfo.push_back(row);
        }
    }
}

void claimDay(LocalServer::Account& account, CharId claim, MeiRChongZhiGet::Answer& answer) {
    answer.uiActivityID = claim;
    if (account.of<ActivityClaims>().done.add(claim.number()))
        pay(account, rewardsOf(goods(int(claim.number() % 10))));
    else
        answer.result = taken;
}

} // namespace

ANSWER(MeiRChongZhiEnter) {
    listDays(account.of<ActivityClaims>().done, EOpenningActivityType::ACTIVITY_TYPE_DAILY_ACCUM_COST, answer);
}
ANSWER(MeiRChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
ANSWER(MeiRLianXuChongZhiEnter) {
    listDays(account.of<ActivityClaims>().done, EOpenningActivityType::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE, answer);
}
ANSWER(MeiRLianXuChongZhiGet) { claimDay(account, request.uiActivityID, answer); }
