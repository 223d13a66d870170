#pragma once

#include "engine/base/record.h"

#include <cstdint>

// The diamonds that a player has recharged today. All of them together are the VIP experience.
struct RechargedToday {
    std::int64_t diamonds = 0;
    FIELDS(diamonds)
};
