#pragma once

#include "core/perLogin.h"

#include <optional>
#include <vector>

// Seconds until something is free, opens or ends. Answers set them, the game's tick counts them down to 0; what isn't
// set isn't known.
struct Countdowns {
    std::optional<int> putongDianjiangTime; // the next free draw, and those of the three nations
    std::optional<int> shuguoDianjiangTime, wuguoDianjiangTime, weiguoDianjiangTime;
    std::optional<int> shenbingTime; // the next free draw of a weapon
    std::optional<int> areanTime;    // the next reward of the arena
    std::optional<int> aFamousTime;  // the end of the hero challenge
};
inline PerLogin<Countdowns> countdowns;
