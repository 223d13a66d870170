#pragma once

#include <functional>

struct ChosenRoll { // XuanZheDianShuLayout: a roll of as many points as the player likes
    int cost = 0;
    std::function<void(int points)> chosen{};
};
