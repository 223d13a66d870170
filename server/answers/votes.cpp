#include "model/messages/harem.h"
#include "server/LocalServer.h"
#include "tables/Mall.h"

// Votes for the beauties.

ANSWER(GetSupportInfo) {
    constexpr int votesToday = 999;
    for (const MallRow* girl : tb::MallOfState.all(EGoodsState(23))) {
        answer.mallPayInfos.push_back({girl->ID, votesToday});
        answer.kSupportRank.push_back({girl->ID, 5000 - 400 * std::int64_t(answer.kSupportRank.size())});
    }
    answer.DKBeginTime = "3月1日";
    answer.DKEndTime = "3月7日";
}
