#pragma once

#include "engine/anim/Rig.h"

#include <string>
#include <vector>

// A figure that moves as a whole, put together from finished pictures: a beast that hovers, a runner, a die that rolls.
struct PuppetMove {
    std::string name{};
    std::string shape{}; // float, run, roll (through all pictures), point, show
    int frames{};
    bool loop{};
    int picture{}; // for all but `roll`: which one, from 0
};
RigFigure figureOf(const std::string& name, const std::vector<std::string>& pictures,
                   const std::vector<PuppetMove>& moves);
