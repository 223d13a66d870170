#include "screens/signIn/loginDays.h"

#include "core/lr.h"
#include "core/util.h"
#include "model/messages/activities.h"
#include "tables/Details.h"

namespace loginDays {

constexpr CharId activity = "L001"_id;

int count() { return int(tb::Details.count()); }

int claimed() { return player().m_kLandRewards.empty() ? 0 : player().m_kLandRewards.front().uiDayNum; }
bool isReady() { return !player().m_kLandRewards.empty() && player().m_kLandRewards.front().bCanGet; }

Rewards of(int day) {
    const DetailsRow* row = tb::DetailsOf.find(activity, day);
    if (!row) return {};
    Rewards rewards;
    for (const auto style : {ERewardGoodsStyle::RIS_CARD, ERewardGoodsStyle::RGS_ITEM, ERewardGoodsStyle::RGS_WEAPON})
        for (int i = 1; i <= 4; ++i)
            if (row->RewardGoodsID[i] && row->RewardGoodsStyle[i] == style)
                for (const Reward& reward : rewardsOf(kindOf(style), row->RewardGoodsID[i], row->RewardGoodsNum[i]))
                    rewards.push_back(reward);
    for (const auto& [kind, amount] : {std::pair{RewardKind::diamond, row->Diamonds},
                                       {RewardKind::gold, row->Golds},
                                       {RewardKind::leaderExp, row->Exp}})
        if (amount != 0) rewards.push_back({.kind = kind, .num = amount});
    return rewards;
}

bool claim() { return lr.req(LoginReward{activity, claimed() + 1}); }

} // namespace loginDays
