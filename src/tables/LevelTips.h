#pragma once

#include "tables/Table.h"

// A feature and when it opens.
struct LevelTipsRow {
    int IndexID{}; // shown: what LevelList calls it by
    std::string Title{};
    std::string Content{};
    std::string Tip{};
    std::string Icon{};
    FIELDS(IndexID, Title, Content, Tip, Icon)
};

namespace tb {
inline ListTable<LevelTipsRow> LevelTips{"LevelTipsRes"};
} // namespace tb
