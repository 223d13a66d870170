#pragma once

#include <cstdint>

struct SelectBuyPoint { // the count picker
    std::uint32_t id = 0;
    int num = 0, cost = 0, costType = 0;
};
