#pragma once

#include "tables/Table.h"

// The fragments that a boss stage drops.
struct BossFragmentDropRateRow {
    CharId StageID;
    EBOSSTYPE BOSSTYPE{};
    int CharID{};
    EQuality FragmentQuality{};
    std::vector<CharId> Drops{};
    std::vector<int> DropNums{}; // their weights
    FIELDS(StageID, BOSSTYPE, CharID, FragmentQuality, Drops, DropNums)
    static constexpr const char* refersTo = "StageID: Stage, Drops: BossFragment";
};

namespace tb {
inline ListTable<BossFragmentDropRateRow> BossFragmentDropRate{"BossFragmentDropRateRes"};
} // namespace tb
