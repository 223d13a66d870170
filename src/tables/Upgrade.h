#pragma once

#include "tables/Index.h"

// The gold that an evolution costs.
struct UpgradeRow {
    CharId ID;
    EQuality Quality{};
    int StartLevel{}; // the level reached
    int UpgradeGolds{};
    int DemandStuff{}; // 1: the material is a copy of the card
    int StuffLevel{};  // that has this level at least
    FIELDS(ID, Quality, StartLevel, UpgradeGolds, DemandStuff, StuffLevel)
};

namespace tb {
inline Table<UpgradeRow> Upgrade{"UpgradeRes"};
inline Index UpgradeTo{Upgrade, &UpgradeRow::Quality, &UpgradeRow::StartLevel};
} // namespace tb
