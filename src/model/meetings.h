#pragma once

#include "model/rewards.h"
#include "tables/Adventures.h"

// What a meeting on the ride alone brings: gold and camp experience grow with the VIP rank, camp experience also with
// the player's level.
Rewards rewardsOf(const AdventuresRow& met);
