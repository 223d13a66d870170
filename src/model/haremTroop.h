#pragma once

#include "model/PlayerRecord.h"

#include <string>

// The harem's troop as the player has saved it. Its cards stay locked as long as they belong to it: this comes on top
// of the player's own lock.
inline constexpr int haremTroopLock = 4;

void takeHaremTroop(TroopFormation troop);

std::string haremTroopKey(); // of the last one saved on this device: the next login tells the server of it
