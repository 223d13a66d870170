#include "model/wheel.h"

#include "core/lr.h"
#include "model/answers/totals.h"
#include "model/inventory.h"
#include "tables/sundry.h"

// The lucky wheel pays at once; its page lets the player wait for it.

using namespace answers;

HANDLER(BigWheelGet) {
    constexpr CharId luckyStone = "A039"_id;
    // The total holds what was won from the pool already, but no other diamonds.
    if (answer.uiPersonMoney) player().m_uiMoney = *answer.uiPersonMoney - poolWins(answer);
    applyRewards(wonAt(answer));
    const auto request = lr.sent<BigWheelGet>();
    if (!request || request->uiType != BigWheelGet::forStone) return;
    deleteItem(tb::sundry[luckyStone].ItemID, request->uiCount);
    if (BigWheelEnterData) take(BigWheelEnterData->uiLuckyStoneCount, request->uiCount);
}

HANDLER(TotalRewardPoolGet) {
    const auto request = lr.sent<TotalRewardPoolGet>();
    if (!request || !TotalRewardPoolData) return;
    auto* tier = rowWith(TotalRewardPoolData->akRewardInfo, &TotalRewardPool::Tier::m_uiSerial, request->uiSerial);
    if (!tier) return;
    tier->uiRewardGetFlag = 1;
    total(tier->uiRewardAmount, answer.uiRewardAmount);
    const Rewards won = rewardsOf(*tier);
    applyRewards(won);
    showRewards(won);
}
