/*
 * Turns the purchases left per contestant into one daily number of votes shared by all of them.
 */
#include "screens/support/votes.h"

#include "model/levels.h"
#include "model/messages/harem.h"
#include "tables/Mall.h"

#include <algorithm>

int votes::perDay() {
    return tb::Mall["D001"_id].PurchaseLimit[getVipRank()]; // as each lantern's own
}

int votes::leftToday() {
    const int allowed = perDay();
    int left = allowed;
    // With 5 allowed and 3 and 4 left for two contestants, 5 - 2 - 1 = 2 votes remain.
    if (GetSupportInfoData)
        for (const PurchasesLeft& one : GetSupportInfoData->mallPayInfos) left -= allowed - one.LeftPayDayNum;
    return std::max(left, 0);
}
