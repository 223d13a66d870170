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

BossStep getNextBossSuiPianID(CharId boss, bool owned) {
    const BossComposeRow* now = tb::BossCompose.find(boss);
    if (!now || !owned) return {now ? boss : CharId{}};
    constexpr int highestLevel = 9;
    const bool advances = now->Lv == highestLevel;
    const int quality = int(now->Quality) + advances, lv = advances ? 0 : now->Lv + 1;
    const auto next = std::ranges::find_if(tb::BossCompose, [&](const BossComposeRow& row) {
        return row.BOSSTYPE == now->BOSSTYPE && int(row.Quality) == quality && row.Lv == lv;
    });
    if (next == tb::BossCompose.end()) return {.isHighest = advances};
    return {next->ID};
}
