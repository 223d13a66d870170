#pragma once

#include "engine/ui/Widget.h"
#include "tables/Harem.h"

#include <string>

// What a level of a beauty's favour brings: a skill, which the leader learns by itself, or a present to take.
struct FavourStep {
    Ref<Widget> icon{}; // none for what the tables don't know
    std::string name{}, about{};
};
FavourStep favourStep(const HaremRow& level);
