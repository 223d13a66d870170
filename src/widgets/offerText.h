#pragma once

#include "engine/ui/Widget.h"

#include <string>

// Fills a box in for the player. Whoever writes there means something else: the first key takes the whole text away.
void offerText(EditBox& box, const std::string& text);
