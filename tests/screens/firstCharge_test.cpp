/*
 * Shows the first-recharge popup before and after a recharge and checks that claiming pays
 * something out, marks the gift as taken and closes the popup.
 */
#include "server/roles.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, TheFirstRechargesGiftIsClaimedOnce) {
    enterAs(veteranRole("子龙"));
    const auto recharged = [&](bool yes) {
        // The client's record and the server's change together: 0 lets the gift be claimed, 1
        // hides the button, 2 follows a claim.
        player().m_dwGetFR = account->role->player->m_dwGetFR = yes ? 0 : 1;
        pages::show("popFirstCharge", {}, 100);
        frames(1);
    };
    recharged(false);
    EXPECT_FALSE(director.running()->get<Widget>("btn_claim").isVisible());
    tap("btn_close");
    frames(1);
    recharged(true);
    const std::int64_t diamonds = player().m_uiMoney, gold = player().m_uiGold;
    tap("btn_claim");
    frames(1);
    EXPECT_EQ(player().m_dwGetFR, 2);
    EXPECT_GT(player().m_uiMoney + player().m_uiGold, diamonds + gold);
    EXPECT_FALSE(director.running()->findNode("popFirstCharge"));
}
