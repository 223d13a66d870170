#include "server/calendar.h"

#include "core/DF/limits.h"
#include "engine/base/clock.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/messages/festivals.h"
#include "model/messages/login.h"
#include "server/answers/arena.h"
#include "server/answers/contests.h"
#include "server/answers/festivals.h"
#include "server/answers/sideRoads.h"
#include "server/dealings.h"
#include "server/recharged.h"

#include <algorithm>
#include <array>
#include <chrono>

namespace {

constexpr int staminaSeconds = 300;
constexpr CharId weekChest = "Q005"_id; // the other chests of daily activity begin with Q too

// The last moment of each kind that has come to the player.
struct Calendar {
    std::int64_t stamina = 0; // in seconds of the clock
    std::int64_t day = 0, meal = 0, evening = 0;
    std::int64_t seen = 0; // in seconds again
    FIELDS(stamina, day, meal, evening, seen)
};

Calendar now() {
    const std::int64_t day = dayNumber();
    const int hour = wallTime::local().hour, mealsToday = (hour >= 12) + (hour >= 18);
    return {wallTime::seconds(), day, 2 * day + mealsToday, day + (hour >= ladderHour), wallTime::seconds()};
}

std::int64_t weekOf(std::int64_t day) { return (day + 3) / 7; } // it begins on Monday

void beginWeek(PlayerRecord& role) {
    role.m_uiScore = 0;
    std::erase(role.m_kReward, weekChest);
}

void beginDay(LocalServer& server, LocalServer::Account& account) {
    RoleRecord& known = *account.role;
    PlayerRecord& role = player(account);
    payCards(server, account);
    account.notesOfToday = {};
    for (StageInfo& stage : role.m_kStageInfo) stage.uiWinDay = 0;
    role.m_kVitalities.clear();
    std::erase_if(role.m_kReward, [](CharId claimed) { return claimed.text()[0] == 'Q' && claimed != weekChest; });
    role.m_uiExGoldDayNum = role.m_uiExCmapExpDayNum = role.uiTodayShareTimes = 0;
    known.uiFriendPointDailyValue = 0;
    constexpr int week = 7, saturday = 2; // of the first week of 1970
    if (dayNumber() % week == saturday) known.uiTimelyExtractRemainTime = aDay - secondOfDay();
    known.uiCheckInIsGet = 1;
    const VipExpRow& vip = vipOf(account);
    known.towerProgressInfo.uiFTimes = vip.HundredFreeLevels;
    known.towerProgressInfo.uiCTimes = vip.HundredChargeTimes;
    if (!role.m_kLandRewards.empty()) role.m_kLandRewards.front().bCanGet = 1;
}

} // namespace

int secondOfDay() {
    const LocalDate now = wallTime::local();
    return now.hour * anHour + now.minute * aMinute + now.second;
}

std::int64_t dayNumber() {
    const LocalDate date = wallTime::local();
    const std::chrono::sys_days days = std::chrono::year(date.year) / date.month / date.day;
    return days.time_since_epoch().count();
}

int dayOfWeek() { return int((dayNumber() + 3) % 7) + 1; }
std::int64_t weekNumber() { return weekOf(dayNumber()); }
int secondsOfWeekLeft() { return (8 - dayOfWeek()) * aDay - secondOfDay(); }

DF::ACTIVITYTPYE festivalOf(std::int64_t day) {
    using enum DF::ACTIVITYTPYE;
    constexpr std::array<DF::ACTIVITYTPYE, festivalTurns> turns{A_LIANSAI, A_YUANXIAO, A_VALENTINE, A_CHUNJIE};
    return turns[std::size_t(day % festivalTurns)];
}

void letTimePass(LocalServer& server, LocalServer::Account& account) {
    Calendar& last = account.of<Calendar>();
    const Calendar current = now();
    if (last.day == 0 || last.stamina > current.stamina) last = current; // new here, or the clock was set back
    PlayerRecord& role = player(account);

    if (const std::int64_t gained = (current.stamina - last.stamina) / staminaSeconds; gained > 0) {
        last.stamina += gained * staminaSeconds;
        if (role.m_uiStamina < DF::STAMINA_REGAINED)
            role.m_uiStamina = int(std::min<std::int64_t>(role.m_uiStamina + gained, DF::STAMINA_REGAINED));
    }
    RoleRecord& known = *account.role;
    const auto countDown = [passed = current.seen - last.seen](int& left) {
        left = int(std::max<std::int64_t>(left - passed, 0));
    };
    countDown(known.iBossRemainTime);
    for (std::optional<int>* left :
         {&known.iCommonActivityBeginLeftSec, &known.iCommonActivityEndLeftSec, &known.uiTimelyExtractRemainTime})
        countDown(left->emplace(left->value_or(0)));
    last.seen = current.seen;
    if (current.meal > last.meal) role.m_uiRemainPapapaNums = std::max(role.m_uiRemainPapapaNums, 1);
    last.meal = current.meal;
    if (last.evening != 0 && current.evening > last.evening) payLadder(server, account);
    last.evening = current.evening;
    payContests(server, account);
    payNationArena(server, account);
    known.uiOpenActivityType = int(festivalOf(current.day));
    if (current.day <= last.day) return;
    keepRecharges(account, last.day);
    keepDiamondDay(account, last.day);
    payBuyers(server, account);
    payWalkers(server, account, last.day);
    if (festivalOf(last.day) == DF::ACTIVITYTPYE::A_VALENTINE) payFlowers(server, account);
    if (weekOf(current.day) > weekOf(last.day)) {
        payRowers(server, account);
        payStrongest(server, account);
        beginWeek(role);
    }
    last.day = current.day;
    beginDay(server, account);
    server.push<msgUpdata>({.bIsUpdate = true, .eUpdateType = 1});
    server.push<FestivalAcitvity>({.uiOpenActivityType = known.uiOpenActivityType});
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = known.uiTimelyExtractRemainTime});
}
