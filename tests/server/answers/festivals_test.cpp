/*
 * Checks that a pushed festival type reaches the client's role data, and that battle stages of a
 * festival are refused outside it. The second test moves from one festival to the next, so both
 * stages are tried in and out of season.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/festivals.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, ThePushNamesTheOpenFestival) {
    server.push<FestivalAcitvity>({.uiOpenActivityType = int(DF::ACTIVITYTPYE::A_YUANXIAO)});
    frames(0.1);
    EXPECT_EQ(roleDate->uiOpenActivityType, int(DF::ACTIVITYTPYE::A_YUANXIAO));
}

TEST_F(AnswersTest, TheStagesOfAFestivalEndWithIt) {
    constexpr int over = 8437;
    sleepUntil(DF::ACTIVITYTPYE::A_YUANXIAO);
    ask(BattleStart{"YX01"_id, 1, player().m_uiBattleForm});
    EXPECT_EQ(refusal(BattleStart{"NN01"_id, 1, player().m_uiBattleForm}), over);
    sleepUntil(DF::ACTIVITYTPYE::A_CHUNJIE);
    ask(BattleStart{"NN01"_id, 1, player().m_uiBattleForm});
    EXPECT_EQ(refusal(BattleStart{"YX01"_id, 1, player().m_uiBattleForm}), over);
}
