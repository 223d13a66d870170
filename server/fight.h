#pragma once

#include "model/messages/GroupRecord.h"
#include "server/LocalServer.h"

// Somebody who fights, by camp; without a card the place is empty.
struct Fighter {
    CharId card{};
    int cardLv = 0;
};
using LineUp = std::vector<Fighter>;

LineUp lineUpOf(const PlayerRecord& role, const std::vector<int>& cardSlots);

// Fights a wave that the player wins: card by card, each strikes whoever is first in the other line. `order` says which
// camp stands in each position.
GroupRecord fightWave(const LineUp& friends, const std::vector<int>& order, const LineUp& enemies);
