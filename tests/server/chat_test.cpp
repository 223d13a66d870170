/*
 * Types lines into the chat screen and reads the list to see which ones come back and what a touch
 * on one's own name does.
 */
#include "engine/ui/Scroll.h"
#include "model/messages/social.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

class ChatTest : public GameTest {
protected:
    ChatTest() {
        enterAs(veteranRole("子龙"));
        pages::show("chatLayout");
        frame();
    }
    ListView& lines() { return director.running()->get<ListView>("lvw_lines"); }
    // An empty list gives an empty text, so a refused first line can be compared as well.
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
    // One byte too many: the line does not appear and the text stays in the box. With 60 it
    // passes.
    say(std::string(61, 'a'));
    EXPECT_NE(newest(), std::string(61, 'a'));
    EXPECT_EQ(director.running()->get<EditBox>("edit_text").text().size(), 61) << "what was typed is lost";
    say(std::string(60, 'a'));
    EXPECT_EQ(newest(), std::string(60, 'a')) << "one's own line comes back by the server's push";
}

TEST_F(ChatTest, TheOwnNameOpensNoMenu) {
    say("在下常山赵子龙");
    // The line just sent is the last one, so the name touched is the player's own.
    const Vec2 name = lines().row(lines().count() - 1).get<Widget>("pl_name").worldBox().centre();
    director.touchBegan(name);
    director.touchEnded(name);
    frame();
    EXPECT_FALSE(director.running()->get<Widget>("pl_menu").isVisible());
}
