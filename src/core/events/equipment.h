#pragma once

#include <cstdint>
#include <vector>

// The pickers of equipment.

struct SelectEquip {
    int slot = 0;
    std::int64_t tag = 0;
};
struct SelectQuality {
    std::vector<int> qualities{};
};
