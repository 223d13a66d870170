/*
 * Works out when each event's rounds begin and end, from a table of periods counted in days since
 * 1970. roundOf() does the arithmetic, and the questions about today and the remaining seconds are
 * answered from its result. Months have uneven lengths, so they come from the calendar and not
 * from the table.
 */
#include "server/events.h"

#include "server/calendar.h"

#include <algorithm>
#include <chrono>

namespace {

struct Turn {
    GameEvent event;
    int every; // so many days it comes
    int first; // one of its first days, since 1970
    int days;  // it lasts
};

// Day 0 was a Thursday, so day 4 was the first Monday.
constexpr int week = 7, monday = 4, friday = monday + 4, saturday = monday + 5;
constexpr int festivals = 4; // take turns, a day each

constexpr Turn turns[]{
    {GameEvent::wheel, week, monday, week},          {GameEvent::diamondDays, week, monday, week},
    {GameEvent::streak, 4 * week, monday, 4 * week}, {GameEvent::festivalWeek, week, monday, week},
    {GameEvent::dailyGifts, week, monday, week},     {GameEvent::powerRace, week, friday, 3},
    {GameEvent::flashSale, week, saturday, 1},       {GameEvent::support, festivals, 0, 1},
    {GameEvent::lanterns, festivals, 1, 1},          {GameEvent::valentine, festivals, 2, 1},
    {GameEvent::springFestival, festivals, 3, 1},    {GameEvent::springSeason, 7 * festivals, 0, 7 * festivals}};

Round monthOf(std::int64_t day) {
    using namespace std::chrono;
    const year_month_day date{sys_days{days{day}}};
    const year_month month = date.year() / date.month();
    // Adding a month to a year_month carries December over into the next year.
    const sys_days first = month / 1, next = (month + months{1}) / 1;
    return {first.time_since_epoch().count(), next.time_since_epoch().count()};
}

// The event must have a row in the table; month has none.
const Turn& turnOf(GameEvent event) { return *std::ranges::find(turns, event, &Turn::event); }

} // namespace

Round roundOf(GameEvent event, std::int64_t day) {
    if (event == GameEvent::month) return monthOf(day);
    const Turn& turn = turnOf(event);
    // Steps back to the latest start, then on to the next one if that round is over. The power
    // race, every 7 days from day 8 for 3 days, gives 15 to 18 for day 16, but 22 to 25 for day
    // 20.
    std::int64_t first = day - (day + turn.every - turn.first) % turn.every;
    if (day >= first + turn.days) first += turn.every;
    return {first, first + turn.days};
}

int numberOf(GameEvent event, std::int64_t day) {
    const Turn& turn = turnOf(event);
    return int((roundOf(event, day).first - turn.first) / turn.every);
}

// A round from roundOf() never ends before today is over, so its start alone decides.
bool isOn(GameEvent event) { return roundOf(event, dayNumber()).first <= dayNumber(); }

// At six in the morning, tomorrow is 86400 - 21600 = 64800 seconds away. A day that has begun
// gives 0.
static int secondsTo(std::int64_t day) { return std::max(int(day - dayNumber()) * aDay - secondOfDay(), 0); }
int secondsUntil(GameEvent event) { return secondsTo(roundOf(event, dayNumber()).first); }
int secondsLeft(GameEvent event) { return secondsTo(roundOf(event, dayNumber()).end); }
