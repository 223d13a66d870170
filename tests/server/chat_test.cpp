#include "engine/ui/Scroll.h"
#include "model/messages/social.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

class ChatTest : public GameTest {
protected:
    ChatTest() {
        server.giveRole(*account, veteranRole("子龙"));
        logIn();
        frames(1);
        pages::show("chatLayout");
        frame();
    }
    ListView& lines() { return director.running()->get<ListView>("lvw_lines"); }
    void say(const std::string& text) {
        director.running()->get<EditBox>("edit_text").setText(text);
        tap("btn_send");
        frames(0.5);
    }
};

TEST_F(ChatTest, ALineHasSixtyBytes) {
    const int before = lines().count();
    say(std::string(61, 'a'));
    EXPECT_EQ(lines().count(), before);
    EXPECT_EQ(director.running()->get<EditBox>("edit_text").text().size(), 61) << "what was typed is lost";
    say(std::string(60, 'a'));
    EXPECT_EQ(lines().count(), before + 1) << "one's own line comes back by the server's push";
}

TEST_F(ChatTest, TheOwnNameOpensNoMenu) {
    say("在下常山赵子龙");
    const Vec2 name = lines().row(lines().count() - 1).get<Widget>("pl_name").worldBox().centre();
    director.touchBegan(name);
    director.touchEnded(name);
    frame();
    EXPECT_FALSE(director.running()->get<Widget>("pl_menu").isVisible());
}
