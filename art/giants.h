#pragma once

#include "engine/anim/Rig.h"

#include <string>
#include <utility>
#include <vector>

class Sheet;
struct Painting;

// The bodies of great bosses: lit from within, on one frame of joints that breathes, strikes, winces and falls. Their
// feet stand at the origin; they are some 480 high.
namespace giants {

// Parts of a body. A painting's label is the giant's number, 1 to 7.
void torso(Sheet& sheet, const Painting& painting);
void arm(Sheet& sheet, const Painting& painting);
void head(Sheet& sheet, const Painting& painting);
void portrait(Sheet& sheet, const Painting& painting); // head and shoulders before a glow
void idol(Sheet& sheet, const Painting& painting);     // in its lair

// `folder` holds the pictures of its parts: body.png, arm.png, head.png.
RigFigure figureOf(const std::string& name, const std::string& folder,
                   const std::vector<std::pair<std::string, int>>& movements); // and their frames

} // namespace giants
