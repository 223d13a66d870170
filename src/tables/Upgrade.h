#pragma once

#include "tables/Index.h"

// The gold that an evolution costs.
struct UpgradeRow {
    CharId ID;
    EQuality Quality{};
    int StartLevel{}; // the level reached
    int UpgradeGolds{};
    int DemandStuff{}; // unread: getEvolveMaterial knows the rule, 1: a copy of the card
    int StuffLevel{};  // unread: the lowest level of that copy
    FIELDS(ID, Quality, StartLevel, UpgradeGolds, DemandStuff, StuffLevel)
};

namespace tb {
inline Table<UpgradeRow> Upgrade{"UpgradeRes"};
inline Index UpgradeTo{Upgrade, &UpgradeRow::Quality, &UpgradeRow::StartLevel};
} // namespace tb
