/*
 * Exchanges lanterns for the goods the player can afford, then answers eight riddles, right and
 * wrong in turn. A riddle takes one answer, so each round ends with a refresh that makes way for
 * the next.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tables/LanternRiddle.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, LanternsAreExchangedAndRiddlesSolved) {
    sleepUntil(DF::ACTIVITYTPYE::A_YUANXIAO);
    for (const ExchangeInfo& goods : ask(YuanXiaoDuiHuanEnter{}).ExchangeInfos)
        if (getItemNum("I201"_id) >= tb::Mall[goods.uiExchangeID].NeededItemCounts)
            ask(YuanXiaoDuiHuan{1, goods.uiExchangeID});
    constexpr int taken = 8433;
    for (int riddle = 0; riddle < 8; ++riddle) {
        const YuanXiaoGussEnter::Answer asked = ask(YuanXiaoGussEnter{});
        const int right = tb::LanternRiddle[asked.uiRiddleID].CorrectIndex;
        const bool knowsIt = riddle % 2 == 0;
        // The answers are numbered 1 and 2, so 3 - right is the wrong one: 1 gives 2, and 2 gives
        // 1.
        const YuanXiaoGuss guess{asked.uiActivityID, knowsIt ? right : 3 - right};
        EXPECT_EQ(ask(guess).uiRewardID == asked.uiPreviewRewardID, knowsIt) << "the page shows what it would bring";
        EXPECT_EQ(refusal(guess), taken);
        ask(YuanXiaoGussRefresh{asked.uiActivityID});
    }
}
