#pragma once

#include "engine/base/geometry.h"

#include <string_view>

class Sheet;

// Wild and heavenly animals, face to face with whoever looks: boar, bear, wolf, tiger, bird, dragon. The origin is the
// throat.
namespace beasts {

bool exists(std::string_view name);
void draw(std::string_view name, Sheet& sheet, Color colour);

} // namespace beasts
