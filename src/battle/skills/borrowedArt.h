#pragma once

#include "tables/CharId.h"

#include <string_view>
#include <vector>

// The art of other skills that a skill's show plays as well: battles load it ahead.
std::vector<std::string_view> borrowedArt(CharId skill); // "ty002"
