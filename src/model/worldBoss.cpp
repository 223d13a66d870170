/*
 * Finds the reward rows of the two world bosses by rank, form or occasion, and computes the price
 * and the bonus that grow with each revival up to a limit.
 */
#include "model/worldBoss.h"

#include "engine/base/format.h"
#include "tables/WorldBossReward.h"

#include <algorithm>

namespace worldBoss {
namespace {

// The ID is a letter and three digits: boss 2 with number 7 gives B007.
const WorldBossRewardRow& row(int boss, int number) {
    return tb::WorldBossReward[CharId(format("%s%03d", {boss == 1 ? "A" : "B", number}))];
}

} // namespace

// The first revival costs 10, the tenth and later ones 100.
int revivalPrice(int revivals) { return std::min(10 * (revivals + 1), 100); }
// Reaches its limit at five revivals.
int attackBonus(int revivals) { return std::min(20 * revivals, 100); }

const WorldBossRewardRow& rankReward(int boss, int rank) {
    // Ranks 1 to 3 have a row each, 4 to 10 share row 4, 11 to 99 row 5, and from 100 on it is row
    // 6.
    return row(boss, rank <= 3 ? rank : rank <= 10 ? 4 : rank < 100 ? 5 : 6);
}
const WorldBossRewardRow& fightReward(int boss) { return row(boss, 7); }
// Forms 1 to 3 lie in rows 8 to 10 and those of victoryReward in 11 to 13, so a form of 4 here
// would land on a victory's row.
const WorldBossRewardRow& lastBlowReward(int boss, int form) { return row(boss, 7 + form); }
const WorldBossRewardRow& victoryReward(int boss, int form) { return row(boss, 10 + form); }

} // namespace worldBoss
