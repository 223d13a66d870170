#pragma once

#include "tables/WorldBossReward.h"

// What a fight against a world boss costs and brings. Boss 1 comes at noon, boss 2 in the evening; each has three
// forms, counted from 1.
namespace worldBoss {

int revivalPrice(int revivals); // of the next one, in diamonds: it spares the player the rest between two fights
int attackBonus(int revivals);  // of all their heroes, in percent

const WorldBossRewardRow& rankReward(int boss, int rank); // by damage done
const WorldBossRewardRow& fightReward(int boss);
const WorldBossRewardRow& lastBlowReward(int boss, int form);
const WorldBossRewardRow& victoryReward(int boss, int form); // beside that of the last blow

} // namespace worldBoss
