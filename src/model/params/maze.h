#pragma once

#include "model/messages/RankReward.h"

#include <functional>
#include <vector>

struct ChosenRoll { // XuanZheDianShuLayout: a roll of as many points as the player likes
    int cost = 0;
    std::function<void(int points)> chosen{};
};

struct MazeRanking { // MiGongPaiHangBangLayout
    std::vector<RankReward> rewards{};
};
