#pragma once

#include "server/fight/fight.h"
#include "server/people.h"
#include "tables/Bless.h"
#include "tables/fanPai.h"

Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots); // by camp
Troop troopOf(const OtherPlayer& player);
void bless(Troop& troop, const BlessRow& blessing);
void boost(Troop& troop, const fanPaiRow& card);  // from a chest of the tower
Troop enemiesOf(const StageRow& stage, int wave); // from 1
