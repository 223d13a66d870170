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
    static constexpr const char* refersTo = "RewardID LoopItemID: Item";
};

namespace tb {
inline Table<mazemapTBRow> mazemapTB{"mazemapTBRes"};
} // namespace tb
