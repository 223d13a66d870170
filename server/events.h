#pragma once

#include <cstdint>

// The calendar of events: what runs for some days and then begins anew. What a player has done in a round ends with it,
// `account.round<Turns>(GameEvent::wheel)`; how long it still runs is `secondsLeft(GameEvent::wheel)`.
enum class GameEvent {
    wheel,
    diamondDays,    // what was recharged and spent on each of seven days
    streak,         // fifteen days of recharge, among four weeks
    festivalWeek,   // dragon boat and mid-autumn
    olderList,      // the gifts of each day, and the race for combat power
    springFestival, // seven days of it, of which each turn of the festivals brings one
    month           // of the calendar in which players sign in
};

struct Round {
    std::int64_t first, end; // days; `end` is the next one's first
};
Round roundOf(GameEvent event, std::int64_t day);
int secondsLeft(GameEvent event); // of the round that runs
