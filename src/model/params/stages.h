#pragma once

#include "tables/CharId.h"

struct PointsTarget { // pointsLayout, the list of a chapter's stages
    CharId stage{};
    bool showsChapters = false;
};

struct StageMapTarget { // fightLayout, the stage map: a tab of it, and a stage there
    int tab = 0;
    CharId stage{};
};

struct SweepTarget { // SaoDangLayout
    CharId stage{};
};
