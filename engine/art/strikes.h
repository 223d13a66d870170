#pragma once

#include "engine/anim/Rig.h"
#include "engine/base/geometry.h"

#include <cstdint>
#include <string>

// What a skill looks like that has no art yet: its element's shapes (slashes, bolts, flames, ripples ...), thrown by a
// seed of its own, and one character of its name, written with the brush over the blow.
//
// Movements are named by role: "zs" at the actor, "tsw" on the way (it points up), "mb" at the target, the bare name
// for all in one. Each has one cue, "s", where it strikes.
struct Strike {
    std::string name;      // the figure's, and the beginning of its movements' names
    std::string label{};   // the skill's name; none writes nothing
    std::string element{}; // blade earth spear wind thunder fire water poison charm shadow holy
    Color color{};
    double size = 180; // of the blow, about
    std::uint32_t seed = 0;
};
RigFigure figureOf(const Strike& strike);
