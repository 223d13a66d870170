#pragma once

#include "tables/Table.h"

// A piece of a boss card.
struct BossFragmentRow {
    CharId ID;
    std::string Name{};
    std::string Dec{};
    int PinZhi{};
    std::string Src{};
    std::vector<CharId> GoToPath{}; // shown: where it can be had
    FIELDS(ID, Name, Dec, PinZhi, Src, GoToPath)
    static constexpr const char* refersTo = "GoToPath: BossFragmentGetPath";
};

namespace tb {
inline Table<BossFragmentRow> BossFragment{"BossFragmentRes"};
} // namespace tb
