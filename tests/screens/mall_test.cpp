/*
 * Buys goods in the mall as a player would and compares the labels with the player's diamonds,
 * items and remaining purchases. The fixture opens the mall, buy() brings up the dialog for a row,
 * and the test itself confirms or changes the choice. Most expectations are differences from
 * values read at the start, so they hold whatever the veteran owns.
 */
#include "engine/ui/Scroll.h"
#include "model/inventory.h"
#include "model/mall.h"
#include "model/messages/shops.h"
#include "server/calendar.h"
#include "tests/support/VeteranTest.h"

namespace {

// An id of goods, by which purchases are counted. What arrives in the inventory has an item id of
// its own, I028.
constexpr CharId hammer = "A008"_id;

class MallTest : public VeteranTest {
protected:
    MallTest() {
        player().m_uiStamina = 10;
        tap("btn_draws");
        frames(1);
        tap("daoju");
        frames(0.3);
    }
    // Finds the goods by the name shown and scrolls there, so that a tap can reach the row. A
    // missing name throws, which fails the test with that name in the message.
    Widget& row(const std::string& goods) {
        ListView& list = director.running()->get<ListView>("lvw_items");
        for (int i = 0; i < list.count(); ++i)
            if (list.row(i).get<Text>("lbl_name").text() == goods) {
                list.scrollToRow(i, 0);
                frames(0.1);
                return list.row(i);
            }
        throw std::runtime_error("the mall doesn't list " + goods);
    }
    // Pays nothing yet: hammers still need btn_confirm in popBuyLayout, and stamina needs
    // btn_queding.
    void buy(const std::string& goods) {
        tap(row(goods), "btn_buy");
        frames(0.5);
    }
    static Node& dialog() { return director.running()->get("popBuyLayout"); }
    static std::string textOf(const Node& within, std::string_view name) { return within.get<Text>(name).text(); }
};

} // namespace

TEST_F(MallTest, SeveralAreBoughtAtOnceAsManyAsTheDayAllows) {
    const int left = purchasesLeft(hammer);
    const std::int64_t hammers = getItemNum("I028"_id), diamonds = player().m_uiMoney;
    buy("黄金锤");
    // The count starts at 1. Ten more and ten less lead back to 1, also if the day's limit cuts
    // the first step short; two single steps then make 3, at 50 each 150.
    tap(dialog(), "btn_more10");
    tap(dialog(), "btn_less10");
    tap(dialog(), "btn_more");
    tap(dialog(), "btn_more");
    EXPECT_EQ(textOf(dialog(), "lbl_cost"), "150");
    tap(dialog(), "btn_confirm");
    frames(0.5);
    EXPECT_EQ(getItemNum("I028"_id), hammers + 3);
    EXPECT_EQ(player().m_uiMoney, diamonds - 150);
    EXPECT_FALSE(director.running()->findNode("popBuyLayout"));
    EXPECT_EQ(purchasesLeft(hammer), left - 3);
    tap(director.running()->get("GetItemReward"), "btn_close");
    frames(0.5);
    EXPECT_EQ(textOf(row("黄金锤"), "lbl_left"), "今日剩余 " + std::to_string(left - 3));
}

TEST_F(MallTest, ARefusalLeavesTheChoiceAndAnotherPurchaseClosesNothing) {
    buy("黄金锤");
    server.answer<MallBuy>([](const MallBuy&, MallBuy::Answer& answer) { answer.result = 31; });
    tap(dialog(), "btn_more");
    tap(dialog(), "btn_confirm");
    frames(0.5);
    // A purchase of other goods must not be taken for the success of the one refused, so the
    // dialog stays with its count of 2.
    server.push<MallBuy>({.uiGoodsId = "A007"_id, .uiItemId = "I036"_id, .uiItemNum = 1});
    frames(0.5);
    ASSERT_TRUE(director.running()->findNode("popBuyLayout"));
    EXPECT_EQ(dialog().get<EditBox>("edit_count").text(), "2");
}

TEST_F(MallTest, StaminaGetsDearerWithThePurchasesOfTheDay) {
    const MallRow& stamina = tb::Mall[staminaGoods];
    const int left = purchasesLeft(staminaGoods), first = nextPrice(stamina);
    const std::int64_t diamonds = player().m_uiMoney;
    int paid = 0;
    for (int i = 0; i < 3; ++i) {
        // Added up before buying, because the purchase itself can raise the next price.
        paid += nextPrice(stamina);
        buy("体力");
        tap("btn_queding");
        frames(0.5);
        tap(director.running()->get("GetItemReward"), "btn_close");
        frames(0.5);
    }
    EXPECT_EQ(player().m_uiMoney, diamonds - paid);
    EXPECT_EQ(purchasesLeft(staminaGoods), left - 3);
    EXPECT_GT(nextPrice(stamina), first);
    EXPECT_EQ(textOf(row("体力"), "lbl_price"), std::to_string(nextPrice(stamina)));
}

TEST_F(MallTest, EachDaySellsAsMuchAgain) {
    const int left = purchasesLeft(hammer);
    ASSERT_TRUE(lr.req(MallBuy{hammer, left}));
    frames(1);
    ASSERT_EQ(purchasesLeft(hammer), 0);
    // Lands ten minutes past midnight from any hour: at 20:00 it advances four hours and ten
    // minutes.
    clock.advance(aDay - secondOfDay() + 10 * aMinute);
    frames(3);
    EXPECT_EQ(purchasesLeft(hammer), left);
    EXPECT_EQ(textOf(row(tb::Mall[hammer].GoodsName), "lbl_left"), "今日剩余 " + std::to_string(left));
}

TEST_F(MallTest, ARechargeBringsTheCountsOfTheNewRank) {
    const int left = purchasesLeft("A003"_id);
    pages::push("recharge");
    frames(0.5);
    // No recharge is made; the experience is written both to the player on screen and to the
    // account's, so that the two agree on the new rank.
    player().m_uiVipEXP = player(*account).m_uiVipEXP = 1'000'000;
    tap("btn_back");
    frames(1);
    EXPECT_GT(purchasesLeft("A003"_id), left);
    EXPECT_EQ(textOf(row("体力"), "lbl_left"), "今日剩余 " + std::to_string(purchasesLeft("A003"_id)));
}
