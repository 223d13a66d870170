#pragma once

#include "engine/base/record.h"

#include <cstdint>

// A contest by the clock: the enrolment, the group stage, and the rounds of the last eight. It begins when a player
// first looks at it, and the next one when they look a day after the final.
struct Course {
    enum Phase { enrolment, groups, eight, four, two, done };
    std::int64_t begun = 0; // a moment of the clock; 0: never
    FIELDS(begun)

    bool begin(); // unless one is under way; says whether it did
    Phase phase() const;
    int toNext() const; // in seconds
};
