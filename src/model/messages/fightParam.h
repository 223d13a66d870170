#pragma once

#include "tables/CharId.h"

#include <cstdint>
#include <vector>

// The battle that the player enters, is in or has just left. Whoever starts one makes it anew (model/battles.h); the
// battle counts its waves here, and the screens that end it read them.
struct FightParam {
    CharId uiCurrentStageID{};              // none against another player
    int uiMaxGroup = 1, uiCurrentGroup = 1; // waves
    std::vector<int> uiOrder{4, 3, 5, 2, 1};
    std::uint32_t uiHelpCID = 0; // the friend whose card assists
    bool bIsPvp = false;         // against another player ...
    bool bIsNationPvp = false;   // ... and only seen again: a report
    bool isSeizure = false;      // ... or for fragments of a boss
    bool bIsFightSaber = false;  // the world boss
    bool isRehearsal = false;    // only to look at: no server knows of it
    bool _stageIsNew = false;    // without a star yet: its story is told, and N001 to N006 are fought by script
    bool curGroupResult = false; // the wave is won
    int fuhuoTimes = 1;          // how dear the next revival is
};
inline FightParam fightParam;
