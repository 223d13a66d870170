#pragma once

#include "server/fight/fight.h"
#include "server/people.h"

Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots); // by camp
Troop troopOf(const OtherPlayer& player);
Troop enemiesOf(const StageRow& stage, int wave); // from 1
