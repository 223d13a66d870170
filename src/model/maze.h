#pragma once

#include "model/rewards.h"
#include "tables/storysTB.h"

Rewards rewardsOf(const storysTBRow& event); // what waits on a square of the maze
