#pragma once

#include "model/messages/GroupRecord.h"
#include "server/people.h"
#include "tables/Stage.h"

// Whoever fights on one side: cards by camp, and which camp stands in each position.
struct Troop {
    std::vector<BattleCard> cards{};
    std::vector<int> order{1, 2, 3, 4, 5};
};
Troop troopOf(const PlayerRecord& role, const std::vector<int>& cardSlots);
Troop troopOf(const OtherPlayer& player);
Troop enemiesOf(const StageRow& stage, int wave); // from 1

// Fights a wave that the friends win: card by card, each strikes whoever is first in the other line.
GroupRecord fightWave(const Troop& friends, const Troop& enemies);
