#pragma once

#include "tables/Table.h"

// What it costs to raise a camp position from this level to the next. Row 1 is level 1.
struct BarrackRow {
    int Level{};   // unread: its place in the list
    int NeedExp{}; // camp experience, shared by all positions
    int NeedGold{};
    int TotleExp{}; // unread: the sum of NeedExp
    FIELDS(Level, NeedExp, NeedGold, TotleExp)
};

namespace tb {
inline ListTable<BarrackRow> Barrack{"BarrackRes"};
}
