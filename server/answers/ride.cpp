#include "model/levels.h"
#include "model/messages/battle.h"
#include "server/dealings.h"
#include "server/people.h"
#include "tables/Adventures.h"
#include "tables/VipExp.h"

// The lonely ride, with a meeting at each step.

namespace {

struct Ride {
    int left = 30;
    FIELDS(left)
};

} // namespace

ANSWER(RidingAlone) {
    Ride& ride = account.today<Ride>();
    if (!request.bIsFirst) {
        spend(ride.left, 1, noMoves);
        const ActingFor theirs(account);
        const AdventuresRow& met = anyRow(tb::Adventures);
        const VipExpRow& vip = tb::VipExp[gameUtil::getVipRank() + 1];
        const std::int64_t factor = met.RewardType == ERewardType::RWT_GOLD ? vip.GoldFolds
                                    : met.RewardType == ERewardType::RWT_CAMP_EXP
                                        ? vip.CampExpFolds * gameUtil::getPlayerLv()
                                        : 1;
        pay(account, rewardsOf(kindOf(met.RewardType), met.ItemID, met.Amount * factor));
        answer.uiAdventureId = met.ID;
        answer.uiAddMoney = 100;
        answer.uiAddCampExp = 50;
        player().m_uiGold += 100;
        player().m_uiCampExp += 50;
    }
    answer.uiMoveTimes = ride.left;
    answer.uiLeftSecs = 600;
}
