/*
 * Offers rewards for each of seven days, by the diamonds recharged and by those spent on that day.
 * Today's amounts are read live from the daily counters, and at midnight they are written to a
 * ledger from which earlier days are read. Both kinds share listing, claiming and the search for
 * unfetched rewards, and differ in goals and claim numbers. When the event ends, whatever was
 * earned but not fetched goes out by letter.
 */
#include "server/answers/activityCentre.h"
#include "server/answers/festivals.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "server/recharged.h"

#include <chrono>

// Seven days, each with rewards for the diamonds that were recharged on it, and for those that were spent.

namespace {

using Kind = EOpenningActivityType;

constexpr int eventDays = 7;

std::int64_t firstDay(const LocalServer::Account& account) {
    return roundOf(GameEvent::diamondDays, account.day).first;
}
// Counts from 1, so the first day of the round is 1.
int eventDay(const LocalServer::Account& account) { return int(account.day - firstDay(account)) + 1; }

// The diamonds of one day, and of the days before.
struct DiamondDay {
    std::int64_t recharged = 0, spent = 0;
    FIELDS(recharged, spent)
};
struct DiamondDays {
    // Keyed by the absolute day number, not by the day of the event.
    Ledger<std::int64_t, DiamondDay> days{};
    Once<std::uint32_t> claims{};
    FIELDS(days, claims)
};
DiamondDays& diamondDays(LocalServer::Account& account) { return account.round<DiamondDays>(GameEvent::diamondDays); }

DiamondDay diamondsToday(LocalServer::Account& account) {
    // The order must follow the members of DiamondDay, recharged before spent.
    return {account.today<RechargedToday>().diamonds, account.today<SpentToday>().diamonds};
}

struct Day {
    std::int64_t amount;
    int goals[3];
};
Day dayOf(const DiamondDay& diamonds, Kind kind) {
    if (kind == Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST) return {diamonds.spent, {100, 500, 1000}};
    return {diamonds.recharged, {60, 300, 980}};
}
Day dayOf(LocalServer::Account& account, Kind kind, int day) {
    const bool isToday = day == eventDay(account);
    // Today isn't in the ledger before midnight. Day 1 is firstDay itself, hence the minus one.
    return dayOf(isToday ? diamondsToday(account) : diamondDays(account).days[firstDay(account) + day - 1], kind);
}

void listDays(LocalServer::Account& account, Kind kind, MeiRChongZhiEnter::Answer& answer) {
    answer.uiToday = eventDay(account);
    answer.ileftSec = secondsLeft(GameEvent::diamondDays);
    for (int day = 1; day <= eventDays; ++day) {
        const std::chrono::year_month_day date(std::chrono::sys_days(std::chrono::days(firstDay(account) + day - 1)));
        const auto& [amount, goals] = dayOf(account, kind, day);
        answer.uiDayCostInfo.push_back({int(unsigned(date.month())), int(unsigned(date.day())), amount, amount});
        for (int step = 1; step <= int(std::size(goals)); ++step) {
            DayReward row;
            static_cast<RewardInfo&>(row) = rewardOfStep(step);
            row.uiConValue1 = goals[step - 1];
            // Day and step are packed as 10 * day + step, so day 3, step 2 is 32; claimDay takes
            // them apart again.
            row.m_uiID = claimOf(kind, 10 * day + step);
            row.uiDay = day;
            row.uiIsGet = diamondDays(account).claims.has(row.m_uiID.number());
            answer.uiActivityDetailInfo.push_back(row);
        }
    }
}

void claimDay(LocalServer::Account& account, Kind kind, CharId claim, MeiRChongZhiGet::Answer& answer) {
    // Undoes the packing: a remainder of 32 gives day 3 and step 2.
    const int day = int(claim.number() % claimsPerKind / 10), step = int(claim.number() % 10);
    // Building the claim again from its parts rejects a number that belongs to the other kind. The
    // bounds on step keep the index into goals valid, and days still to come are refused. Past
    // days can be claimed.
    demand(claim == claimOf(kind, 10 * day + step) && step >= 1 && step <= 3 && day <= eventDay(account), notYet);
    const auto& [amount, goals] = dayOf(account, kind, day);
    demand(amount >= goals[step - 1], notYet);
    // Comes after the goal is checked, so a failed attempt doesn't use up the claim, and before
    // the payment, so a second request finds it taken.
    demand(diamondDays(account).claims.add(claim.number()), taken);
    answer.uiActivityID = claim;
    pay(account, rewardsOf(rewardOfStep(step)));
}

} // namespace

template <Kind kind> static Rewards unfetched(LocalServer::Account& account) {
    // Uses the very list that the player sees, so that screen, centre and letters agree on what is
    // waiting.
    MeiRChongZhiEnter::Answer days;
    listDays(account, kind, days);
    Rewards waiting;
    // Keeps rows that are unclaimed, not in the future and whose day reached the goal.
    for (const DayReward& row : days.uiActivityDetailInfo)
        if (row.uiIsGet == 0 && row.uiDay <= days.uiToday &&
            days.uiDayCostInfo[std::size_t(row.uiDay - 1)].uiCost >= row.uiConValue1)
            append(waiting, rewardsOf(row));
    return waiting;
}
static const WaitsInCentre spending(Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST,
                                    unfetched<Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST>);
static const WaitsInCentre recharging(Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE,
                                      unfetched<Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE>);

AT_MIDNIGHT(keepDiamondDay) {
    // Has to happen each midnight: the daily counters cover one day, and later days read this
    // entry instead.
    diamondDays(account).days[account.day] = diamondsToday(account);
    // Both kinds are sent only when the round is over; until then missed rewards can still be
    // claimed.
    if (!hasEnded(account, GameEvent::diamondDays)) return;
    sendUnfetched(server, account, "上一轮每日消费", unfetched<Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST>(account));
    sendUnfetched(server, account, "上一轮每日充值", unfetched<Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE>(account));
}

ANSWER(MeiRChongZhiEnter) { listDays(account, Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST, answer); }
ANSWER(MeiRChongZhiGet) { claimDay(account, Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST, request.uiActivityID, answer); }
ANSWER(MeiRLianXuChongZhiEnter) { listDays(account, Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE, answer); }
ANSWER(MeiRLianXuChongZhiGet) {
    claimDay(account, Kind::ACTIVITY_TYPE_DAILY_CONTUINE_CHARGE, request.uiActivityID, answer);
}
