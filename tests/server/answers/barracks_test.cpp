/*
 * Trains a camp and exchanges diamonds, checking costs and gains against the table and the answer.
 */
#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tables/Barrack.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheBarracksTrainAndExchange) {
    // Kept because the row of the old level sets the price: rising from 5 to 6 costs what row 5
    // says.
    const int campLv = player().kCampPro[1].uiLv;
    const std::int64_t campExp = player().m_uiCampExp, before = player().m_uiGold;
    ask(CampUp{1});
    EXPECT_EQ(player().kCampPro[1].uiLv, campLv + 1);
    EXPECT_EQ(player().m_uiCampExp, campExp - tb::Barrack[campLv].NeedExp);
    EXPECT_EQ(player().m_uiGold, before - tb::Barrack[campLv].NeedGold);

    const std::int64_t gold = player().m_uiGold;
    const auto& mined = ask(DiamondExchange{1});
    EXPECT_EQ(player().m_uiGold, gold + *mined.uiExParam);
    ask(DiamondExchange{2});
    EXPECT_EQ(player().m_uiExGoldDayNum, 1);
    EXPECT_EQ(player().m_uiExCmapExpDayNum, 1);
    ask(ChangeProSkill{{"H001"_id, {}, {}, {}}});
}
