#pragma once

#include "widgets/Screen.h"

#include <cstdint>

struct StageRow;

// The parent of the screens that end a battle: what was fought, the player's level, and buttons of which one at a time
// is at work. The battle opens them above itself; they lead out of it, or into the next one.
//
//   fightWin          a stage, an arena fight or a boss fragment is won
//   fightFail         a stage is lost: again, or somewhere to grow stronger
//   fightPVPFail      a fight against another player is lost
//   fightFailHuodong  a boss stage is lost: the wave may be fought again for diamonds
//   fightOver         boars, dragons and the tower, which measure how far one has come
//
// Around them: victoryShow, how a victory comes into view, and fightCartoon, the picture that opens a chapter.
class ResultScreen : public Screen {
public:
    explicit ResultScreen(std::string_view layoutFile) : Screen(layoutFile) {}

protected:
    void showTitle(const StageRow& stage);
    void showLevel(std::int64_t exp);
    // Out of the battle; then a feature of the main scene opens, when one is named by its button there.
    static void leaveBattle(std::string_view view = {});
};
