/*
 * Checks that a nation's draw pool is closed with no stage on record and open once the stage
 * paired with it has one win.
 */
#include "model/draws.h"
#include "tests/model/Player.h"

TEST_F(PlayerTest, ANationsDrawOpensWithTheEndOfItsChapter) {
    for (const auto& [pool, lastStage] :
         {std::pair("RK06"_id, "N076"_id), {"RK12"_id, "N196"_id}, {"RK13"_id, "N550"_id}}) {
        role().m_kStageInfo.clear();
        EXPECT_FALSE(nationDrawIsOpen(pool)) << pool.text();
        role().m_kStageInfo = {{.uiStageID = lastStage, .uiWinTotal = 1}};
        EXPECT_TRUE(nationDrawIsOpen(pool)) << pool.text();
    }
}
