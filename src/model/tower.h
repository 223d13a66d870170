#pragma once

#include "model/rewards.h"
#include "tables/fanPai.h"

// What a chest of the tower leaves the player; none for what helps on the climb alone.
Rewards rewardsOf(const fanPaiRow& card);
