/*
 * Tests the wheel: what a turn pays, where the needle stops, what stones are good for and what
 * happens on a refusal or at the round's end. openWheel logs in with a given number of stones and
 * shows the page. A test may then script the server's answer to BigWheelGet, and has to do so
 * before it taps a button, because the answer is made when the request arrives.
 */
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "model/messages/shops.h"
#include "model/params/activities.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

class WheelTest : public GameTest {
protected:
    static constexpr CharId stone = "I228"_id;
    void openWheel(int stones) {
        RoleRecord role = veteranRole("子龙");
        // The veteran's own stones go first, so the number asked for is exact, zero included.
        std::erase_if(role.player->m_kItems, [](const ItemInfo& item) { return item.m_uiItemID == stone; });
        if (stones > 0) role.player->m_kItems.push_back({stone, stones});
        enterAs(std::move(role));
        pages::show("ActivityLayout", ActivityTab{EOpenningActivityType::ACTIVITY_TYPE_XINGYUNZHUANPAN});
        frames(1);
    }
    void hit(std::vector<int> slots) { // 50 diamonds in each
        // The slots are captured by value, because the handler runs after hit has returned. Slots
        // count from 1, and one named twice is counted twice.
        server.answer<BigWheelGet>([slots](const BigWheelGet&, BigWheelGet::Answer& answer) {
            answer.kTurnPlateInfo.resize(8, {.uiType = EBaoXiangType::BX_ZUANSHI, .uiCount = 50});
            for (const int slot : slots) ++answer.kTurnPlateInfo[std::size_t(slot - 1)].auiRewardFlag;
            answer.uiPersonMoney = 1000;
        });
    }
    Widget& part(std::string_view name) { return director.running()->get<Widget>(name); }
};

TEST_F(WheelTest, TheNeedleComesToRestAtTheFirstSlotHit) {
    openWheel(0);
    hit({3});
    tap("btn_one");
    frames(1);
    // The 1000 in the answer plus one win of 50.
    EXPECT_EQ(player().m_uiMoney, 1050) << "paid at once";
    EXPECT_FALSE(part("btn_ten").isEnabled());
    server.push<TotalRewardPoolSync>({.uiMoney = 7777}); // somebody else has turned meanwhile
    frames(2);
    EXPECT_EQ(dynamic_cast<Text&>(part("lbl_pool")).text(), "7777钻石");
    // Slots lie 45 degrees apart: slot 3 is at 2 * 45 = 90, after three full turns of 360, which
    // makes 1170.
    EXPECT_NEAR(part("img_needle").rotation(), 1170, 0.1);
    EXPECT_TRUE(part("btn_ten").isEnabled());
    director.running()->findNode("GetItemReward")->removeFromParent();
    hit({5, 5, 2});
    tap("btn_ten");
    frames(3);
    // The lowest slot hit counts, not the first in the list: slot 2 is at 45. From 90 that is
    // three more turns less 45, so 2205 in all.
    EXPECT_NEAR(part("img_needle").rotation(), 1170 + 1080 - 45, 0.1);
}

TEST_F(WheelTest, StonesPayUntilTheLastOneIsGone) {
    openWheel(1);
    EXPECT_TRUE(part("pl_stones").isVisible());
    tap("btn_one");
    frames(3);
    EXPECT_EQ(getItemNum(stone), 0);
    EXPECT_FALSE(part("pl_stones").isVisible());
    EXPECT_TRUE(part("pl_price").isVisible());
}

TEST_F(WheelTest, NobodyWinsMoreThanTenTimes) {
    openWheel(0);
    server.answer<BigWheelGet>([](const BigWheelGet&, BigWheelGet::Answer& answer) {
        // Wins are capped at ten: 10 * 50 on top of 1000 gives 1500, however large the flag in the
        // answer is.
        answer.kTurnPlateInfo = {{.uiType = EBaoXiangType::BX_ZUANSHI, .uiCount = 50, .auiRewardFlag = 2'000'000'000}};
        answer.uiPersonMoney = 1000;
    });
    tap("btn_ten");
    frames(1);
    EXPECT_EQ(player().m_uiMoney, 1500);
}

TEST_F(WheelTest, ARefusalLetsThePlayerTurnAgain) {
    openWheel(0);
    server.answer<BigWheelGet>([](const BigWheelGet&, BigWheelGet::Answer& answer) { answer.result = 18; });
    tap("btn_one");
    frames(0.5);
    EXPECT_TRUE(part("btn_one").isEnabled());
}

TEST_F(WheelTest, WhatManyTurnsPayIsNoLongerOfferedOnceTheirRoundHasEnded) {
    openWheel(0);
    tap("btn_pool");
    frames(0.5);
    ASSERT_TRUE(director.running()->findNode("bigWheelRewardLayout"));
    // Seven days in seconds carry the clock past the end of the round while the page is open.
    clock.advance(7 * 24 * 3600);
    frames(70); // the next heartbeat
    EXPECT_FALSE(director.running()->findNode("bigWheelRewardLayout"));
}
