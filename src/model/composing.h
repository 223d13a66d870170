#pragma once

#include "model/PlayerRecord.h"
#include "tables/Compose.h"

#include <string>
#include <vector>

// Heroes are made of others. The server chooses whom a recipe takes, and the workshop shows them.

struct ComposePart {
    CharId card{}; // or anybody of this quality and nation
    EQuality quality{};
    ECardNation nation{};
    std::string whom{}; // as the workshop calls anybody

    bool fits(const CardInfo& card) const;
};
std::vector<ComposePart> partsOf(const ComposeRow& recipe);

// Of the player's cards that fit, the one that will be missed least: first those who don't fight, and of them the least
// evolved. Those in the slots `spared` stay.
const CardInfo* leastMissed(const ComposePart& part, const std::vector<int>& spared);
