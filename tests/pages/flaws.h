#pragma once

#include "engine/scene/Node.h"

#include <string>
#include <vector>

// What a player would call broken about a page as it stands: texts that are cut off, too small to read or written over
// each other, buttons that overlap, reach beyond the screen or are too small for a finger. A line each, with the names
// of the widgets.
std::vector<std::string> flawsOf(const Node& page);
