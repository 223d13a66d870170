#pragma once

#include "tables/Index.h"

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
inline Index redcardlevelAt{redcardlevel, &redcardlevelRow::CardLv};
} // namespace tb
