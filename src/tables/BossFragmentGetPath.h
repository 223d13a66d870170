#pragma once

#include "tables/Table.h"

// A way to a boss fragment.
struct BossFragmentGetPathRow {
    CharId ID;
    EBossGoTo BossGoTo{}; // shown: where its button leads
    std::string Dec{};
    std::string Src{};
    FIELDS(ID, BossGoTo, Dec, Src)
};

namespace tb {
inline Table<BossFragmentGetPathRow> BossFragmentGetPath{"BossFragmentGetPathRes"};
} // namespace tb
