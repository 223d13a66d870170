#pragma once

#include "tables/Table.h"

// A map of the maze treasure hunt.
struct mazemapTBRow {
    CharId ID;
    std::string mapName{};
    std::string src{};
    CharId RewardID;
    CharId LoopItemID; // for each lap
    FIELDS(ID, mapName, src, RewardID, LoopItemID)
};

namespace tb {
inline Table<mazemapTBRow> mazemapTB{"mazemapTBRes"};
} // namespace tb
