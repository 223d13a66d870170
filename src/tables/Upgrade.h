#pragma once

#include "tables/Index.h"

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
inline Index UpgradeTo{Upgrade, &UpgradeRow::Quality, &UpgradeRow::StartLevel};
} // namespace tb
