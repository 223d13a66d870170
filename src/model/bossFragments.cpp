/*
 * Counts boss fragments in GetBossInfoData, lengthens the truce and finds the next row of a boss's
 * growth. Until GetBossInfoData is there, counting gives 0 and adding or deleting does nothing.
 * The growth step is only looked up in the BossCompose table; nothing is paid or raised here.
 */
#include "model/bossFragments.h"

#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tables/BossFragment.h"

#include <algorithm>

std::int64_t getBossSuiPianNum(CharId fragment) {
    const ItemInfo* held =
        GetBossInfoData ? rowWith(GetBossInfoData->FragmentInfo, &ItemInfo::m_uiItemID, fragment) : nullptr;
    return held ? held->m_uiNum : 0;
}

void addBossItem(CharId fragment, std::int64_t count) {
    if (GetBossInfoData && tb::BossFragment.find(fragment)) addTo(GetBossInfoData->FragmentInfo, fragment, count);
}

void deleteBossItem(CharId fragment, std::int64_t count) {
    if (GetBossInfoData) takeFrom(GetBossInfoData->FragmentInfo, fragment, count);
}

bool isTruce(CharId item) { return item == "IB01"_id || item == "IB02"_id; }

void prolongTruce(CharId item) {
    constexpr int anHour = 3600;
    if (isTruce(item)) roleDate->iBossRemainTime = roleDate->iBossRemainTime + getItem(item).AddEffect * anHour;
}

BossStep getNextBossSuiPianID(CharId boss, bool owned) {
    const BossComposeRow* now = tb::BossCompose.find(boss);
    // A boss not yet owned is itself the next row to pay for; an unknown id gives an empty step.
    if (!now || !owned) return {now ? boss : CharId{}};
    constexpr int highestLevel = 9;
    const bool advances = now->Lv == highestLevel;
    // After level 9 comes level 0 of the next quality: quality 2, level 9 leads to quality 3,
    // level 0, while level 4 leads to level 5 of the same quality.
    const int quality = int(now->Quality) + advances, lv = advances ? 0 : now->Lv + 1;
    const auto next = std::ranges::find_if(tb::BossCompose, [&](const BossComposeRow& row) {
        return row.BOSSTYPE == now->BOSSTYPE && int(row.Quality) == quality && row.Lv == lv;
    });
    if (next == tb::BossCompose.end()) return {.isHighest = advances};
    return {next->ID};
}
