#pragma once

#include "server/LocalServer.h"

// The diamonds that a player has recharged today. All of them together are the VIP experience.
struct RechargedToday {
    std::int64_t diamonds = 0;
    FIELDS(diamonds)
};
// And what has left the purse, for whatever.
struct SpentToday {
    std::int64_t diamonds = 0;
    FIELDS(diamonds)
};
