#include "model/inventory.h"
#include "model/messages/cards.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheBarracksTrainAndExchange) {
    const int campLv = player().kCampPro[1].uiLv;
    ask(CampUp{1});
    EXPECT_EQ(player().kCampPro[1].uiLv, campLv + 1);

    const std::int64_t gold = player().m_uiGold;
    const auto& mined = ask(DiamondExchange{1});
    EXPECT_EQ(player().m_uiGold, gold + *mined.uiExParam);
    ask(DiamondExchange{2});
    EXPECT_EQ(player().m_uiExGoldDayNum, 1);
    EXPECT_EQ(player().m_uiExCmapExpDayNum, 1);
    ask(ChangeProSkill{{"H001"_id, {}, {}, {}}});
}
