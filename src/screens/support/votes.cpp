#include "screens/support/votes.h"

#include "model/levels.h"
#include "model/messages/harem.h"

#include <algorithm>

int votes::perDay() {
    constexpr int byRank[] = {10, 50, 100, 200, 500, 999};
    return byRank[std::clamp(getVipRank(), 0, int(std::size(byRank)) - 1)];
}

int votes::leftToday() {
    const int allowed = perDay();
    int left = allowed;
    if (GetSupportInfoData)
        for (const PurchasesLeft& one : GetSupportInfoData->mallPayInfos) left -= allowed - one.LeftPayDayNum;
    return std::max(left, 0);
}
