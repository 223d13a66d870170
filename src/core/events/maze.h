#pragma once

#include <cstdint>

struct MigongSaizi { // the dice picker of the maze
    std::int64_t tag = 0;
};
