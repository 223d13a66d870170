/*
 * Claims the first waiting VIP gift, checks that it pays and can't be claimed again, then turns
 * the levels backwards past the first.
 */
#include "engine/ui/Scroll.h"
#include "server/roles.h"
#include "tables/VipExp.h"
#include "tests/support/GameTest.h"

TEST_F(GameTest, EachReachedVipLevelGivesItsGiftOnce) {
    server.giveRole(*account, veteranRole("子龙")); // VIP 9
    logIn();
    frames(1);
    pages::show("vipLayout");
    frames(1);
    // Page 1 holds the level on display, both before and after turning.
    const auto level = [] {
        return director.running()->get<PageView>("pvw_levels").page(1).get<Text>("lbl_level").text();
    };
    ASSERT_EQ(level(), "VIP1 特权") << "the first gift that waits";
    // Cards, items and currencies are summed, so the test holds whatever mix the gift contains.
    const std::size_t cards = player().m_kCards.size(), items = player().m_kItems.size();
    const std::int64_t coins = player().m_uiGold + player().m_uiMoney;
    tap("btn_claim");
    frames(1);
    EXPECT_GT(player().m_kCards.size() + player().m_kItems.size() + player().m_uiGold + player().m_uiMoney,
              cards + items + coins);
    EXPECT_FALSE(director.running()->get<Widget>("btn_claim").isEnabled());
    tap("btn_left");
    frames(1);
    EXPECT_EQ(level(), "VIP" + std::to_string(tb::VipExp.count() - 1) + " 特权") << "the levels lie in a ring";
    EXPECT_FALSE(director.running()->get<Widget>("btn_claim").isVisible());
}
