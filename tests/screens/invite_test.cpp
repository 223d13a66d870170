/*
 * Binds an invitation code, claims the reward for it and shares an invitation, and checks both the
 * pages and the records of player and server. The server knows the code TY102005 from the start.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/login.h"
#include "model/params/tasks.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"
#include "widgets/popIn.h"

TEST_F(GameTest, AnInvitationCodeIsBoundOnce) {
    enterAs(veteranRole("子龙"));
    pages::show("inviteFriend", {}, 100);
    frames(1);
    // Gives back the label that names the bound code; an empty text means that the code was
    // refused.
    const auto bindCode = [this](const std::string& code) {
        director.running()->get<EditBox>("edit_code").setText(code);
        tap("btn_Bind");
        frames(0.5);
        return director.running()->get<Text>("lbl_Binded").text();
    };
    // The refused codes come first, because a success disables the button for good.
    EXPECT_EQ(bindCode(director.running()->get<Text>("lbl_Code").text()), "") << "the player's own";
    EXPECT_EQ(bindCode("TY100099"), "") << "nobody's";
    EXPECT_EQ(bindCode("TY102005"), "您已绑定【TY102005】");
    EXPECT_FALSE(director.running()->get<Widget>("btn_Bind").isEnabled());
}

TEST_F(GameTest, InvitationsPayWhoeverHasFollowedOne) {
    enterAs(veteranRole("子龙"));
    pages::push("rewardLayout", TaskList{5});
    frames(0.5);
    const auto dot = [] { return director.running()->get<Widget>("img_invited").isVisible(); };
    const auto claim = [] {
        return director.running()->get<ListView>("lvw_tasks").row(0).get<Widget>("btn_claim").isVisible();
    };
    EXPECT_FALSE(claim());
    EXPECT_FALSE(dot());
    lr.req(BindingCode{"TY102005"});
    frames(0.5);
    // Leaving the tab and coming back makes the page show its tasks again, now with the code
    // bound.
    tap("btn_main");
    tap("btn_invited");
    frames(0.5);
    EXPECT_TRUE(claim());
    EXPECT_TRUE(dot());
    const std::int64_t diamonds = player().m_uiMoney;
    tap("btn_all");
    frames(0.5);
    EXPECT_GT(player().m_uiMoney, diamonds);
    // What the page paid out must match the server's own record.
    EXPECT_EQ(player().m_uiMoney, ::player(*account).m_uiMoney);
}

TEST_F(GameTest, WhoeverGoesToTheTasksOfInvitationsComesBack) {
    enterAs(veteranRole("子龙"));
    popUp("inviteFriend");
    frames(1);
    tap("btn_GetReward_Buttom");
    frames(1);
    ASSERT_TRUE(director.running()->findNode("rewardLayout"));
    tap("btn_back");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("rewardLayout"));
}

// The hint beside the button promises it.
TEST_F(GameTest, TheFirstSharesOfADayAreRewarded) {
    enterAs(veteranRole("子龙"));
    pages::show("shareInvite", std::string("TY101001"), 100);
    const auto promised = [] { return director.running()->get<Text>("lbl_jiangli").text(); };
    const auto letters = [] { return player().m_uiNewMailNum; };
    const int before = letters();
    EXPECT_EQ(promised(), "50");
    // The eleventh share is one too many: min(11, 10) keeps the letters at ten. The hint beside
    // the button goes with the tenth.
    for (int share = 1; share <= 11; ++share) {
        tap("Button_1");
        frames(0.5);
        EXPECT_EQ(letters(), before + std::min(share, 10));
        EXPECT_EQ(promised(), "5000");
        EXPECT_EQ(director.running()->get<Widget>("Panel_24").isVisible(), share < 10);
    }
}
