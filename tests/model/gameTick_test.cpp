/*
 * Moves the clock of a running game and checks what passing time changes: stamina, countdowns and
 * the server's time of day with its daily and weekly resets. The fixture starts the game on top of
 * the player's state, and TearDown resets it before that state goes.
 */
#include "core/game.h"
#include "core/session.h"
#include "model/countdowns.h"
#include "model/newDay.h"
#include "tests/model/Player.h"

class GameTickTest : public PlayerTest {
protected:
    GameTickTest() {
        game.startup();
        clock.advance(0.5); // the middle of a second, to be sure which one it is
        pass(1);
    }
    void TearDown() override {
        game.reset();
        PlayerTest::TearDown();
    }

    void pass(int seconds) { // in one step, as after a stay in the background
        clock.advance(seconds - 0.2);
        frames(0.2);
    }
    void passStamina(int from, int seconds, int to) {
        role().m_uiStamina = from;
        pass(seconds);
        EXPECT_EQ(role().m_uiStamina, to) << from << " after " << seconds << " s";
    }
};

TEST_F(GameTickTest, StaminaComesBackEveryFiveMinutesUpToItsLimit) {
    // The 299 s carry over: one more second completes 300 and brings the point. At 120 it stops,
    // and a value already above that is left alone.
    passStamina(10, 299, 10);
    passStamina(10, 1, 11);
    passStamina(10, 600, 12);
    passStamina(119, 600, 120);
    passStamina(150, 600, 150);
}

TEST_F(GameTickTest, CountdownsStopAtNothing) {
    countdowns.shenbingTime = 2;
    roleDate->iBossRemainTime = 700;
    pass(600);
    EXPECT_EQ(countdowns.shenbingTime, 0);
    EXPECT_EQ(roleDate->iBossRemainTime, 100);
    EXPECT_FALSE(countdowns.putongDianjiangTime) << "what isn't known stays unknown";
}

TEST_F(GameTickTest, TheServersDayEndsWithANewOne) {
    AccountLoginData = AccountLogin::Answer{.serverTime = 86397};
    roleDate->uiFriendPointDailyValue = 40;
    role().m_kVitalities = {{"Q101"_id, 3}};
    pass(2);
    EXPECT_EQ(AccountLoginData->serverTime, 86399);
    EXPECT_EQ(roleDate->uiFriendPointDailyValue, 40);
    // Counting on from 86399 would give 2, but the clock is held at 0.
    pass(3);
    EXPECT_EQ(AccountLoginData->serverTime, 0) << "a short step ends at midnight";
    EXPECT_EQ(roleDate->uiFriendPointDailyValue, 0);
    EXPECT_TRUE(role().m_kVitalities.empty());
    pass(86400 + 3600);
    EXPECT_EQ(AccountLoginData->serverTime, 3600) << "but a device may sleep";
    role().m_uiScore = 300;
    // Seven days contain a Monday whichever day the test starts on.
    pass(7 * 86400);
    EXPECT_EQ(role().m_uiScore, 0) << "over a Monday, too";
}

TEST_F(GameTickTest, TheServersWordBeginsADayOnce) {
    AccountLoginData = AccountLogin::Answer{.serverTime = 86390}; // a little late
    pass(1);
    beginDay();
    roleDate->uiCheckInIsGet = 0; // the player signs in at once
    // The count passes midnight 9 s into this step. The day was already begun by beginDay, so the
    // sign-in must not be reset to 1 again; the midnight after that does it.
    pass(30);
    EXPECT_EQ(roleDate->uiCheckInIsGet, 0);
    pass(86400);
    EXPECT_EQ(roleDate->uiCheckInIsGet, 1);
}
