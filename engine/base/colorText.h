#pragma once

#include "engine/base/geometry.h"
#include "engine/base/record.h"

// Colours as files write them: "#RRGGBB", or "#RRGGBBAA" with their opacity. Members of records may be colours.
std::optional<Color> colorIn(std::string_view text); // none when it isn't one
std::string digitsOf(Color color);                   // "RRGGBB"

bool read(const Json&, Color&);
bool write(Json&, Color);
