/*
 * Sends and receives lines of chat on the open chat page and checks its menu for a speaker. Typed
 * lines go to the server and come back as a push, so a test must let frames run before it reads
 * the list. Lines of other players are pushed directly.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/social.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

class ChatTest : public GameTest {
protected:
    // The role has to be in the game before the page opens, as the page shows that player's chat.
    ChatTest() {
        enterAs(veteranRole("子龙"));
        pages::show("chatLayout");
        frame();
    }
    ListView& lines() { return director.running()->get<ListView>("lvw_lines"); }
    // An empty list gives an empty text, since there is no last row to ask for then.
    std::string newest() {
        return lines().count() == 0 ? "" : lines().row(lines().count() - 1).get<Text>("lbl_text").text();
    }
    void say(const std::string& text) {
        director.running()->get<EditBox>("edit_text").setText(text);
        tap("btn_send");
        frames(0.5);
    }
};

TEST_F(ChatTest, ALineHasSixtyBytes) {
    // One byte over the limit: the line isn't shown, and the box keeps its 61 bytes so that the
    // player can shorten them.
    say(std::string(61, 'a'));
    EXPECT_NE(newest(), std::string(61, 'a'));
    EXPECT_EQ(director.running()->get<EditBox>("edit_text").text().size(), 61) << "what was typed is lost";
    say(std::string(60, 'a'));
    EXPECT_EQ(newest(), std::string(60, 'a')) << "one's own line comes back by the server's push";
}

TEST_F(ChatTest, TheOwnNameOpensNoMenu) {
    say("在下常山赵子龙");
    const Vec2 name = lines().row(lines().count() - 1).get<Widget>("pl_name").worldBox().centre();
    director.touchBegan(name);
    director.touchEnded(name);
    frame();
    EXPECT_FALSE(director.running()->get<Widget>("pl_menu").isVisible());
}

TEST_F(ChatTest, TheMenuOfASpeakerGivesWay) {
    // Two speakers who aren't the player, so both names can open the menu. They become rows 0 and
    // 1.
    for (const std::uint32_t speaker : {1002u, 1003u})
        server.push<ChatPush>({.eMessageType = MessageType::publicLine,
                               .uiCID = speaker,
                               .acSrcName = std::to_string(speaker),
                               .acChat = "YQ=="});
    frames(0.2);
    const auto menu = [] { return &director.running()->get<Widget>("pl_menu"); };
    tap(lines().row(0), "pl_name");
    EXPECT_TRUE(menu()->isVisible());
    tap(lines().row(1), "pl_name");
    EXPECT_TRUE(menu()->isVisible());
    EXPECT_EQ(menu()->get<Text>("lbl_chosen").text(), "1003") << "the touch reached the other name";
    // The menu closes by itself; 3.2 seconds after the last tap it must be gone.
    frames(3.2);
    EXPECT_FALSE(menu()->isVisible());
}
