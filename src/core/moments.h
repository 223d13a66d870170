#pragma once

#include "engine/base/clock.h"
#include "engine/base/record.h"

#include <chrono>

// Messages tell times in seconds from now, or of the day. What is kept is the moment that they mean: it stays right
// however long the device sleeps, and nobody counts it down.

// Seconds until something is free, opens or ends, and 0 from then on.
class SecondsLeft {
public:
    SecondsLeft(std::int64_t seconds = 0) : end_(wallTime::seconds() + seconds) {}
    operator int() const {
        isOver_ = isOver_ || wallTime::seconds() >= end_; // for good, though somebody sets the clock back
        return isOver_ ? 0 : int(end_ - wallTime::seconds());
    }
    // Whether it hadn't ended yet at an earlier moment.
    bool wereLeft(std::int64_t secondsAgo) const { return end_ > wallTime::seconds() - secondsAgo; }

private:
    std::int64_t end_; // since 1970
    mutable bool isOver_ = false;
};

// The second of the server's day.
class ServerTime {
public:
    ServerTime(int second = 0) : midnight_(wallTime::seconds() - second) {}
    operator int() const { return int(wallTime::seconds() - midnight_ - midnightsSince() * aDay); }
    // The number of that day since 1970, for servers whose time is up to twelve hours from Greenwich's.
    std::int64_t day() const { return (midnight_ + aDay / 2) / aDay + midnightsSince(); }

private:
    static constexpr std::int64_t aDay = 86400;
    std::int64_t midnightsSince() const { // fewer than none when the device's clock was set back
        return std::chrono::floor<std::chrono::days>(std::chrono::seconds(wallTime::seconds() - midnight_)).count();
    }

    std::int64_t midnight_; // before the login, since 1970
};

inline bool read(const Json& j, SecondsLeft& left) {
    int seconds{};
    if (!read(j, seconds)) return false;
    left = seconds;
    return true;
}
inline bool read(const Json& j, ServerTime& time) {
    int second{};
    if (!read(j, second)) return false;
    time = second;
    return true;
}
inline bool write(Json& j, const SecondsLeft& left) { return write(j, int(left)); }
inline bool write(Json& j, const ServerTime& time) { return write(j, int(time)); }
