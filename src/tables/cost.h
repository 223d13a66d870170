#pragma once

#include "tables/Index.h"

// A strengthening step of a kind of equipment, from Level to the next.
struct costRow {
    CharId ID;
    EEquipType EquipType{};
    EQuality ItemQuality{};
    int Level{};
    int GoldCost{};
    std::vector<CharId> MaterialIDs{};
    std::vector<int> MaterialCounts{};
    FIELDS(ID, EquipType, ItemQuality, Level, GoldCost, MaterialIDs, MaterialCounts)
    static constexpr const char* refersTo = "MaterialIDs: Item";
};

namespace tb {
inline Table<costRow> cost{"costRes"};
inline Index costOfKind{cost, &costRow::ItemQuality, &costRow::EquipType}; // its levels, lowest first
} // namespace tb
