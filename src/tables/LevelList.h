#pragma once

#include "tables/Table.h"

// The three tips shown when the camp reaches a level.
struct LevelListRow {
    // shown: by the news of a level alone
    int Level{};
    std::vector<int> List{}; // LevelTips by IndexID
    std::vector<int> Open{}; // those of them that open now
    FIELDS(Level, List, Open)
};

namespace tb {
inline ListTable<LevelListRow> LevelList{"LevelListRes"};
} // namespace tb
