/*
 * Makes a new character as a player would: chooses a leader in the ring of figures, types a name
 * and sends it. The fixture logs in and goes to the scene directly, then taps the welcome away,
 * since it would catch the touches meant for the page. The number of CreateChar messages shows
 * which names were stopped on the device and which reached the server.
 */
#include "core/hardCoded.h"
#include "core/pages.h"
#include "engine/ui/Scroll.h"
#include "tests/support/GameTest.h"

class CreationTest : public GameTest {
protected:
    CreationTest() {
        logIn();
        pages::replaceScene("createCharacter"); // as at the end of the prologue
        game.isGuideScript = false;
        frames(0.5);
        // Each round touches the talk once, until its last line has closed it, however many there
        // are.
        while (director.running()->findNode("talkLayout")) { // the mascot's welcome
            director.touchBegan({320, 300});
            frame();
            director.touchEnded({320, 300});
            frame();
        }
    }
    template <class T = Widget> T& part(std::string_view name) { return director.running()->get<T>(name); }
    void create(const std::string& name) {
        part<EditBox>("tfd_name").setText(name);
        tap("Button_4976_Copy0");
        frames(0.2);
    }
    auto sent() const { return std::ranges::count(server.heard(), "CreateChar"); }
};

TEST_F(CreationTest, ANewPlayerChoosesALeaderAndEntersTheGame) {
    ASSERT_TRUE(game.isIn({"createCharacter"}));
    tap("btn_nv2"); // the figures still pass by
    create("子龙");
    frames(1);
    ASSERT_TRUE(game.isIn({"mainScene"}));
    EXPECT_EQ(player().m_acPlayerName, "子龙");
    EXPECT_EQ(player().m_uiLeaderCard, "R001"_id);
}

TEST_F(CreationTest, LeadersPassByInARing) {
    // In the order of the ring, so that the index of a button is also that of its page, whose tag
    // is one higher.
    const char* const buttons[] = {"btn_nv1", "btn_nan1", "btn_nv2", "btn_nan2"};
    tap("btn_nv1");
    frames(1);
    for (int turn = 1; turn <= 5; ++turn) {
        tap("Button_5000_Copy0");
        frames(1);
        // After the fourth turn 4 % 4 gives 0, so the ring is back at btn_nv1 and at the page with
        // tag 1; the fifth leads to btn_nan1.
        EXPECT_TRUE(part(buttons[turn % 4]).get<Widget>("img_chosen").isVisible()) << turn;
        EXPECT_EQ(part<PageView>("pvw_juese").page(part<PageView>("pvw_juese").current()).tag, turn % 4 + 1);
    }
    // Backwards from btn_nan1 at index 1, three taps go over 0 and 3 to 2, which is btn_nv2. They
    // follow each other without waiting for the pages to come to rest.
    for (int quick = 0; quick < 3; ++quick) tap("Button_5000");
    frames(1);
    EXPECT_TRUE(part("btn_nv2").get<Widget>("img_chosen").isVisible()) << "one page for each tap";
}

TEST_F(CreationTest, ARefusedNameCanBeChangedAtOnce) {
    create("一二三四五六七八");
    EXPECT_EQ(sent(), 0) << "too long";
    // An empty name does go to the server, which turns it down, and the page must then accept
    // another one.
    create("");
    EXPECT_EQ(sent(), 1);
    EXPECT_TRUE(game.isIn({"createCharacter"}));
    // The next request gets no answer, so the second attempt falls into the wait and must not be
    // sent as a message of its own.
    server.drop("CreateChar", 1);
    create("子龙");
    create("子龙");
    EXPECT_EQ(sent(), 2) << "the first one still waits for its answer";
    frames(12);
    EXPECT_TRUE(game.isIn({"mainScene"})) << "what was lost goes out again with the next connection";
}
