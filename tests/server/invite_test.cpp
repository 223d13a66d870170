/*
 * Tries the player's own invitation code, which must bind nothing, and then another's, which is
 * bound for good.
 */
#include "server/roles.h"
#include "tests/server/GameTest.h"

TEST_F(GameTest, AnInvitationCodeIsBoundOnce) {
    enterAs(veteranRole("子龙"));
    pages::show("inviteFriend", {}, 100);
    frames(1);
    const auto bindCode = [this](const std::string& code) {
        director.running()->get<EditBox>("edit_code").setText(code);
        tap("btn_Bind");
        frames(0.5);
        return director.running()->get<Text>("lbl_Binded").text();
    };
    // This comes first, because the button is disabled once a code is bound.
    EXPECT_EQ(bindCode(director.running()->get<Text>("lbl_Code").text()), "") << "the player's own";
    EXPECT_EQ(bindCode("TY100099"), "您已绑定【TY100099】");
    EXPECT_FALSE(director.running()->get<Widget>("btn_Bind").isEnabled());
}
