#pragma once

#include "model/rewards.h"

namespace gameUtil {

EQuality qualityOf(const Reward& thing); // white for amounts, and for what the tables don't know

} // namespace gameUtil
