#pragma once

#include "tables/Table.h"

// A world boss at one level.
struct WorldBossRow {
    CharId RelatedID;
    int Level{};
    int HP{};
    std::string UiSrc{};
    FIELDS(RelatedID, Level, HP, UiSrc)
};

namespace tb {
inline ListTable<WorldBossRow> WorldBoss{"WorldBossRes"};
} // namespace tb
