/*
 * Scales a meeting's table amount as its kind demands, then turns it into rewards: Amount 10 with
 * CampExpFolds 2 at level 30 makes 600 camp experience.
 */
#include "model/meetings.h"

#include "model/levels.h"
#include "tables/VipExp.h"

Rewards rewardsOf(const AdventuresRow& met) {
    const VipExpRow& vip = getVipPrivileges();
    std::int64_t amount = met.Amount;
    if (met.RewardType == ERewardType::RWT_GOLD) amount *= vip.GoldFolds;
    if (met.RewardType == ERewardType::RWT_CAMP_EXP) amount *= std::int64_t(vip.CampExpFolds) * getPlayerLv();
    if (met.RewardType == ERewardType::RWT_CARD) amount = 1;
    return rewardsOf(kindOf(met.RewardType), met.ItemID, amount);
}
