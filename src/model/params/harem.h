#pragma once

#include "tables/CharId.h"

#include <vector>

struct HaremVisit {  // haremScene
    CharId cardId{}; // the beauty to begin with; none: the one of the last visit
};

struct FavourRewards { // haremHaoGan
    CharId beauty{};   // her Harem row
    std::vector<CharId> claimed{};
    bool isOnlySeen = false; // she isn't in the harem yet
};

struct ScratchCard {            // smearScene: what the slot game has won
    CharId id = "A001"_id;      // the beauty's Harem row
    int num = 3;                // reels that have shown her
    std::vector<CharId> item{}; // BaoXiang rows
};
