#pragma once

#include <cstdint>

// The time outside the game, replaced as a whole by tests: they run on a ManualClock, thousands of frames a second,
// and repeat exactly.
class Clock {
public:
    virtual ~Clock() = default;
    virtual std::int64_t wallMilliseconds() const = 0; // since the epoch; the user may set it back
    virtual double steadySeconds() const = 0;          // since some start; never goes back
};

class SystemClock : public Clock {
public:
    std::int64_t wallMilliseconds() const override;
    double steadySeconds() const override;
};

class ManualClock : public Clock {
public:
    explicit ManualClock(std::int64_t wallMilliseconds = 1'700'000'000'000) : wall_(double(wallMilliseconds)) {}
    std::int64_t wallMilliseconds() const override { return std::int64_t(wall_); }
    double steadySeconds() const override { return steady_; }
    void advance(double seconds) {
        steady_ += seconds;
        wall_ += seconds * 1000;
    }
    void setWall(std::int64_t milliseconds) { wall_ = double(milliseconds); }

private:
    double wall_;
    double steady_ = 0;
};

const Clock& theClock();
void setClock(const Clock* clock); // none: the system's own

struct LocalDate {
    int year, month, day, hour, minute, second; // January is 1
};
namespace wallTime {
std::int64_t seconds(); // whole seconds since the epoch
std::int64_t milliseconds();
LocalDate local();               // the device's date, in its time zone
std::int64_t noonMilliseconds(); // 12:00 of the device's current day
} // namespace wallTime
