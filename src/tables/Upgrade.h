#pragma once

#include "tables/Table.h"

// The gold that an evolution costs.
struct UpgradeRow {
    CharId ID;
    EQuality Quality{};
    int StartLevel{}; // the level reached
    int UpgradeGolds{};
    FIELDS(ID, Quality, StartLevel, UpgradeGolds)
};

namespace tb {
inline Table<UpgradeRow> Upgrade{"UpgradeRes"};
} // namespace tb
