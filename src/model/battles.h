#pragma once

#include "model/messages/battle.h"
#include "model/messages/fightParam.h"

struct StageRow;

// The way into every battle. Whoever starts one makes `fightParam` anew and asks the server for the first wave; when
// that has come, the battle begins:
//
//   send(FU::stageBattle(stage), [](const GroupRecord&) { FU::safeCreateFightScene(); });
//
//   fightParam = {.uiOrder = player().m_uiBattleForm, .bIsPvp = true};      // the arena
//   send(ArenaBattle{rank}, [](const GroupRecord&) { FU::safeCreateFightScene(); });
namespace FU {

// Makes `fightParam` for a stage. The request is also the one for a retry; whoever lets the player choose a friend or
// another order first writes them into both.
BattleStart stageBattle(CharId stage, std::uint32_t uiHelpCID = 0);

// Which camp stands where, in a battle of this kind: most use the everyday order, some a troop's own.
std::vector<int> battleOrder(const StageRow* stage);

// 1, but a climb of the tower begins above the floors that its sprint passes.
int firstWave(CharId stage);

// Opens the battle whose first wave stands in `fightGroupData`: above the scene that runs, or in place of a battle that
// has just ended. False when there is nothing to fight, or a battle is loading already.
bool safeCreateFightScene(bool forceReplace = false);

} // namespace FU
