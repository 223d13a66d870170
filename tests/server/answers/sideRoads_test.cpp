/*
 * Visits the side activities one after another with the same player and checks that some leave
 * data behind. The chests of the tower come last, and after each one the client's record must
 * still match the account.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, SideRoadsPayWhatIsMetOnThem) {
    ask(BlessPk{});
    EXPECT_TRUE(player().m_uiBlessID);
    ask(GuoJiaGuanQia{});
    EXPECT_FALSE(GuoJiaGuanQiaData->StageInfos.empty());
    ask(GuoJiaGuanQiaBless{});
    ask(AssistanceFriend{});
    EXPECT_FALSE(AssistanceFriendData->helpT.empty());
    ask(RidingAlone{true});
    for (int i = 0; i < 20; ++i) ask(RidingAlone{false});
    ask(MiGongHuoDong{});
    for (int i = 0; i < 10; ++i) ask(MiGongShaiZi{});
    ask(MiGongShaiZi{1, 6});
    EXPECT_EQ(MiGongShaiZiData->uiRollNum, 6);
    // The floor only counts ten rounds; the request does not carry it.
    for (int floor = 5; floor <= 50; floor += 5) {
        ASSERT_TRUE(lr.req(TowerAccount{}));
        frames(0.1);
        EXPECT_EQ(differences(*account), "") << TowerAccountRetData->uiFanPaiDropId.text();
    }
}
