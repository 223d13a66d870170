#pragma once

#include <functional>

// What a battle hands to the screens that it opens above itself: fightCartoon, fightPrompt, towerResults,
// fightFailHuodong. The battle rests, and time runs as on a clock, until `goOn` is called, once, by the screen that
// then removes itself. A screen that leaves the battle instead pops its scene.
struct AfterBattle {
    std::function<void()> goOn{};
};
