#pragma once

#include "tables/Table.h"

// What waits on a square of the maze.
struct storysTBRow {
    CharId ID;
    EEVENTTYPE EVENTTYPE{};
    std::string IconSrc{};
    int Step{};
    CharId StageID;
    CharId ItemID;
    int ItemCount{};
    CharId EuqipID;
    int EquipCount{};
    int EquipLV{};
    CharId CardID;
    int CardCount{};
    int CardLV{};
    int Gold{};
    int Diamonds{};
    FIELDS(ID, EVENTTYPE, IconSrc, Step, StageID, ItemID, ItemCount, EuqipID, EquipCount, EquipLV, CardID, CardCount,
           CardLV, Gold, Diamonds)
    static constexpr const char* refersTo = "StageID: Stage, ItemID: Item, CardID: Card, EuqipID: Equip";
};

namespace tb {
inline Table<storysTBRow> storysTB{"storysTBRes"};
} // namespace tb
