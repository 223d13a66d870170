#pragma once

#include "model/PlayerRecord.h"

#include <map>
#include <vector>

// Bonds of fate: heroes who stand together raise each other's attributes.

// Which cards take part in each; a card listed twice takes part twice.
using Bonds = std::map<CharId, std::vector<CharId>>;

std::vector<CharId> getLuckId(CharId card); // the bonds that this card can enter
Bonds getLuckPro();                         // of the line-up
Bonds getHaremLuckPro();                    // of the harem's troop
bool LuckSkillIsComplete(CharId bond);      // the album holds somebody for each of its places
