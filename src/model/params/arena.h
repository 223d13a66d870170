#pragma once

#include "core/perLogin.h"
#include "model/messages/social.h"

struct ArenaTab { // areanLayout
    enum Tab { ladder = 1, worship = 2, lottery = 3 };
    Tab btnIndex = ladder;
};

// The last fight against another player, on the ladder or for a boss fragment.
struct LastFight {
    bool isWon = false; // and their own row on the ladder hasn't shone for it yet
};
inline PerLogin<LastFight> lastFight;

struct LadderPlace { // areanReward: what a rank earns
    int rank = 1, luckNum = 0;
};

struct PlayerCard { // areanInfoLayout: another player's line-up
    OtherPlayer data{};
    int rank = 0; // on the ladder; 0: not told
};

struct NationReports { // zhanbaoLayout
    static constexpr int own = 0, firstQuarterFinal = 11, final = 17;
    int index = own;
    int secondsLeft = 0; // until the next round
};
