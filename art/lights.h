#pragma once

#include "art/paint.h"

#include <optional>
#include <string>
#include <string_view>

// A small picture of light or the like, which carries its look in its name: "standin:glow:FFB040:200". Skills and
// particles are made of them.
std::string lightName(const std::string& kind, Color color, int size);
std::optional<Painting> lightIn(std::string_view name); // files may name any
