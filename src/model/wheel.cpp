/*
 * Turns the server's answers about the wheel into lists of rewards. A slot says how often it was
 * hit, but the amounts won from the pool and the contents of the bags come in lists of their own,
 * which wonAt joins to the hits.
 */
#include "model/wheel.h"

#include "tables/BaoXiang.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Item.h"

#include <algorithm>

std::optional<Reward> rewardOf(const WheelPrize& prize) {
    return rewardOf(BaoXiangRow{.ItemID = prize.uiGoodsID, .BaoXiangType = prize.uiType, .Value = int(prize.uiCount)});
}

Rewards wonAt(const BigWheelGet::Answer& spin) {
    constexpr int mostTurns = 10; // that one request pays for
    Rewards won;
    // Moves on by one with each hit on a pool slot, across all slots, so the amounts are handed
    // out in the order of the list. When it runs out, further pool hits add nothing.
    auto share = spin.kBigMoneyInfo.begin();
    for (const WheelPrize& slot : spin.kTurnPlateInfo) {
        // A bag itself is no prize; its contents follow from kLotteryBagInfo below. A pool slot is
        // kept even when it is marked as a bag.
        if (slot.uiIsBag == 1 && slot.uiType != EBaoXiangType::BX_TURNPLATE) continue;
        // The limit is for all slots together: with 8 prizes won and 5 hits here, 2 are taken. At
        // 10 the inner loop no longer runs.
        const int hits = std::min(slot.auiRewardFlag, mostTurns - int(won.size()));
        for (int hit = 0; hit < hits; ++hit) {
            if (slot.uiType != EBaoXiangType::BX_TURNPLATE) {
                if (const auto prize = rewardOf(slot)) won.push_back(*prize);
            } else if (share != spin.kBigMoneyInfo.end()) {
                won.push_back({.kind = RewardKind::diamond, .num = (share++)->uiMoneyValue});
            }
        }
    }
    // What was in the bags comes on top of the ten.
    for (const WheelPrize& drawn : spin.kLotteryBagInfo)
        if (const auto prize = rewardOf(drawn)) won.push_back(*prize);
    return won;
}

std::int64_t poolWins(const BigWheelGet::Answer& spin) {
    std::int64_t sum = 0;
    for (const BigWheelGet::PoolWin& win : spin.kBigMoneyInfo) sum += win.uiMoneyValue;
    return sum;
}

// Entries with a count of zero, or with an ID that its table doesn't know, are left out, so the
// list may be empty.
Rewards rewardsOf(const TotalRewardPool::Tier& tier) {
    Rewards rewards;
    if (tier.m_uiGoldRewardCounts > 0) rewards.push_back({.kind = RewardKind::gold, .num = tier.m_uiGoldRewardCounts});
    for (const auto& item : tier.kItemInfo)
        if (item.m_uiItemRewardCounts > 0 && tb::Item.find(item.m_uiItemID))
            rewards.push_back({.kind = RewardKind::item, .id = item.m_uiItemID, .num = item.m_uiItemRewardCounts});
    for (const auto& equip : tier.kEquipInfo)
        if (equip.m_uiEquipRewardCounts > 0 && tb::Equip.find(equip.m_uiEquipIDs))
            rewards.push_back({.kind = RewardKind::equip, .id = equip.m_uiEquipIDs});
    for (const auto& card : tier.kCardInfo)
        if (card.m_uiCardRewardCounts > 0 && tb::Card.find(card.m_uiCardIDs))
            rewards.push_back({.kind = RewardKind::card, .id = card.m_uiCardIDs});
    if (tier.m_uiDiamondRewardCounts > 0)
        rewards.push_back({.kind = RewardKind::diamond, .num = tier.m_uiDiamondRewardCounts});
    return rewards;
}
