/*
 * Buys one item and one portion of stamina, and checks that the amounts arrive and that the
 * stamina purchase is noted under the day's activity V011.
 */
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheMallSellsItemsAndStamina) {
    const MallRow& stones = tb::Mall["A018"_id];
    const std::int64_t held = getItemNum(stones.TargetID);
    ask(MallBuy{stones.ID, 1});
    EXPECT_EQ(getItemNum(stones.TargetID), held + stones.Quantum);
    const int stamina = player().m_uiStamina;
    ask(MallBuy{"A003"_id, 1});
    EXPECT_EQ(player().m_uiStamina, stamina + 120);
    EXPECT_EQ(rowWith(player().m_kVitalities, &Vitality::uiVitalityId, "V011"_id)->uiDayNum, 1);
}
