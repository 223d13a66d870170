#pragma once

#include "model/rewards.h"

// Pays the claimed tasks into the player's record, and shows it. A chest of the daily activity is one of them.
void payTasks(const std::vector<CharId>& tasks);
