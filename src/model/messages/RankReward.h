/*
 * Holds the prizes of one band of ranks in parallel columns and turns them into the common list of
 * rewards.
 */
#pragma once

#include "model/rewards.h"

// What a band of ranks brings at the end of an event.
struct RankReward {
    int ActivityType{}, RankFrom{}, RankTo{};
    Columns<ETEWARD_TYPE, 1, 3> TEWARD_TYPE{};
    Columns<CharId, 1, 3> RewardID{};
    Columns<int, 1, 3> Counts{}, CardLevel{};
    FIELDS(ActivityType, RankFrom, RankTo, TEWARD_TYPE, RewardID, Counts, CardLevel)
};

inline Rewards rewardsOf(const RankReward& band) {
    // The order must follow the numbers of ETEWARD_TYPE, which count from 1 here: type 3 picks
    // kinds[2], equipment.
    constexpr RewardKind kinds[]{RewardKind::card, RewardKind::item, RewardKind::equip, RewardKind::gold,
                                 RewardKind::diamond};
    Rewards rewards;
    for (int i = 1; i <= 3; ++i) {
        const int kind = int(band.TEWARD_TYPE[i]);
        // A column with 0 or an unknown number is passed over, so the list may have fewer than
        // three entries, or none.
        if (kind < 1 || kind > int(std::size(kinds))) continue;
        // Cards and equipment come as one piece, whatever Counts says.
        const bool isOne = kind == int(ETEWARD_TYPE::TEWARD_TYPE_CARD) || kind == int(ETEWARD_TYPE::TEWARD_TYPE_EQUIP);
        rewards.push_back({.kind = kinds[kind - 1],
                           .id = band.RewardID[i],
                           .num = isOne ? 1 : band.Counts[i],
                           .lv = band.CardLevel[i]});
    }
    return rewards;
}
