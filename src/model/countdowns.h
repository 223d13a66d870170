#pragma once

#include "core/moments.h"
#include "core/perLogin.h"

#include <optional>

// When the next draws are free, as answers have told; what isn't set isn't known.
struct Countdowns {
    std::optional<SecondsLeft> putongDianjiangTime;
    std::optional<SecondsLeft> shuguoDianjiangTime, wuguoDianjiangTime, weiguoDianjiangTime; // of the three nations
    std::optional<SecondsLeft> shenbingTime;                                                 // of a weapon
};
inline PerLogin<Countdowns> countdowns;
