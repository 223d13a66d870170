/*
 * Gives the time from one replaceable clock: the functions of wallTime read whichever clock the
 * `current` pointer names and derive seconds and local dates from its milliseconds. setClock keeps
 * just the address, so a clock must outlive its time in force.
 */
#include "engine/base/clock.h"

#include <chrono>
#include <ctime>

std::int64_t SystemClock::wallMilliseconds() const {
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

double SystemClock::steadySeconds() const {
    using namespace std::chrono;
    return duration<double>(steady_clock::now().time_since_epoch()).count();
}

namespace {
const SystemClock systemClock;
const Clock* current = &systemClock;

std::tm localTime(std::int64_t seconds) {
    const std::time_t time = std::time_t(seconds);
    std::tm parts{};
    localtime_r(&time, &parts);
    return parts;
}
} // namespace

const Clock& theClock() { return *current; }
void setClock(const Clock* clock) { current = clock ? clock : &systemClock; }

namespace wallTime {

std::int64_t milliseconds() { return theClock().wallMilliseconds(); }
std::int64_t seconds() { return milliseconds() / 1000; }

LocalDate local() {
    const std::tm t = localTime(seconds());
    // std::tm counts years from 1900 and months from 0: 124 and 0 become 2024 and 1.
    return {t.tm_year + 1900, t.tm_mon + 1, t.tm_mday, t.tm_hour, t.tm_min, t.tm_sec};
}

std::int64_t noonMilliseconds() {
    std::tm noon = localTime(seconds());
    noon.tm_hour = 12;
    noon.tm_min = noon.tm_sec = 0;
    // Lets mktime work out whether summer time holds at noon, which may differ from now on a day
    // when the clocks change.
    noon.tm_isdst = -1;
    return std::int64_t(std::mktime(&noon)) * 1000;
}

} // namespace wallTime
