#pragma once

#include "model/messages/battle.h"

#include <functional>
#include <string>
#include <vector>

struct MazeRanking { // MiGongPaiHangBangLayout
    std::vector<RankReward> bands{};
    std::string src{}; // the maze's map, behind it
};

struct ChosenRoll { // XuanZheDianShuLayout: a roll of as many points as the player likes
    int cost = 0;
    std::function<void(int points)> chosen{};
};
