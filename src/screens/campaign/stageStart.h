#pragma once

#include "model/messages/battle.h"

#include <functional>

class MLayoutProt;
class Screen;

// The road into a stage's battle, the same from every screen that leads to one. It fills `fightParam`, lets the player
// choose a friend who assists (from level 7 on, in most kinds of stages), asks for the first wave, and opens the battle
// when that has come.
//
//   button("btn_fight", [this] {
//       if (stageIsFight(&stage)) stageStart::begin(*this, stage.ID);
//   });
namespace stageStart {

void begin(Screen& from, CharId stage);

// The last step alone: `fightParam` is filled already, and so is what the request asks for. A page or a scene asks.
void fight(MLayoutProt& from, std::function<void(int result)> refused = {});

// What a battle that has just been granted costs and counts for, then the battle itself.
void enterBattle();

} // namespace stageStart
