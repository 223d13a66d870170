#pragma once

#include "server/fight/fight.h"
#include "server/people.h"
#include "tables/Bless.h"
#include "tables/fanPai.h"

std::vector<CharId> completeBonds(); // of the player for whom this acts

// As strong as the line-up would be if these stood in it: what the camps add counts for them, and so do their bonds.
Troop troopOf(const RoleRecord& of, const TroopFormation& formation);
Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots); // by camp
Troop troopOf(const PlayerRecord& role);                                    // as it is lined up
Troop troopOf(const OtherPlayer& player);
void bless(Troop& troop, const BlessRow& blessing);
void boost(Troop& troop, const fanPaiRow& card);      // from a chest of the tower
void heedBonds(Troop& friends, const Troop& enemies); // some serve against certain enemies alone
Troop enemiesOf(const StageRow& stage, int wave);     // from 1
