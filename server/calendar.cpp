/*
 * Tells the day and the time from the local clock and brings a player's account up to it.
 * letTimePass is the way in: it gives back stamina, notes the events, serves a new meal, makes the
 * calls registered for always and at last, if the date has moved on, ends the day. Those calls
 * come from OverTime objects that enter themselves through callsAt. endDay makes the midnight
 * calls while the old day's notes still stand, and beginDay clears them afterwards.
 */
#include "server/calendar.h"

#include "core/DF/limits.h"
#include "engine/base/clock.h"
#include "model/messages/activities.h"
#include "model/messages/festivals.h"
#include "model/messages/login.h"
#include "model/newDay.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <utility>
#include <vector>

namespace {

constexpr int staminaSeconds = 300;

// The last moment of each kind that has come to the player.
struct Calendar {
    std::int64_t stamina = 0; // in seconds of the clock
    std::int64_t meal = 0;
    FIELDS(stamina, meal)
};

Calendar now() { return {wallTime::seconds(), mealOf(dayNumber(), secondOfDay())}; }

void regainStamina(PlayerRecord& role, std::int64_t& last, std::int64_t now) {
    // Whole steps of 300 seconds are taken: with last at 1000 and now at 1700 two points come
    // back, last becomes 1600 and 100 seconds stay in hand. last moves on even when stamina is
    // full, so waiting there saves nothing up.
    const std::int64_t gained = (now - last) / staminaSeconds;
    last += gained * staminaSeconds;
    if (role.m_uiStamina < DF::STAMINA_REGAINED)
        role.m_uiStamina = int(std::min<std::int64_t>(role.m_uiStamina + gained, DF::STAMINA_REGAINED));
}

// How long it is to them, and how long they last.
void noteEvents(RoleRecord& role) {
    if (isOn(GameEvent::flashSale)) role.uiTimelyExtractRemainTime = secondsLeft(GameEvent::flashSale);
    role.iCommonActivityBeginLeftSec = secondsUntil(GameEvent::powerRace);
    role.iCommonActivityEndLeftSec = secondsLeft(GameEvent::powerRace);
}

void beginDay(LocalServer::Account& account) {
    // exchange moves account.day to today and hands back the old day for the comparison. After
    // several days away the day is thus begun just once.
    const bool isNewWeek = weekOf(dayNumber()) > weekOf(std::exchange(account.day, dayNumber()));
    account.notesOfToday = {};
    const ActingFor theirs(account);
    forgetDay();
    if (isNewWeek) forgetWeek();
}

void endDay(LocalServer& server, LocalServer::Account& account) {
    OverTime::bring(OverTime::midnight, server, account);
    beginDay(account);
    server.push<msgUpdata>({.bIsUpdate = true, .eUpdateType = 1});
    server.push<FestivalAcitvity>({.uiOpenActivityType = account.role->uiOpenActivityType});
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = account.role->uiTimelyExtractRemainTime});
}

std::vector<OverTime::Call>& callsAt(OverTime::When when) {
    // Built at the first use, so an OverTime object in another file can enter itself whichever
    // file is set up first.
    static std::array<std::vector<OverTime::Call>, 2> all; // filled before main() begins
    return all[when];
}

} // namespace

OverTime::OverTime(When when, Call call) { callsAt(when).push_back(call); }
void OverTime::bring(When when, LocalServer& server, LocalServer::Account& account) {
    for (const Call call : callsAt(when)) call(server, account);
}

bool hasEnded(const LocalServer::Account& account, GameEvent event) {
    return roundOf(event, account.day).end <= dayNumber();
}

int secondOfDay() {
    const LocalDate now = wallTime::local();
    return now.hour * anHour + now.minute * aMinute + now.second;
}

std::int64_t dayNumber() {
    const LocalDate date = wallTime::local();
    const std::chrono::sys_days days = std::chrono::year(date.year) / date.month / date.day;
    return days.time_since_epoch().count();
}

// Day 0, 1 January 1970, was a Thursday: (0 + 3) % 7 + 1 is 4, so Monday is 1 and Sunday 7.
int dayOfWeek() { return int((dayNumber() + 3) % 7) + 1; }

int pauseLeft(std::int64_t end, int pause) {
    const std::int64_t left = end - wallTime::seconds();
    // More left than the pause is long means that the clock went back, so the player isn't held.
    // For a pause of 120 seconds, 80 left gives 80 and 500 gives 0.
    return left > pause ? 0 : int(std::max<std::int64_t>(left, 0));
}

DF::ACTIVITYTPYE festivalOf(std::int64_t day) {
    using enum DF::ACTIVITYTPYE;
    for (const DF::ACTIVITYTPYE festival : {A_YUANXIAO, A_VALENTINE, A_CHUNJIE})
        if (roundOf(eventOf(festival), day).first == day) return festival;
    return A_LIANSAI;
}

GameEvent eventOf(DF::ACTIVITYTPYE festival) {
    using enum DF::ACTIVITYTPYE;
    return festival == A_YUANXIAO    ? GameEvent::lanterns
           : festival == A_VALENTINE ? GameEvent::valentine
           : festival == A_CHUNJIE   ? GameEvent::springFestival
                                     : GameEvent::support;
}

void letTimePass(LocalServer& server, LocalServer::Account& account) {
    Calendar& last = account.of<Calendar>();
    const Calendar current = now();
    if (account.day == 0 || last.stamina > current.stamina) { // new here, or the clock was set back
        last = current;
        account.day = dayNumber();
    }
    regainStamina(player(account), last.stamina, current.stamina);
    noteEvents(*account.role);
    // Several missed meals are served as one, since last.meal jumps straight to the newest.
    if (std::exchange(last.meal, current.meal) < current.meal) {
        const ActingFor theirs(account);
        serveBanquet();
    }
    OverTime::bring(OverTime::always, server, account);
    // Set before endDay, which pushes this field to the player.
    account.role->uiOpenActivityType = int(festivalOf(dayNumber()));
    if (dayNumber() > account.day) endDay(server, account);
}
