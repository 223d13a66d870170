#include "engine/base/clock.h"
#include "model/messages/harem.h"
#include "server/answers/mall.h"
#include "server/dealings.h"

#include <algorithm>

// Votes for the beauties of the season: a purchase is a vote.

ANSWER(GetSupportInfo) {
    for (const MallRow* girl : tb::MallOfState.all(EGoodsState::GS_RENQINVSHEN1)) {
        const int left = purchasesLeft(account, *girl), own = girl->PurchaseLimit[vipRankOf(account)] - left;
        answer.mallPayInfos.push_back({girl->ID, left});
        answer.kSupportRank.push_back({girl->ID, 520 - 40 * std::int64_t(answer.kSupportRank.size()) + own});
    }
    std::ranges::stable_sort(answer.kSupportRank, std::ranges::greater{}, &GetSupportInfo::Votes::uiNum);
    const LocalDate today = wallTime::local(); // the vote lasts a day
    answer.DKBeginTime = std::to_string(today.month) + "月" + std::to_string(today.day) + "日0点";
    answer.DKEndTime = "24点";
}
