/*
 * Exchanges diamonds for gold and checks the daily limit, the rising prices, the amount by level
 * and that an exchange is paid once. The number of exchanges made today decides both the price of
 * the next one and how many are left, so open sets it for the client and the server before it
 * shows the page.
 */
#include "engine/scene/NativeEvents.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/mall.h"
#include "model/messages/activities.h"
#include "tables/Account.h"
#include "tables/VipExp.h"
#include "tests/support/VeteranTest.h"

class ExchangeTest : public VeteranTest {
protected:
    // The row is one past the rank: rank 0 reads row 1.
    int limit() { return tb::VipExp[getVipRank() + 1].ChargedMineCount; }
    void open(int today) {
        player().m_uiExGoldDayNum = account->role->player->m_uiExGoldDayNum = today;
        pages::show("diamondToGold", {}, 100);
        frames(1);
    }
    bool shows(std::string_view name) { return director.running()->get<Widget>(name).isShown(); }
};

TEST_F(ExchangeTest, FiveInARowNeedFiveLeft) {
    // Four are left, one too few for a run; the next test begins with limit() - 5, where a run
    // just fits.
    open(limit() - 4);
    EXPECT_FALSE(shows("btn_five"));
}

TEST_F(ExchangeTest, ARunPaysEachPriceAndEndsByItself) {
    open(limit() - 5);
    const std::int64_t diamonds = player().m_uiMoney;
    int sum = 0;
    // After limit() - 5 exchanges the run makes numbers limit() - 4 to limit(), and each number
    // has its own price.
    for (int i = limit() - 4; i <= limit(); ++i)
        sum += getDiamondWithTimes(i, EChangeToType::CHANGERTO_GOLD)->ConsumeDiamond;
    tap("btn_five");
    frames(0.7);
    server.delay("vitalityList", 1);
    ASSERT_TRUE(lr.req(vitalityList{})); // another request holds up one of the five
    frames(5);
    EXPECT_EQ(player().m_uiExGoldDayNum, limit());
    EXPECT_EQ(player().m_uiMoney, diamonds - sum);
    EXPECT_TRUE(director.running()->get<Widget>("btn_once").isEnabled());
    tap("btn_once");
    EXPECT_EQ(player().m_uiExGoldDayNum, limit()) << "the day's limit";
}

TEST_F(ExchangeTest, EachLevelBringsAsMuchMoreGold) {
    const ExchangeXRow& first =
        *getDiamondWithTimes(1, EChangeToType::CHANGERTO_GOLD); // 20000, and a hundredth a level
    for (const int level : {1, 13, 36, 50}) {
        // One point below the row's total keeps the player at that level. Level 13, for example,
        // must give 20000 + 2600 = 22600.
        player().m_uiEXP = tb::Account[level].TotleExp - 1;
        EXPECT_EQ(amountOf(first), 20'000 + 200 * level);
    }
}

TEST_F(ExchangeTest, ThePriceItselfIsEnough) {
    const int price = getDiamondWithTimes(1, EChangeToType::CHANGERTO_GOLD)->ConsumeDiamond;
    player().m_uiMoney = account->role->player->m_uiMoney = price;
    open(0);
    tap("btn_once");
    frames(1);
    EXPECT_EQ(player().m_uiMoney, 0);
    tap("btn_once");
    frames(1);
    EXPECT_TRUE(director.running()->findNode("popNotEnoughLayout"));
    EXPECT_FALSE(director.running()->findNode("diamondToGold"));
}

TEST_F(ExchangeTest, AnAnswerThatTheSleepingDeviceMissedComesAgain) {
    open(0);
    const std::int64_t diamonds = player().m_uiMoney;
    server.delay("DiamondExchange", 1);
    tap("btn_once");
    frames(0.5);
    // Taken back while the first answer is still out, so that whatever is asked after the return
    // isn't held up as well.
    server.delay("DiamondExchange", 0);
    nativeEvents.raise("lr_come_to_foreground");
    frames(5);
    EXPECT_EQ(player().m_uiExGoldDayNum, 1);
    EXPECT_EQ(account->role->player->m_uiExGoldDayNum, 1);
    const int price = getDiamondWithTimes(1, EChangeToType::CHANGERTO_GOLD)->ConsumeDiamond;
    EXPECT_EQ(player().m_uiMoney, diamonds - price);
    EXPECT_EQ(account->role->player->m_uiMoney, diamonds - price) << "paid once";
}
