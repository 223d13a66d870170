#pragma once

#include "tables/CharId.h"

// What rules hand to the screens that they open by name.

struct StaminaShortage { // popTiliBuzuLayout
    bool isFromMainScene = false;
};

struct PointsTarget { // pointsLayout, the list of a chapter's stages
    CharId stage{};
    bool showsChapters = false;
};
