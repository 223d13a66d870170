#pragma once

#include "model/messages/activities.h"
#include "model/messages/shops.h"

// What the lucky wheel brings.

std::optional<Reward> rewardOf(const WheelPrize& prize); // none for a share of the pool

// Of all the turns of one request: slot by slot, then what was in the bags that were hit.
Rewards wonAt(const BigWheelGet::Answer& spin);
std::int64_t poolWins(const BigWheelGet::Answer& spin); // the diamonds among it that came from the pool

Rewards rewardsOf(const TotalRewardPool::Tier& tier); // for many turns; of equipment and cards always one
