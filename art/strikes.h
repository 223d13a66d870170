#pragma once

#include "engine/anim/Rig.h"
#include "engine/base/geometry.h"

#include <cstdint>
#include <string>
#include <vector>

// What a skill looks like that has no art yet: its element's shapes (slashes, bolts, flames, ripples ...), thrown by a
// seed of its own, and one character of its name, written with the brush over the blow.
//
// Movements are named by role: "zs" at the actor, "tsw" on the way (it points up), "mb" at the target, the bare name
// for all in one. Each has one cue, "s", where it strikes.
struct StrikeMove { // one that differs, or has a name of its own
    std::string name{};
    // cast, flight or blow, as its role would have it (a blow `length` large); spark: a blow without its character;
    // puff: of smoke; aura: loops, with the emblem `length` large amidst; reach: from the actor over `length`, upwards;
    // piece: of a line, as long as that; field: far around the actor; or an emblem, which rises and stands there
    std::string shape{};
    double length{};
    int frames{};
    std::vector<int> cues{};
    bool holds{}; // its last frame stays to be seen
};
struct Strike {
    std::string name;      // the figure's, and the beginning of its movements' names
    std::string label{};   // the skill's name; none writes nothing
    std::string element{}; // blade earth spear wind thunder fire water poison charm shadow holy
    std::string emblem{};  // the thing that it throws or calls up (emblems.h); none: its element's
    Color color{};
    double size = 180; // of the blow, about
    std::uint32_t seed = 0;
    std::vector<StrikeMove> moves{};
};
RigFigure figureOf(const Strike& strike);
