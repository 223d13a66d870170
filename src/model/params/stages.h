#pragma once

#include "tables/CharId.h"

struct PointsTarget { // pointsLayout, the list of a chapter's stages
    CharId stage{};
    bool showsChapters = true; // and leads on to the others
    bool isPointedAt = false;  // by a hand: the player has come for this stage
};

struct StageMapTarget { // fightLayout, the stage map: a tab of it, and a stage there
    int tab = 0;
    CharId stage{};
};

struct SweepTarget { // SaoDangLayout
    CharId stage{};
};
