#include "model/bossFragments.h"

#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tables/BossFragment.h"

#include <algorithm>

namespace gameUtil {
namespace {

ItemInfo* held(CharId fragment) {
    return fragment && GetBossInfoData ? rowWith(GetBossInfoData->FragmentInfo, &ItemInfo::m_uiItemID, fragment)
                                       : nullptr;
}

} // namespace

std::int64_t getBossSuiPianNum(CharId fragment) {
    const ItemInfo* row = held(fragment);
    return row ? row->m_uiNum : 0;
}

void addBossItem(CharId fragment, std::int64_t count) {
    if (!GetBossInfoData || !tb::BossFragment.find(fragment)) return;
    if (ItemInfo* row = held(fragment))
        row->m_uiNum += count;
    else
        GetBossInfoData->FragmentInfo.push_back({fragment, count});
}

void deleteBossItem(CharId fragment, std::int64_t count) {
    ItemInfo* row = held(fragment);
    if (!row) return;
    row->m_uiNum -= count;
    if (row->m_uiNum <= 0)
        std::erase_if(GetBossInfoData->FragmentInfo, [&](const ItemInfo& item) { return item.m_uiItemID == fragment; });
}

BossStep getNextBossSuiPainID(CharId boss, bool owned) {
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

} // namespace gameUtil
