#pragma once

#include "tables/Index.h"

// The next form of a hero.
struct GroupUpRow {
    CharId ID;
    CharId GrowToID;
    int CanGrow{}; // 1: by evolution
    int Activated{};
    FIELDS(ID, GrowToID, CanGrow, Activated)
    static constexpr const char* refersTo = "ID GrowToID: Card";
};

namespace tb {
inline Table<GroupUpRow> GroupUp{"GroupUpRes"};
inline Index GroupUpTo{GroupUp, &GroupUpRow::GrowToID};
} // namespace tb
