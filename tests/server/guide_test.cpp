/*
 * Leads a new player through the guide and follows the current step and the stored one. The
 * fixture enters the game with a fresh role; its helpers tap at points on the screen, so that
 * covers and dialogs catch touches as they would in play. Most tests first tap through the opening
 * talk, as the button can be pressed only after that. The last test needs no taps and walks the
 * table of steps instead.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "model/guideStep.h"
#include "model/params/guide.h"
#include "screens/guide/Guild.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

class GuideTest : public GameTest {
protected:
    GuideTest() { enterAs(newRole("子龙", "R001"_id)); }
    // A frame passes between touch and release, and some more afterwards, so that the step has
    // changed by the time a test reads it.
    void tapAt(Vec2 point) {
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frames(0.1);
    }
    void tapThrough() { // the lines of a talk
        while (director.running()->findNode("talkLayout")) tapAt({320, 300});
    }
    // Returns a reference, so the running scene must hold a widget with this tag.
    Widget& part(std::int64_t tag) { return director.running()->get<Widget>(tag); }
    int step() { return guideStep.getCurTeskId(); }
};

TEST_F(GuideTest, ANewPlayerIsLedToTheFirstBattle) {
    ASSERT_EQ(step(), 10011);
    tapThrough();
    EXPECT_EQ(step(), 10012);
    ASSERT_TRUE(director.running()->findNode("guideCover"));
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10012) << "a touch before the player has seen where to tap";

    // The cover takes no tap at first. After this pause the same tap on the button counts.
    frames(0.3);
    tapAt(part(10005).worldBox().centre());
    EXPECT_EQ(step(), 10012) << "all but the one button are covered";
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10013);
    EXPECT_EQ(GuideStep::stored(), 10013);
}

// Whatever comes above the button that the guide points at can be answered, and the guide then goes on.
TEST_F(GuideTest, DialogsAboveTheGuideCanBeAnswered) {
    tapThrough();
    frames(0.3);
    // The weak pointer shows whether the cover itself survives the dialogs, and isn't replaced by
    // a new one.
    const Weak<Node> cover = director.running()->findNode("guideCover");
    for (const int z : {Layers::exit, Layers::page}) {
        pages::show("popExitGame", {}, z);
        frames(0.3);
        // For the dialog on the exit layer the cover stays visible; for the one on the page layer
        // it has to step back, or the dialog couldn't be answered.
        EXPECT_EQ(cover->isVisible(), z == Layers::exit) << "a page below isn't darkened";
        tap("btn_cancel");
        frames(0.3);
        ASSERT_FALSE(director.running()->findNode("popExitGame"));
        EXPECT_EQ(step(), 10012);
    }
    ASSERT_TRUE(cover);
    EXPECT_TRUE(cover->isVisible());

    part(10010).setVisible(false);
    frame();
    EXPECT_FALSE(cover->isVisible()) << "nothing to press";
    part(10010).setVisible(true);
    frame();
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10013);
}

TEST_F(GuideTest, AChainEndsAtAStepWithoutARow) {
    tapThrough();
    // The message stands in for a tap on the button and moves the guide past its first step, so
    // that another chain can be started.
    game.dispatch(GuideBtnMsg{&part(10010)});
    game.dispatch(GuideMsg{90505, director.running()});
    tapThrough();
    EXPECT_EQ(step(), GuideStep::none);
    // The end of the chain is stored although no step is current any more.
    EXPECT_EQ(GuideStep::stored(), 90507);
}

TEST_F(GuideTest, NewsOfAFeatureLeadToItsChapter) {
    tapThrough();
    game.dispatch(GuideBtnMsg{&part(10010)});
    const Node& balloon = *pages::show("popsixLayout", FeatureNews{"guild03", true}, 10);
    frame();
    tapAt(balloon.worldBox().centre());
    EXPECT_EQ(step(), 10290);
    EXPECT_FALSE(director.running()->findNode("popsixLayout"));
    // Entering the scene again must not bring back a step that was stored earlier.
    director.running()->onEnter(); // as when the player comes back from a page
    EXPECT_EQ(step(), 10290) << "the remembered step no longer counts";
}

// Every step that can be reached has what it speaks and points with.
TEST_F(GuideTest, TheStepsAreWhole) {
    for (const GuideDataRow& row : tb::GuideData) {
        EXPECT_TRUE(!row.talk.empty() || row.btnId) << row.ID << " shows nothing";
        // The lookup yields one row for an ID. If two rows shared it, one of them would get the
        // other's address.
        EXPECT_EQ(Guild::row(row.ID), &row) << row.ID << " stands twice";
        // A chain without a loop can't have more steps than the table has rows. The walk stops one
        // step beyond that number, which is enough to prove a loop without running forever.
        std::size_t length = 0;
        for (const GuideDataRow* step = &row; step && length <= tb::GuideData.count(); ++length)
            step = Guild::row(step->nextId);
        EXPECT_LE(length, tb::GuideData.count()) << row.ID << " never comes to an end";
    }
}
