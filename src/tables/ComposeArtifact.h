/*
 * Ties an artifact to three lists of ingredients; product and ingredients alike are IDs of the
 * Equip table.
 */
#pragma once

#include "tables/Table.h"

// What an artifact is made of.
struct ComposeArtifactRow {
    CharId ID;
    std::vector<CharId> LevelUpEquips{};
    std::vector<CharId> BaseEquips{};
    std::vector<CharId> ScrollEquips{};
    int GoldsConsumption{};
    int Activated{};
    FIELDS(ID, LevelUpEquips, BaseEquips, ScrollEquips, GoldsConsumption, Activated)
    static constexpr const char* refersTo = "ID LevelUpEquips BaseEquips ScrollEquips: Equip";
};

namespace tb {
// Being inline, it is one object shared by every including file.
inline Table<ComposeArtifactRow> ComposeArtifact{"ComposeArtifactRes"};
} // namespace tb
