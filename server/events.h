#pragma once

#include <cstdint>

// The calendar of events: what comes for some days, ends, and comes again. What a player does in one of its rounds ends
// with it: `account.round<Turns>(GameEvent::wheel)`.
enum class GameEvent {
    wheel,
    diamondDays,  // what was recharged and spent on each of seven days
    streak,       // fifteen days of recharge, among four weeks
    festivalWeek, // dragon boat and mid-autumn
    dailyGifts,
    powerRace,
    flashSale,
    support, // the vote for the beauties
    lanterns,
    valentine,
    springFestival,
    springSeason, // seven days of the festival, of which each of its turns brings one
    month         // of the calendar in which players sign in
};

struct Round {
    std::int64_t first, end; // days; the next round begins at `end` or later
};
Round roundOf(GameEvent event, std::int64_t day); // that runs on that day, or the next one
int numberOf(GameEvent event, std::int64_t day);  // of that round: the next one's is higher by one

bool isOn(GameEvent event);        // today
int secondsUntil(GameEvent event); // 0: it has begun
int secondsLeft(GameEvent event);  // until its end, also before it has begun
