/*
 * Derives the whole contest from one stored moment, at 300 seconds a phase: 700 seconds in, the
 * phase is 2, `eight`, with 200 seconds to the next.
 */
#include "server/Course.h"

#include "engine/base/clock.h"
#include "server/calendar.h"

#include <algorithm>

namespace {
constexpr int secondsOfAPhase = 300, finalAfter = Course::done * secondsOfAPhase;
}

bool Course::begin() {
    const std::int64_t since = wallTime::seconds() - begun; // less than none when the device's clock was ahead
    if (since > -aMinute && since < finalAfter + aDay) return false;
    begun = wallTime::seconds();
    return true;
}
Course::Phase Course::phase() const {
    // Division truncates towards zero, so a start slightly in the future still gives enrolment.
    return Phase(std::min<std::int64_t>((wallTime::seconds() - begun) / secondsOfAPhase, done));
}
int Course::toNext() const {
    const Phase now = phase();
    const int end = now == done ? finalAfter + aDay : (now + 1) * secondsOfAPhase;
    return int(begun + end - wallTime::seconds());
}
