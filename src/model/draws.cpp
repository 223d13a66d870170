/*
 * Answers questions about a draw pool: its price, when it is free, whether it is open and which
 * prizes it holds. Prices and prizes come from tables; countdowns and entries come from what has
 * been received so far and may be missing. No draw is made here.
 */
#include "model/draws.h"

#include "model/PlayerRecord.h"
#include "model/countdowns.h"
#include "model/qualities.h"
#include "model/stages.h"
#include "tables/BaoXiang.h"
#include "tables/RuKou.h"
#include "tables/VipExp.h"

#include <algorithm>

std::int64_t drawPrice(CharId pool) {
    const RuKouRow& row = tb::RuKou[pool];
    return pool == friendshipDraw ? row.YouQingXiaoHao : row.ZuanShiXiaoHao;
}

std::optional<int> secondsToFreeDraw(CharId pool) {
    if (pool == commonDraw) return countdowns.putongDianjiangTime;
    if (pool == "RK06"_id) return countdowns.shuguoDianjiangTime;
    if (pool == "RK12"_id) return countdowns.wuguoDianjiangTime;
    if (pool == "RK13"_id) return countdowns.weiguoDianjiangTime;
    if (pool == weaponDraw) return countdowns.shenbingTime;
    return std::nullopt;
}

// An unknown countdown counts as 1 second left, so it isn't taken for a free draw.
bool drawIsFree(CharId pool) { return secondsToFreeDraw(pool).value_or(1) <= 0; }

const DrawEntry* drawEntry(CharId pool) {
    return dianjiangEnterData ? rowWith(dianjiangEnterData->allRukou, &DrawEntry::uiRukouId, pool) : nullptr;
}

bool nationDrawIsOpen(CharId pool) {
    const int chapter = pool == "RK06"_id ? 8 : pool == "RK12"_id ? 20 : 45;
    return unityIsFulfilledForType(chapter, EStageType::StageCommon);
}

bool richDrawOpensAt(int vipRank) {
    // Looks one rank ahead but stays within the table: with 10 rows, rank 3 reads row 4 and rank
    // 10 reads row 10.
    return tb::VipExp[std::min(vipRank + 1, int(tb::VipExp.count()))].VipLotteryActivated == 1;
}

std::vector<const BaoXiangRow*> prizesIn(CharId pool) {
    std::vector<const BaoXiangRow*> prizes;
    for (const BaoXiangRow* prize : tb::BaoXiangOfPool.all(pool))
        if (prize->ItemID) prizes.push_back(prize);
    // Stable, so prizes of equal quality keep the table's order; one without a reward is ranked as
    // an empty Reward.
    std::ranges::stable_sort(prizes, std::greater{},
                             [](const BaoXiangRow* prize) { return qualityOf(rewardOf(*prize).value_or(Reward{})); });
    return prizes;
}

std::vector<const BaoXiangRow*> prizesShownAt(int level, CharId pool) {
    std::vector<const BaoXiangRow*> prizes = tb::BaoXiangOfPool.all(pool);
    // Both ends belong to the range: a prize for 10 to 20 is shown at level 20 but not at 21.
    std::erase_if(prizes, [level](const BaoXiangRow* prize) {
        return level < prize->VisualLevelStart || level > prize->VisualLevelEnd;
    });
    return prizes;
}
