#pragma once

#include "tables/CharId.h"

#include <vector>

struct HaremVisit { // haremScene
    CharId cardId{}; // the beauty to begin with; none: the one of the last visit
};

struct FavourRewards { // haremHaoGan
    CharId beauty{};   // her Harem row
    std::vector<CharId> claimed{};
};
