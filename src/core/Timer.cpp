/*
 * Polls the wall clock and gives the listeners of each interval the whole seconds gone by, in
 * multiples of that interval.
 */
#include "core/Timer.h"

#include "engine/base/clock.h"
#include "engine/base/guard.h"

#include <algorithm>

void Timer::start() {
    if (polling_.isRunning()) return;
    last_ = wallTime::seconds();
    polling_ = Polling(0.1, [this] { poll(); });
}

void Timer::forever(Listener listener, int interval) {
    // The lower bound also keeps the division in poll() away from zero.
    interval = std::clamp(interval, 1, 120);
    const auto entry = entries_.try_emplace(interval, Entry{interval}).first;
    entry->second.listeners.push_back(std::make_shared<Listener>(std::move(listener)));
}

void Timer::poll() {
    const std::int64_t now = wallTime::seconds();
    const std::int64_t elapsed =
        std::max<std::int64_t>(now - std::exchange(last_, now), 0); // a clock set back is no time
    if (elapsed == 0) return;
    for (auto& [interval, entry] : entries_) {
        entry.secondsLeft -= elapsed;
        if (entry.secondsLeft > 0) continue;
        // With interval 5, 2 seconds left and 14 elapsed, -12 remains: (1 + 12 / 5) * 5 = 15 is
        // reported, and 3 are left.
        const std::int64_t seconds = (1 + -entry.secondsLeft / interval) * interval;
        entry.secondsLeft += seconds;
        // A copy, since a listener may call forever() and grow the list.
        const auto listeners = entry.listeners;
        for (const auto& listener : listeners) guarded("the game's tick", [&] { (*listener)(int(seconds)); });
    }
}
