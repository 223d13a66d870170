#include "model/draws.h"

#include "model/PlayerRecord.h"
#include "model/countdowns.h"
#include "tables/RuKou.h"

namespace gameUtil {

std::int64_t drawPrice(CharId pool) {
    const RuKouRow& row = tb::RuKou[pool];
    return pool == friendshipDraw ? row.YouQingXiaoHao : row.ZuanShiXiaoHao;
}

std::optional<int> secondsToFreeDraw(CharId pool) {
    if (pool == commonDraw) return countdowns.putongDianjiangTime;
    if (pool == "RK06"_id) return countdowns.shuguoDianjiangTime;
    if (pool == "RK12"_id) return countdowns.wuguoDianjiangTime;
    if (pool == "RK13"_id) return countdowns.weiguoDianjiangTime;
    return std::nullopt;
}

bool drawIsFree(CharId pool) { return secondsToFreeDraw(pool).value_or(1) <= 0; }

const DrawEntry* drawEntry(CharId pool) {
    return dianjiangEnterData ? rowWith(dianjiangEnterData->allRukou, &DrawEntry::uiRukouId, pool) : nullptr;
}

} // namespace gameUtil
