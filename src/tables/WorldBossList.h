#pragma once

#include "tables/Table.h"

// The forms of a world boss, in the order in which they fall: row 1 comes at noon, row 2 in the evening.
struct WorldBossListRow {
    int SerialNumber{}; // unread: its place in the list
    std::vector<CharId> List{};
    FIELDS(SerialNumber, List)
};

namespace tb {
inline ListTable<WorldBossListRow> WorldBossList{"WorldBossListRes"};
}
