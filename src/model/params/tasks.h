#pragma once

#include "tables/CharId.h"

struct TaskList {  // rewardLayout
    int index = 1; // 4 and 5: the tasks of inviting friends, and of having been invited
};

struct VitalityChest { // vitalityReward
    CharId id{};
    bool canClaim = false;
};
