#include "engine/base/clock.h"
#include "model/messages/activities.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/LuckySkill.h"

#include <chrono>

// The activity centre. A claim is named by the activity's kind and its step, and every goal is reached.

namespace {

enum Refusal { taken = 8433 };

constexpr int aWeek = 7 * 24 * 3600;

// What a step brings; its goal belongs to the kind.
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

void setGoal(RewardInfo& reward, EOpenningActivityType kind, int step) {
    constexpr int bands[steps][2]{{1, 1}, {2, 3}, {4, 10}, {11, 50}, {51, 100}};
    switch (kind) {
    case EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH:
        reward.uiConValue1 = 10 * step;
        reward.uiSpeciluiSpecilItemCountsItemID = 100; // packs for the whole server
        return;
    case EOpenningActivityType::ACTIVITY_TYPE_SHENBIN_RATE:
    case EOpenningActivityType::ACTIVITY_TYPE_HAREM_RUSHL:
        reward.uiConValue1 = bands[step - 1][0];
        reward.uiConValue2 = bands[step - 1][1];
        return;
    case EOpenningActivityType::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE:
        reward.uiConValueID = std::next(tb::LuckySkill.begin(), 7 * step)->ID;
        return;
    case EOpenningActivityType::ACTIVITY_TYPE_CONTINUS_CHARGE: reward.uiConValue1 = step; return;
    default: reward.uiConValue2 = 100 * step;
    }
}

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
        setGoal(answer.uiActivityDetailInfo.back().RewardInfo, request.uiSubActivityType, step);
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
    constexpr int today = 3;
    const LocalDate now = wallTime::local();
    const std::chrono::sys_days first =
        std::chrono::sys_days(std::chrono::year(now.year) / now.month / now.day) - std::chrono::days(today - 1);
    answer.uiToday = today;
    answer.ileftSec = aWeek;
    for (int day = 1; day <= 7; ++day) {
        const std::chrono::year_month_day date(first + std::chrono::days(day - 1));
        answer.uiDayCostInfo.push_back({int(unsigned(date.month())), int(unsigned(date.day())), 1000, 1000});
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
