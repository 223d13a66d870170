#pragma once

#include "tables/Table.h"

// What the places of the national arena bring, the champion's last.
struct ArenaRow {
    CharId ID;
    std::string Desc{};
    std::int64_t Golds{};
    CharId ItemID1;
    int Counts1{};
    FIELDS(ID, Desc, Golds, ItemID1, Counts1)
    static constexpr const char* refersTo = "ItemID1: Item";
};

namespace tb {
inline Table<ArenaRow> Arena{"ArenaRes"};
}
