/*
 * Plays through the friends page as a veteran: sending stamina, adding recommended players, giving
 * flowers and writing a letter. The fixture opens the page and waits for its rows before a test
 * taps them. Where points or diamonds change hands, the client's record is compared with the
 * server's, so a change booked on one side only is noticed.
 */
#include "core/hardCoded.h"
#include "engine/store/Store.h"
#include "engine/ui/Scroll.h"
#include "model/levels.h"
#include "model/messages/social.h"
#include "screens/main/uiNavi.h"
#include "server/people.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

class FriendsTest : public GameTest {
protected:
    FriendsTest() {
        enterAs(veteranRole("子龙"));
        uiNavi.push("friendLayout");
        frames(1); // until the rows stand
    }
    ListView& list(std::string_view name = "lvw_friends") { return director.running()->get<ListView>(name); }
    Widget& part(std::string_view name) { return director.running()->get<Widget>(name); }
    PlayerRecord& known() { return ::player(*account); } // what the server holds
};

TEST_F(FriendsTest, StaminaGoesToEachFriendOnceADay) {
    ASSERT_GE(list().count(), 2);
    const int points = player().m_uiFriend;
    // The second row is used so that the first can show that no other friend's button is switched
    // off.
    tap(list().row(1), "btn_act");
    frames(0.5);
    EXPECT_EQ(player().m_uiFriend, points + 50);
    EXPECT_EQ(player().m_uiFriend, known().m_uiFriend);
    EXPECT_TRUE(list().row(0).get<Widget>("btn_act").isEnabled());
    EXPECT_FALSE(list().row(1).get<Widget>("btn_act").isEnabled());
    // The fallback is true, so false proves that the flag was really written.
    EXPECT_FALSE(store.flag(playerKey("firstSendStamina"), true)) << "the hand has done its work";

    uiNavi.push("mailLayout");
    frames(0.3);
    uiNavi.popLayout();
    frames(0.3);
    EXPECT_FALSE(list().row(1).get<Widget>("btn_act").isEnabled()) << "the server knows too";
}

TEST_F(FriendsTest, AllRecommendedAreAddedOrNoneWhenThereIsNoRoom) {
    // Fills the list to one below the limit. Several recommended players then don't fit together,
    // but a single one does.
    QueryFriendData->friendList.assign(std::size_t(getFriendCountLimit() - 1), people().back());
    tap("btn_add");
    frames(0.5);
    const int recommended = list("lvw_players").count();
    ASSERT_GT(recommended, 1);
    tap("btn_all");
    frames(0.1);
    EXPECT_FALSE(heard("FollowFriend"));
    EXPECT_TRUE(says(hardCoded("HARDMSG_0009")));
    tap(list("lvw_players").row(0), "btn_act");
    frames(0.5);
    EXPECT_TRUE(heard("FollowFriend")) << "there is room for one";
    EXPECT_EQ(list("lvw_players").count(), recommended - 1);
}

TEST_F(FriendsTest, FlowersCostWhatTheirButtonsSay) {
    known().kCampPro.front().uiLv = player().kCampPro.front().uiLv = 50;
    tap(list().row(0), "btn_info");
    frames(0.5);
    const std::int64_t diamonds = player().m_uiMoney;
    const std::string says = director.running()->get<Button>("btn_flower5").title().text(); // "送5朵 100钻石"
    tap("btn_flower5");
    frames(0.5);
    // The price on the button is compared with what was really paid: 100 diamonds spent must match
    // a title ending in 100钻石.
    EXPECT_EQ(says, "送5朵 " + std::to_string(diamonds - player().m_uiMoney) + "钻石");
    EXPECT_EQ(player().m_uiMoney, known().m_uiMoney);
}

TEST_F(FriendsTest, ALetterThatCannotGoOutStays) {
    tap(list().row(0), "btn_info");
    frames(0.5);
    tap("btn_letter");
    frames(0.5);
    server.drop("GetMail", 1);
    // This request stays without an answer and holds up the letter that follows. The reply page
    // must then stay open, so the written text is not lost.
    lr.req(GetMail{}, {.isVisible = false});
    director.running()->get<EditBox>("edit_text").setText("改日擂台上见");
    tap("btn_send");
    EXPECT_TRUE(director.running()->findNode("replyLayout"));
    EXPECT_FALSE(heard("Message"));
}
