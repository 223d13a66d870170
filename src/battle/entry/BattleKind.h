#pragma once

#include <string_view>

struct StageRow;

// What differs from one kind of battle to another, each in a row of BattleKind.cpp.
struct BattleKind {
    enum class Settles { never, whenWon, always };
    enum class End {
        result, // a screen shows what came of it
        leave,  // the scene goes at once: nothing was at stake
        story   // the prologue leads to the choice of a leader
    };

    std::string_view name;
    bool asksAhead = false; // for the waves after the first, while the battle loads
    Settles settles = Settles::whenWon;
    End end = End::result;
    std::string_view won = "fightWin", lost = "fightFail"; // the result's screen
    bool tellsWin = true, tellsLoss = true;                // the stage's story goes on over it
    bool canSkip = false;
    enum class Music { silent, steady, rises } music = Music::rises; // with the last wave, as the stage says
};

// Of the battle that `fightParam` speaks of, at this stage, if it has one.
const BattleKind& battleKind(const StageRow* stage);
