#pragma once

#include "tables/Table.h"

// A level of the red cards.
struct redcardlevelRow {
    CharId ID;
    int CardLv{};
    Columns<int, 1, 3> GrowType{};
    Columns<std::vector<int>, 1, 3> FanBeiType{};
    FIELDS(ID, CardLv, GrowType, FanBeiType)
};

namespace tb {
inline Table<redcardlevelRow> redcardlevel{"redcardlevelRes"};
} // namespace tb
