/*
 * Checks notices, questions, tips and the dialog for leaving the game. Most tests need no player
 * and run in an empty scene, where they look for a dialog by its name to see whether it is open.
 * Answers travel two ways, to the callbacks of whoever asked and as events to listeners, and the
 * order of both matters.
 */
#include "core/Layers.h"
#include "core/events/dialogs.h"
#include "core/events/guide.h"
#include "core/notices.h"
#include "model/params/dialogs.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "tests/support/GameTest.h"
#include "widgets/ask.h"

class DialogsTest : public GameTest {
protected:
    DialogsTest() {
        pages::replaceScene("createLogin");
        game.replaceScene(make<BaseScene>("anyScene"));
        frames(0.1);
    }
    static bool shows(std::string_view name) { return director.running()->findNode(name) != nullptr; }
};

TEST_F(DialogsTest, NoticesLiveASecondEach) {
    say("一");
    // After 0.5 and 0.6 seconds the first notice is 1.1 seconds old and gone, while the second is
    // 0.6 old and stays.
    frames(0.5);
    say("二");
    EXPECT_TRUE(says("一") && says("二"));
    frames(0.6);
    EXPECT_FALSE(says("一"));
    EXPECT_TRUE(says("二"));
    pages::show("aPageThatNobodyHasBuilt");
    EXPECT_TRUE(says("主人，功能暂未开放~"));
}

TEST_F(DialogsTest, AnAnswerReachesTheAskerAndAllWhoListen) {
    // Callbacks and listeners write to one text, so it shows who was told and also in which order.
    std::string order;
    game.on<GuideBtnMsg>(*director.running(), [&](const GuideBtnMsg&) { order += "guide "; });
    game.on<PointMsg>(*director.running(),
                      [&](const PointMsg& msg) { order += msg.layoutTag + std::to_string(msg.code) + " "; });
    const auto open = [&](const char* tag) {
        ask(
            "？", [&] { order += "yes "; }, [&] { order += "no "; }, tag);
    };
    open("buy");
    tap("btn_queding");
    EXPECT_FALSE(shows("popOneLayout"));
    open("");
    tap("btn_queding_Copy1");
    // Yes tells the guide first, then the asker, then sends the tag with code 1. No doesn't tell
    // the guide, and its empty tag leaves just the code 0.
    EXPECT_EQ(order, "guide yes buy1 no 0 ");
}

TEST_F(DialogsTest, ATipClosesWithATapOrWithItsOpener) {
    pages::show("popTishiLayout", Tip{.title = "挑战成功"}, Layers::dialog);
    tap("pl_Touch");
    frames(0.3);
    EXPECT_FALSE(shows("popTishiLayout"));
    // A held tip ignores taps; whoever opened it must remove it.
    Node* tip = pages::show("popTishiLayout", Tip{.isHeld = true}, Layers::dialog);
    tap("pl_Touch");
    frames(0.3);
    EXPECT_TRUE(shows("popTishiLayout"));
    tip->removeFromParent();
    EXPECT_FALSE(shows("popTishiLayout"));
}

TEST_F(DialogsTest, LeavingTheGameIsAskedOnceAndOffersTheDaysTasks) {
    server.giveRole(*account, veteranRole("子龙"));
    logIn();
    director.key("Back");
    // The second press comes while the question is already open and must not put another on top.
    director.key("Back");
    frames(0.3);
    EXPECT_EQ(
        std::ranges::count(director.running()->children(), "popExitGame", [](const auto& node) { return node->name; }),
        1);
    tap("btn_cancel");
    director.key("Back");
    frames(0.3);
    ASSERT_TRUE(shows("popExitGame"));
    // Without experience the player is below level 19, so the way to the day's tasks is refused
    // with a notice, and the game goes on until the player confirms.
    player().m_uiEXP = 0;
    tap("btn_go");
    EXPECT_TRUE(says("活跃度19级开放"));
    EXPECT_FALSE(director.hasEnded());
    tap("btn_confirm");
    EXPECT_TRUE(director.hasEnded());
}

TEST_F(DialogsTest, ADialogThatWasLeftStaysAwayWhenItsSceneComesBack) {
    // The weak reference doesn't keep the dialog alive and becomes empty once it is destroyed.
    const Weak<Node> question = pages::show("popExitGame");
    frames(0.5);
    tap("btn_cancel");
    // The new scene comes before the closing animation has ended. The dialog must still be gone
    // when the old scene returns, not hang there half shrunk.
    game.pushScene(make<BaseScene>("another")); // while it shrinks
    frames(0.5);
    game.popScene();
    frames(0.5);
    EXPECT_FALSE(question);
}
