#pragma once

#include "engine/base/clock.h"
#include "engine/base/record.h"

#include <algorithm>

// Tries that come back one by one: rolls of the maze, moves of the ride, charges of the harem's stages.
struct Tries {
    int used = 0;
    std::int64_t since = 0; // the moment from which the next one comes back
    FIELDS(used, since)

    void comeBack(int seconds) {
        const std::int64_t now = wallTime::seconds();
        if (used == 0 || since > now) since = now; // the device's clock may be set back
        const std::int64_t back = std::clamp<std::int64_t>((now - since) / seconds, 0, used);
        used -= int(back);
        since += back * seconds;
    }
    int toNext(int seconds) const { return used == 0 ? 0 : int(since + seconds - wallTime::seconds()); }
};
