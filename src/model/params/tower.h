#pragma once

#include "tables/CharId.h"

#include <string>
#include <vector>

struct Climber {
    CharId leader{}; // none: they have no leader yet
    int floor = 0;   // the highest that they have reached
    std::string name{};
};

struct FloorNeighbours { // popTowerLayout: who has come as far as one of the tower's markers
    std::vector<Climber> climbers{};
};
