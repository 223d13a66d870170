/*
 * Checks the monthly sign-in page: the preview of a reward, paying for missed days, and what may
 * be sent before the month's data is there. The fixture enters with a prepared role and opens the
 * page by its button. The last two tests use GameTest directly because they need another role or a
 * fault in place before the page opens.
 */
#include "core/events/player.h"
#include "core/pages.h"
#include "engine/ui/Scroll.h"
#include "model/messages/activities.h"
#include "server/roles.h"
#include "server/samePlayer.h"
#include "tests/support/GameTest.h"

class SignInTest : public GameTest {
protected:
    SignInTest() {
        enterAs(regularRole("子龙")); // of VIP rank 9
        tap("btn_signIn");
        frames(0.5);
    }
    std::string text(std::string_view name) const { return director.running()->get<Text>(name).text(); }
    Node* reveal() const { return director.running()->findNode("GetItemReward"); }
};

TEST_F(SignInTest, MoneyShowsItsAmountWhileTheFingerRestsOnIt) {
    const Node& gold = *director.running()->get<ListView>("lvw_days").row(0).children().at(1);
    for (const double seconds : {0.05, 1.0}) { // also while the preview is still growing
        director.touchBegan(gold.get<Widget>("pl_icon").worldBox().centre());
        frames(seconds);
        ASSERT_TRUE(reveal());
        EXPECT_EQ(reveal()->get<Text>("lbl_title").text(), "签到可获得");
        director.touchEnded(gold.get<Widget>("pl_icon").worldBox().centre());
        frames(0.5);
        EXPECT_FALSE(reveal());
    }
    // Holding a reward only shows it; letting go must not sign the day.
    EXPECT_FALSE(heard("QianDaoGet"));
}

TEST_F(SignInTest, AMissedDayIsPaidForAndLeavesTodayOpen) {
    // No earlier day has been signed, so all days before today count as missed.
    const int missed = QianDaoEnterData->uiToday - 1;
    ASSERT_GT(missed, 0);
    const auto signMissedDay = [this](int diamonds) {
        // Both sides get the same sum, so that a difference found afterwards comes from signing.
        player(*account).m_uiMoney = player().m_uiMoney = diamonds;
        tap("btn_missed");
        frames(0.5);
        if (reveal()) reveal()->removeFromParent();
        EXPECT_EQ(differences(*account), "");
    };
    // One diamond short of the price of 200, which the second try pays exactly.
    signMissedDay(199);
    EXPECT_EQ(text("lbl_missed"), "漏签 " + std::to_string(missed) + " 天") << "a refusal leaves the day open";
    signMissedDay(200);
    EXPECT_EQ(player().m_uiMoney, 0);
    EXPECT_EQ(text("lbl_missed"), "漏签 " + std::to_string(missed - 1) + " 天");
    EXPECT_EQ(roleDate->uiCheckInIsGet, 1) << "today still waits";
    EXPECT_TRUE(director.running()->get<Widget>("btn_sign").isBright());
}

TEST_F(GameTest, WhoeverBeginsInTheMiddleOfAMonthHasMissedNoDay) {
    clock.setWall(clock.wallMilliseconds() + 9 * 86'400'000LL);
    enterAs(newRole("子龙", "R001"_id));
    const auto missed = [this] {
        pages::push("YueQianLayout");
        frames(0.5);
        return director.running()->get<Text>("lbl_missed").text();
    };
    EXPECT_EQ(missed(), "漏签 0 天");
    // The day of the start and the one after it are now missed; today isn't counted, which makes
    // 2.
    clock.advance(2 * 86'400);
    logIn();
    EXPECT_EQ(missed(), "漏签 2 天");
}

TEST_F(GameTest, NobodySignsBeforeTheMonthIsKnown) {
    enterAs(regularRole("子龙"));
    server.drop("QianDaoEnter", 1);
    pages::push("YueQianLayout");
    frames(0.5);
    const auto tryBoth = [this] {
        for (const char* way : {"btn_sign", "btn_missed"}) tap(way);
        frames(0.5);
    };
    tryBoth();
    EXPECT_FALSE(heard("QianDaoGet"));
    // Long enough for the lost question to be repeated and answered. The month is then known, and
    // the refusal on the new day must take that knowledge away again.
    frames(20);
    server.refuse("QianDaoEnter", 1);
    game.dispatch(NewDay{});
    frames(0.5);
    tryBoth();
    EXPECT_FALSE(heard("QianDaoGet")) << "a refusal leaves nothing of what was known";
}
