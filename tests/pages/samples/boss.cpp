/*
 * Builds one answer about a beaten boss, which both result pages share.
 */
#include "model/messages/arena.h"
#include "tests/pages/sample.h"

namespace {

GetBossResult::Answer news() {
    // The second hitter has an empty name.
    GetBossResult::Answer fallen{.kHitters = {{"虎牢守夜人"}, {""}, {"青梅煮酒"}}};
    // The damage falls with the rank: 1'000'000, 500'000, 333'333 and so on to 83'333.
    for (const int rank : {1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11, 12})
        fallen.kDamageRank.push_back({rank, "长坂坡前赵子龙", 1'000'000 / rank});
    return fallen;
}

} // namespace

SAMPLE(KillBossResult) { return news(); }
SAMPLE(KillBossResult_Green) { return news(); }
