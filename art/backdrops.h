#pragma once

#include "engine/base/geometry.h"

#include <cstdint>

class Sheet;

// What lies behind somebody on a portrait: a land or a sky in the colours of the nation, bright where the head is.
namespace backdrops {

enum class Mood { Warlike, Peaceful };
void draw(Sheet& sheet, Color nation, std::uint32_t seed, Mood mood = Mood::Warlike);

} // namespace backdrops
