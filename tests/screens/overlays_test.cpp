/*
 * Sends chat lines and announcements and checks that they run on when a new scene covers the old
 * one. Both live in overlays of the running scene, where shown() looks for a text by its exact
 * words. Text found before a change of scene has to be looked up again after it, so the tests
 * carry over only numbers, such as the place of a line.
 */
#include "core/BaseScene.h"
#include "engine/base/bytes.h"
#include "engine/base/random.h"
#include "model/announcements.h"
#include "model/messages/social.h"
#include "screens/chat/Barrage.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"

// Talk and announcements over all scenes.
class OverlaysTest : public GameTest {
protected:
    OverlaysTest() {
        enterAs(veteranRole("子龙"));
        // A fixed seed gives the lines the same course in each run, on which the positions and
        // times below depend.
        chance::seed(7);
    }
    void say(const std::string& text, std::uint32_t who = 1002) {
        server.push<ChatPush>({.eMessageType = MessageType::publicLine, .uiCID = who, .acChat = bytes::toBase64(text)});
        frames(0.1);
    }
    // Searches both overlays to the bottom and returns the last match, or null if there is none.
    // The same words elsewhere in the scene don't count.
    Text* shown(std::string_view text) {
        Text* found = nullptr;
        const std::function<void(const Node&)> look = [&](const Node& node) {
            for (const Ref<Node>& child : node.children()) {
                auto* words = dynamic_cast<Text*>(child.get());
                if (words && words->text() == text) found = words;
                look(*child);
            }
        };
        for (const char* overlay : {"Barrage", "AnnouncementLayout"})
            if (const Node* layer = director.running()->find(overlay)) look(*layer);
        return found;
    }
};

TEST_F(OverlaysTest, ALineFliesOnInTheNextScene) {
    say("天下大势");
    frames(0.4);
    ASSERT_TRUE(shown("天下大势"));
    const double left = shown("天下大势")->position().x;
    EXPECT_LT(left, 640);
    game.pushScene(make<BaseScene>("anyScene"));
    // Two frames in the new scene may move the line a little to the left. Starting over would put
    // it further right than before, and a jump would exceed the 60 allowed.
    frame();
    frame();
    ASSERT_TRUE(shown("天下大势"));
    EXPECT_LT(shown("天下大势")->position().x, left);
    EXPECT_GT(shown("天下大势")->position().x, left - 60) << "it goes on from where it was";
    frames(12);
    EXPECT_FALSE(shown("天下大势"));
}

TEST_F(OverlaysTest, WhoIsBlockedOrSwitchedOffDoesntFly) {
    chat.silenced.push_back(1003);
    say("看不见我", 1003);
    // A line that comes while the barrage is off is dropped, not kept: turning it on again must
    // not bring it back.
    barrage::turn(false);
    say("也看不见我");
    barrage::turn(true);
    frames(1);
    EXPECT_FALSE(shown("看不见我"));
    EXPECT_FALSE(shown("也看不见我"));
}

TEST_F(OverlaysTest, AnnouncementsRunOneAfterTheOther) {
    // The marks #1 and #6 are not part of what is shown, so the checks look for the bare words.
    addAnnouncementToList("#1恭喜#6刘备");
    addAnnouncementToList("#1恭喜#6曹操");
    frames(2);
    EXPECT_TRUE(shown("恭喜刘备"));
    EXPECT_FALSE(shown("恭喜曹操"));
    game.pushScene(make<BaseScene>("anyScene"));
    frames(2);
    EXPECT_TRUE(shown("恭喜刘备")) << "one that was cut off begins again";
    // The first one began again with the new scene, so it has had 13 seconds by now and has made
    // room for the second.
    frames(11);
    EXPECT_TRUE(shown("恭喜曹操"));
    frames(11);
    // With nothing left to announce, the bar itself goes too.
    EXPECT_FALSE(director.running()->find("AnnouncementLayout")->get<Widget>("img_background").isVisible());
}
