#pragma once

#include "tables/CharId.h"

#include <vector>

struct FavourRewards { // haremHaoGan
    CharId beauty{};   // her Harem row
    std::vector<CharId> claimed{};
};
