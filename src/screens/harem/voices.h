#pragma once

#include "tables/Harem.h"

// What the beauties say. Each first silences whatever else sounds.
namespace harem {

void greet(const HaremRow& beauty); // when the player comes to her

enum class Occasion { present = 1, luck = 7, banquet = 10 }; // the number of its first recording
void speak(const HaremRow& beauty, Occasion occasion);

} // namespace harem
