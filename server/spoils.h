#pragma once

#include "model/messages/battle.h"
#include "server/LocalServer.h"
#include "tables/Stage.h"

// What won stages have brought.
struct Haul {
    std::vector<CharId> items{}, equips{};
    std::int64_t exp = 0, gold = 0;
};

// Takes the stamina of so many wins and pays them. The first win of a lesson brings what is missing to the next level.
Haul win(LocalServer::Account& account, const StageRow& stage, int times, Spoils& answer);

// The fragment of a boss that a boss stage leaves, if it does.
std::vector<BattleDrop::BossFragment> bossFragmentsOf(LocalServer::Account& account, const StageRow& stage);

bool isLesson(CharId stage); // one of the tutorial's fights
