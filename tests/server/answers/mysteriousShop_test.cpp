/*
 * Buys out the mysterious shop, opens a place in it, renews its goods twice and then sets the
 * clock back. Both sides start with plenty of gold and diamonds, so no purchase fails for want of
 * money.
 */
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheMysteriousShopSellsWhatItShows) {
    for (PlayerRecord* role : bothSides()) role->m_uiGold = role->m_uiMoney = 10'000'000;
    const auto& shop = ask(ShenMiShangDianEnter{"A001"_id, 0});
    // The loop walks a copy because a purchase sets TotalCount to 0 in the stored list, while the
    // price below still needs the old number.
    for (const ShopGoods& goods : std::vector(shop.GoodsInfos)) {
        const std::int64_t gold = player().m_uiGold, diamonds = player().m_uiMoney;
        ask(ShenMiShangDianBuy{goods.ID, goods.TotalCount});
        EXPECT_EQ(player().m_uiGold, gold - goods.Money1Cost * goods.TotalCount);
        EXPECT_EQ(player().m_uiMoney, diamonds - goods.Money2Cost * goods.TotalCount);
        EXPECT_EQ(rowWith(ShenMiShangDianEnterData->GoodsInfos, &ShopGoods::ID, goods.ID)->TotalCount, 0);
    }
    ask(ShenMiShangDianBuySuo{"A001"_id, 7});
    for (int renewal = 1; renewal <= 2; ++renewal) {
        const std::int64_t diamonds = player().m_uiMoney;
        ask(ShenMiShangDianEnter{"A001"_id, 1});
        // If A033 were 20, the first renewal would cost 20 and the second 40.
        EXPECT_EQ(player().m_uiMoney, diamonds - renewal * getSundryNum("A033"_id)) << "each is dearer";
    }
    EXPECT_EQ(ShenMiShangDianEnterData->GridInfos[7].OpenFlag, 1);
    constexpr int halfADay = 43'200;
    // With the wall clock 100 days back, the wait must still be half a day and not grow by those
    // days.
    clock.setWall(clock.wallMilliseconds() - 100 * 86'400'000LL);
    EXPECT_EQ(ask(ShenMiShangDianEnter{"A001"_id, 0}).RefreshTime, halfADay) << "the device's clock was ahead";
}
