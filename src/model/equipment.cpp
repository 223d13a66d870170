/*
 * Works out what equipment costs to strengthen or compose and what taking it apart returns.
 * Strengthening and refunds read the same cost rows, found by a piece's quality and type, so a
 * change to those rows moves both. The refund scales the summed costs by the average gain of one
 * strengthening. These functions only read the player's record; paying and removing pieces is left
 * to the callers.
 */
#include "model/equipment.h"

#include "core/notices.h"
#include "model/inventory.h"
#include "model/stages.h"
#include "tables/ComposeArtifact.h"
#include "tables/VipExp.h"

#include <algorithm>

namespace {

// Taking apart gives back what the steps cost on average. One strengthening of the highest VIP raises a piece by 1 to 5
// levels: by `levels` in `times`.
struct MeanStep {
    std::int64_t levels = 0, times = 0;
};
MeanStep meanStep() {
    const auto weights = tb::VipExp[int(tb::VipExp.count())].strengthWeights();
    MeanStep mean;
    // Index 0 is the weight of gaining 1 level. Weights 50, 30, 20, 0, 0 give times 100 and levels
    // 50 + 60 + 60 = 170, or 1.7 levels per strengthening.
    for (std::size_t i = 0; i < weights.size(); ++i) {
        mean.times += weights[i];
        mean.levels += weights[i] * std::int64_t(i + 1);
    }
    // The refund divides by levels, so a row without weights falls back to one level per
    // strengthening.
    return mean.levels > 0 ? mean : MeanStep{1, 1};
}

Refund refundOfNew(const EquipRow& equip) {
    constexpr int stones[] = {0, 1, 2, 3, 5, 20, 50}; // by quality
    const auto quality = std::size_t(equip.Quality);
    // A quality beyond the list gives 0 stones instead of reading past its end.
    return {.item = {{"I501"_id, quality < std::size(stones) ? stones[quality] : 0}}};
}

} // namespace

bool smithyIsOpen() {
    constexpr CharId opensIt = "N167"_id; // a stage that must be won
    if (stageIsEnd(opensIt)) return true;
    say("通关普通关卡18-1后开放强化~");
    return false;
}

const costRow* equipQHCost(CharId equip, int equipLv) {
    const EquipRow* piece = tb::Equip.find(equip);
    if (!piece) return nullptr;
    const auto& steps = tb::costOfKind.all(piece->Quality, piece->EquipType);
    // Each row holds the price of leaving its Level, so the highest level has no row and the
    // result is null.
    const auto step = std::ranges::find(steps, equipLv, &costRow::Level);
    return step == steps.end() ? nullptr : *step;
}

bool isEquipCanQH(int slot) {
    const EquipInfo* equip = getEquipInfo(slot);
    const costRow* price = equip ? equipQHCost(equip->m_uiEquipId, equip->m_uiEquipLv) : nullptr;
    if (!price) return false;
    for (std::size_t i = 0; i < price->MaterialIDs.size(); ++i) {
        // A material without a count, or with a count of 0, still asks for one piece.
        const int needed = i < price->MaterialCounts.size() ? price->MaterialCounts[i] : 0;
        if (getItemNum(price->MaterialIDs[i]) < std::max(needed, 1)) return false;
    }
    return true;
}

std::int64_t haveQHCaiLiaoNum() {
    std::int64_t sum = 0;
    for (const ItemInfo& held : player().m_kItems)
        if (const ItemRow* item = tb::Item.find(held.m_uiItemID);
            item && item->ItemType == EItemType::IT_STRENGTHMATERIAL)
            sum += held.m_uiNum;
    return sum;
}

int wornAt(const CampInfo& camp, int place) {
    // Place 0 wraps round to a huge index, so it fails the size check and gives emptySlot like a
    // place past the end.
    const auto index = std::size_t(place - 1);
    return index < camp.m_akEquips.size() ? camp.m_akEquips[index].m_uiEquipIndex : emptySlot;
}

bool equipIsCamp(int slot) {
    return std::ranges::any_of(player().m_kCamp, [slot](CampInfo& camp) {
        return rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, slot);
    });
}

Refund equipFJGet(CharId equip, int equipLv) {
    const EquipRow* piece = tb::Equip.find(equip);
    if (!piece) return {};
    // A piece never strengthened returns only the stones for its quality, with no gold.
    if (equipLv == 0) return refundOfNew(*piece);
    std::int64_t gold = 0;
    std::vector<ItemInfo> items;
    for (const costRow* step : tb::costOfKind.all(piece->Quality, piece->EquipType)) {
        // Only the steps below the present level were paid: a piece at level 3 sums the rows of
        // levels 0, 1 and 2.
        if (step->Level >= equipLv) continue;
        gold += step->GoldCost;
        for (std::size_t i = 0; i < step->MaterialIDs.size() && i < step->MaterialCounts.size(); ++i)
            addTo(items, step->MaterialIDs[i], step->MaterialCounts[i]);
    }
    const auto [levels, times] = meanStep();
    // Each row is paid per strengthening, not per level, so the sum is divided by the mean gain.
    // Multiplying first keeps the precision, and the division rounds down: with times 100 and
    // levels 170, 100 materials return 90000 / 1700 = 52, and 1000 gold returns 700000 / 1700 =
    // 411.
    for (ItemInfo& item : items) item.m_uiNum = item.m_uiNum * 9 * times / (10 * levels); // 90 %
    return {piece->Price + gold * 7 * times / (10 * levels), items};                      // 70 %
}

std::optional<ArtifactCost> equipHCCost(CharId artifact) {
    const ComposeArtifactRow* recipe = tb::ComposeArtifact.find(artifact);
    if (!recipe) return std::nullopt;
    ArtifactCost cost{.CostGold = recipe->GoldsConsumption};
    // The three lists are joined in this order, and a part named more than once stays in as often.
    for (const auto* parts : {&recipe->LevelUpEquips, &recipe->BaseEquips, &recipe->ScrollEquips})
        cost.CostEquips.insert(cost.CostEquips.end(), parts->begin(), parts->end());
    return cost;
}

bool canHecheng(CharId artifact) {
    const auto cost = equipHCCost(artifact);
    return cost && std::ranges::all_of(cost->CostEquips, [](CharId part) { return getEquipNum(part) > 0; });
}
