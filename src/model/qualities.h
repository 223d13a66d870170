#pragma once

#include "model/PlayerRecord.h"
#include "model/rewards.h"

#include <vector>

EQuality qualityOf(const Reward& thing); // white for amounts, and for what the tables don't know

// The order of most lists of heroes: by quality, then by level, might and id.
void noblestFirst(std::vector<CardInfo>& heroes);
