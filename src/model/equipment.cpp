#include "model/equipment.h"

#include "model/inventory.h"
#include "tables/ComposeArtifact.h"
#include "tables/VipExp.h"

#include <algorithm>
#include <cmath>

namespace gameUtil {
namespace {

// How many levels one strengthening brings on average, for the highest VIP.
double meanStep() {
    const VipExpRow* highest = &*tb::VipExp.begin();
    for (const VipExpRow& row : tb::VipExp) highest = &row;
    const double weights[] = {double(highest->StrengthCrit1), double(highest->StrengthCrit2),
                              double(highest->StrengthCrit3), double(highest->StrengthCrit4),
                              double(highest->StrengthCrit5)};
    double sum = 0, steps = 0;
    for (int i = 0; i < 5; ++i) {
        sum += weights[i];
        steps += weights[i] * (i + 1);
    }
    return sum > 0 ? steps / sum : 1;
}

bool isPriceOf(const costRow& row, const EquipRow& equip) {
    return int(row.ItemQuality) == int(equip.Quality) && row.EquipType == equip.EquipType;
}

Refund refundOfNew(const EquipRow& equip) {
    constexpr int stones[] = {0, 1, 2, 3, 5, 20, 50}; // by quality
    const auto quality = std::size_t(equip.Quality);
    return {.item = {{"I501"_id, quality < std::size(stones) ? stones[quality] : 0}}};
}

} // namespace

const costRow* equipQHCost(CharId equip, int equipLv) {
    const EquipRow* piece = tb::Equip.find(equip);
    if (!piece) return nullptr;
    const auto row =
        std::ranges::find_if(tb::cost, [&](const costRow& r) { return r.Level == equipLv && isPriceOf(r, *piece); });
    return row == tb::cost.end() ? nullptr : &*row;
}

bool isEquipCanQH(int slot) {
    const EquipInfo* equip = getEquipInfo(slot);
    const costRow* price = equip ? equipQHCost(equip->m_uiEquipId, equip->m_uiEquipLv) : nullptr;
    if (!price) return false;
    for (std::size_t i = 0; i < price->MaterialIDs.size(); ++i) {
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

bool equipIsCamp(int slot) {
    return std::ranges::any_of(player().m_kCamp, [slot](CampInfo& camp) {
        return rowWith(camp.m_akEquips, &CampEquip::m_uiEquipIndex, slot);
    });
}

Refund equipFJGet(CharId equip, int equipLv) {
    const EquipRow* piece = tb::Equip.find(equip);
    if (!piece) return {};
    if (equipLv == 0) return refundOfNew(*piece);
    const double step = meanStep();
    double price = piece->Price;
    std::vector<std::pair<CharId, double>> items;
    for (const costRow& row : tb::cost) {
        if (!isPriceOf(row, *piece) || row.Level >= equipLv) continue;
        price += 0.7 * row.GoldCost / step;
        for (std::size_t i = 0; i < row.MaterialIDs.size() && i < row.MaterialCounts.size(); ++i) {
            auto item = std::ranges::find(items, row.MaterialIDs[i], &std::pair<CharId, double>::first);
            if (item == items.end()) item = items.insert(items.end(), {row.MaterialIDs[i], 0});
            item->second += 0.9 * row.MaterialCounts[i] / step;
        }
    }
    Refund refund{.price = std::int64_t(price)};
    for (const auto& [id, count] : items) refund.item.push_back({id, std::int64_t(count)});
    return refund;
}

std::optional<ArtifactCost> equipHCCost(CharId artifact) {
    const ComposeArtifactRow* recipe = tb::ComposeArtifact.find(artifact);
    if (!recipe) return std::nullopt;
    ArtifactCost cost{.CostGold = recipe->GoldsConsumption};
    for (const auto* parts : {&recipe->LevelUpEquips, &recipe->BaseEquips, &recipe->ScrollEquips})
        cost.CostEquips.insert(cost.CostEquips.end(), parts->begin(), parts->end());
    return cost;
}

bool canHecheng(CharId artifact) {
    const auto cost = equipHCCost(artifact);
    return cost && std::ranges::all_of(cost->CostEquips, [](CharId part) { return getEquipNum(part) > 0; });
}

} // namespace gameUtil
