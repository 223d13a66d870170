#pragma once

#include "engine/ui/Widget.h"
#include "model/rewards.h"

// Rewards in a line: a small picture and "x5" for each. Heroes and equipment come singly, without a number.
//
//   line.add(make<RewardStrip>(rewardsOf(row)));
class RewardStrip : public Panel {
public:
    struct Look {
        double icon = 40;      // how large the pictures are; from 56 on a finger can open their details
        bool shortens = false; // "x5W" for 50,000
        Color color{58, 36, 24};
        const char* times = "x";
    };
    explicit RewardStrip(const Rewards& rewards) : RewardStrip(rewards, Look{}) {}
    RewardStrip(const Rewards& rewards, const Look& look);
};
