#pragma once

#include "model/rewards.h"
#include "tables/fanPai.h"

// What a chest of the tower leaves the player; none for what helps on the climb alone.
Rewards rewardsOf(const fanPaiRow& card);

// Where a climb has ended. The highest floor of all climbs counts, until the server is asked again.
void reachFloor(int floor);
