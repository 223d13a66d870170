#pragma once

#include "engine/base/geometry.h"

#include <string>

class Sheet;

// Things as icons show them: coin, sword, scroll, horse ... Painted metal, silk and lacquer in a dark rim, lit from
// above.
namespace things {

bool exists(const std::string& name);
// Some 100 wide and high at a scale of 1. `colour` is what it is made or dyed of, where that may vary.
void draw(const std::string& name, Sheet& sheet, Color colour, Vec2 centre, double scale);

} // namespace things
