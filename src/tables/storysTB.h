#pragma once

#include "tables/Table.h"

// What waits on a square of the maze.
struct storysTBRow {
    CharId ID;
    CharId MapID; // the maze that it belongs to; none: both
    EEVENTTYPE EVENTTYPE{};
    std::string IconSrc{};
    int Step{};
    CharId StageID; // shown: the page begins the fight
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
    FIELDS(ID, MapID, EVENTTYPE, IconSrc, Step, StageID, ItemID, ItemCount, EuqipID, EquipCount, EquipLV, CardID,
           CardCount, CardLV, Gold, Diamonds)
    static constexpr const char* refersTo =
        "MapID: mazemapTB, StageID: Stage, ItemID: Item, CardID: Card, EuqipID: Equip";
};

namespace tb {
inline Table<storysTBRow> storysTB{"storysTBRes"};
} // namespace tb
