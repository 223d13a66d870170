#include "model/messages/harem.h"
#include "server/answers/mall.h"

// Votes for the beauties.

ANSWER(GetSupportInfo) {
    for (const MallRow* girl : tb::MallOfState.all(EGoodsState(23))) {
        answer.mallPayInfos.push_back({girl->ID, purchasesLeft(account, *girl)});
        answer.kSupportRank.push_back({girl->ID, 5000 - 400 * std::int64_t(answer.kSupportRank.size())});
    }
    answer.DKBeginTime = "3月1日";
    answer.DKEndTime = "3月7日";
}
