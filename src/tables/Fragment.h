#pragma once

#include "tables/Table.h"

// The fragments that a card leaves when it is taken apart or used up.
struct FragmentRow {
    EQuality CardQuality{};
    int Lv{};
    int DeComposeCounts{};
    int ComposeReturnCounts{};
    int EvolveReturnCounts{};
    EQuality FragmentQuality{}; // unread: the same as CardQuality
    FIELDS(CardQuality, Lv, DeComposeCounts, ComposeReturnCounts, EvolveReturnCounts, FragmentQuality)
};

namespace tb {
inline ListTable<FragmentRow> Fragment{"FragmentRes"};
} // namespace tb
