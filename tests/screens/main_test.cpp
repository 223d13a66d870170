/*
 * Exercises the main scene by pushing pages, tapping, dragging, changing scenes and entering
 * again, then checks which page is on top, what lies hidden beneath it and where the tutorial
 * resumes. Pages form a stack over "beijing", the name uiNavi.top() gives once the stack is
 * cleared. Several tests write straight into the player's data, and the scene shows such a change
 * after a message, a redraw() or another onEnter().
 */
#include "core/Layers.h"
#include "core/events/player.h"
#include "core/gameAudio.h"
#include "core/notices.h"
#include "engine/store/Store.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/rewards.h"
#include "model/userActions.h"
#include "screens/login/loginState.h"
#include "screens/main/CampRing.h"
#include "screens/main/loginGuide.h"
#include "screens/main/mainScene.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "tables/Account.h"
#include "tables/Equip.h"
#include "tests/support/VeteranTest.h"

// The hub of the game, with pages of the test's own in place of the features.

namespace {

// Shared by both test pages and not reset between tests, so a test sets it to zero right before
// the step it measures.
int uncoverings = 0;
// The number isn't used in the body; it makes two distinct page classes out of one definition.
template <int> class TestPage : public Screen {
public:
    TestPage() : Screen("res/gui/daochu/tishi03.json") {}
    void uncovered() override { ++uncoverings; }
};
// These are namespace-scope objects, so both names are registered during static initialisation,
// before a test can push them.
const pages::Registration bagPage("testBag", pages::maker<TestPage<1>>()),
    notePage("testNote", pages::maker<TestPage<2>>());

} // namespace

class MainSceneTest : public VeteranTest {
protected:
    mainScene& scene() { return *currentMainScene(); }
    template <class T = Widget> T& part(std::string_view name) { return scene().get<T>(name); }
};

TEST_F(MainSceneTest, ShowsWhoThePlayerIs) {
    EXPECT_EQ(part<Text>("lbl_playerName").text(), "子龙");
    EXPECT_EQ(part<Text>("lbl_playerStamina").text(), "120/120");
    // Writing the field doesn't touch the screen; the message makes the scene read it again. 150
    // of 120 would be 125 percent, yet the bar has to stop at 100 while the label shows the true
    // numbers.
    player().m_uiStamina = 150;
    game.dispatch(UiTiliMsg{});
    EXPECT_EQ(part<Text>("lbl_playerStamina").text(), "150/120");
    EXPECT_EQ(scene().get<LoadingBar>("pbar_tili").percent(), 100);
}

TEST_F(MainSceneTest, PagesLieAboveEachOther) {
    ASSERT_TRUE(pages::push("fightLayout"));
    EXPECT_FALSE(part("btn_campaign").isTouchable()) << "the map's own tab";
    EXPECT_TRUE(part("btn_home").isBright());
    EXPECT_FALSE(pages::push("fightLayout")) << "is on top already";

    ASSERT_TRUE(pages::push("testBag"));
    EXPECT_FALSE(scene().get<Widget>("fightLayout").isVisible());
    ASSERT_TRUE(pages::push("testNote"));
    EXPECT_FALSE(scene().get<Widget>("testBag").isVisible());
    // The one call counted below belongs to testBag. The map page beneath it must stay covered,
    // and it isn't a TestPage, so it wouldn't show up in this count.
    uncoverings = 0;
    dynamic_cast<Screen&>(scene().get<Widget>("testNote")).leave();
    EXPECT_TRUE(scene().get<Widget>("testBag").isVisible());
    EXPECT_EQ(uncoverings, 1);

    uiNavi.clearLayout();
    uiNavi.lightTabs();
    EXPECT_EQ(uiNavi.top(), "beijing");
    EXPECT_FALSE(part("btn_home").isBright());
    // The stack is already down to its base here, so popping must change nothing.
    uiNavi.popLayout();
    EXPECT_EQ(uiNavi.top(), "beijing");
}

TEST_F(MainSceneTest, APageIsWhatThePlayerSeesNext) {
    // The weak pointers turn empty once their nodes are destroyed, which lets the test ask whether
    // a page survived. Of the two, the visible dialog has to go when the bag opens, while the
    // hidden one on the page layer stays.
    const Weak<Node> prize = pages::show("testNote", {}, Layers::dialog);
    const Weak<Node> waiting = pages::show("testNote", {}, Layers::page);
    waiting->setVisible(false);
    say("a notice");
    pages::push("testBag");
    frame();
    EXPECT_FALSE(prize) << "it would hide the bag";
    EXPECT_TRUE(waiting && says("a notice"));

    const Weak<Node> question = pages::show("testNote", {}, Layers::dialog);
    // Even a refused push has to clear away the dialog that covers the page asked for.
    EXPECT_FALSE(pages::push("testBag")) << "is on top already";
    frame();
    EXPECT_FALSE(question);
    pages::show("testNote", {}, Layers::dialog);
    uiNavi.clearLayout();
    // Both pages are called testNote, so the pointer is compared to tell the waiting one from the
    // dialog.
    EXPECT_EQ(scene().findNode("testNote"), waiting.get()) << "nothing else lies above the main screen";
}

TEST_F(MainSceneTest, AJumpFromAnotherSceneLeadsHere) {
    game.pushScene(make<BaseScene>("draws"));
    frames(0.2);
    // The main scene is called while another scene covers it, so the jump has to get rid of that
    // scene before it shows the map.
    scene().jumpToNextView("btn_campaign");
    frames(0.2);
    EXPECT_TRUE(game.isIn({"mainScene"}));
    EXPECT_EQ(uiNavi.top(), "fightLayout");
}

TEST_F(MainSceneTest, WhatATapOpensStandsAboveTheDialogThatWasTapped) {
    const EquipRow& piece = *tb::Equip.begin();
    showRewards({{.kind = RewardKind::equip, .id = piece.ID, .num = 1}}, "");
    frames(1);
    tap(scene().get<Widget>("GetItemReward"), "Panel_384");
    frames(1);
    // Has to be an ASSERT, because the next line dereferences what findNode() returns.
    ASSERT_TRUE(scene().findNode("equipLayout"));
    EXPECT_GE(scene().findNode("equipLayout")->z(), scene().findNode("GetItemReward")->z());
}

TEST_F(MainSceneTest, ABattleKeepsTheMapAndDropsTheBag) {
    for (const char* page : {"fightLayout", "pointsLayout", "testBag"}) uiNavi.push(page);
    // No battle is fought; a plain scene of that name, pushed and popped, is enough. Of the three
    // pages the bag is dropped, and the map stays hidden under pointsLayout.
    game.pushScene(make<BaseScene>("battle"));
    frames(0.2);
    game.popScene();
    frames(0.2);
    EXPECT_EQ(uiNavi.top(), "pointsLayout");
    EXPECT_FALSE(scene().findNode("testBag"));
    EXPECT_TRUE(scene().get<Widget>("pointsLayout").isVisible());
    EXPECT_FALSE(scene().get<Widget>("fightLayout").isVisible());
}

TEST_F(MainSceneTest, AGuestIsAskedOnceAfterAnUpdateToBindAnAccount) {
    // Replays the entry into the scene by hand and tells whether a popup has come of it.
    const auto asks = [this] {
        scene().onEnter();
        frames(0.5);
        return scene().findNode("popOneLayout") != nullptr;
    };
    store.set("popBind", 1); // something was loaded
    EXPECT_FALSE(asks()) << "whoever has an account";
    isUpdateUserBind = true;
    ASSERT_TRUE(asks());
    tap("btn_queding");
    frames(0.5);
    EXPECT_TRUE(scene().findNode("bindingLayout"));
    // The test has reset neither popBind nor isUpdateUserBind, so the entry that asked must itself
    // have seen to it that the question doesn't return.
    EXPECT_FALSE(asks());
}

TEST_F(MainSceneTest, FeaturesOpenWithThePlayersLevel) {
    player().m_uiEXP = 0;
    tap("btn_ladder");
    EXPECT_TRUE(says("主人，竞技场13级开放~"));
    roleDate->acCloseInfo = std::string(64, '0'); // the server has switched everything off
    tap("btn_campaign");
    EXPECT_EQ(uiNavi.top(), "beijing");
}

// The login at level 14 unfolds the row for its lesson.
TEST_F(MainSceneTest, TheTopRowFoldsFromLevel15On) {
    for (const auto& [level, folds] : {std::pair{14, false}, {15, true}}) {
        // One point above the total of the level before: level 14 takes Account[13].TotleExp + 1,
        // and level 15 takes Account[14].TotleExp + 1.
        player().m_uiEXP = tb::Account[level - 1].TotleExp + 1;
        player().kCampPro[0].uiLv = level;
        store.set(playerKey("GuideId"), 10290);
        entersFromLogin = true;
        scene().onEnter();
        frames(0.5);
        EXPECT_EQ(part("btn_fold").isEnabled(), folds) << level;
    }
}

// Also while a finger points at one of them, and once it has gone.
TEST_F(MainSceneTest, TheTabsKeepTheirPlaces) {
    const auto place = [&] { return part("btn_campaign").worldBox().x; };
    const double usual = place();
    // At 25 the pointing finger, guanqiaAnime, is there, and at 35 it is gone. The panel is made
    // to line up again in both rounds, so a finger that took part in the layout would shift the
    // tab.
    for (const int level : {25, 35}) {
        player().kCampPro[0].uiLv = level;
        pages::push("testBag");
        uiNavi.clearLayout();
        part<Panel>("xiadaohanganniu").lineUpAgain();
        frames(0.1);
        EXPECT_EQ(scene().findNode("guanqiaAnime") != nullptr, level == 25);
        EXPECT_EQ(place(), usual) << level;
    }
}

TEST_F(MainSceneTest, TheRingTurnsToTheNearestCamp) {
    CampRing& ring = part<CampRing>("campRing");
    const Vec2 middle = ring.worldBox().centre();
    // Lifts the finger where the move ended, then leaves the ring half a second to settle before
    // asking which camp is in front.
    const auto drag = [&](double way) {
        director.touchBegan(middle);
        director.touchMoved(middle + Vec2{way, 0});
        director.touchEnded(middle + Vec2{way, 0});
        frames(0.5);
        return ring.frontCamp();
    };
    ASSERT_EQ(ring.frontCamp(), 1);
    EXPECT_EQ(drag(100), 1) << "less than half-way turns back";
    EXPECT_EQ(drag(-200), 2);
    EXPECT_EQ(drag(320), 1);
    // 300 is further than the 200 that turned the ring above, so it is the lock that holds it and
    // not too short a drag.
    ring.isLocked = true;
    EXPECT_EQ(drag(-300), 1) << "the tutorial holds it";
}

TEST_F(MainSceneTest, QuickTapsOnTheRingOpenTheCampAlone) {
    CampRing& ring = part<CampRing>("campRing");
    ring.show(2);
    // With 0.2 seconds between them, the later taps fall while the camp page is opening or already
    // open, and they must not go through to what lies there.
    for (int i = 0; i < 5; ++i) {
        tap(ring);
        frames(0.2);
    }
    EXPECT_TRUE(part("updateLayout").isVisible());
    EXPECT_FALSE(scene().findNode("upgradeItem")) << "a tap on the hero there";
}

// The tutorial's next step by level, stored step and what the player owns.
TEST_F(MainSceneTest, TheTutorialGoesOnWhereThePlayerStands) {
    struct Case {
        int campLv, stored;
        std::vector<const char*> cards;
        int step;
    };
    // Rows that differ in one value show what decides: at level 5 with step 10042 stored, owning
    // W001 besides W003 keeps 10042, while W003 alone leads to 10046.
    const Case cases[] = {
        {1, 10011, {}, 10011},           {3, 10011, {}, 201001},
        {4, 10032, {"W126"}, 10032},     {5, 10042, {"W003", "W001"}, 10042},
        {5, 10042, {"W003"}, 10046},     {6, 1, {"W001"}, 20055},
        {6, 1, {"W009", "W001"}, 10056}, {7, 999999, {}, 999999},
        {7, 10068, {}, 10068},           {8, 10100, {}, 10101},
        {11, 10190, {}, 10201},          {13, 10280, {}, 10290},
        {60, 10300, {}, 999999},         {8, 10112, {}, 999999},
        {11, 10204, {}, 999999},
    };
    for (const Case& c : cases) {
        *roleDate = newRole("子龙", "R001"_id);
        // Sets every camp, the first included, so the first camp's own level has to be written
        // after it. The other camps get level 1 in the cases for level 11 and 0 elsewhere.
        for (CampPro& camp : player().kCampPro) camp.uiLv = c.campLv == 11 ? 1 : 0;
        player().kCampPro[0].uiLv = c.campLv;
        for (const char* card : c.cards) addCard(CharId(card));
        EXPECT_EQ(stepAfterLogin(c.stored).step, c.step) << "level " << c.campLv << ", stored " << c.stored;
    }
}

TEST_F(MainSceneTest, AFeatureAsksForAttentionOnceItIsOpen) {
    for (const auto& [level, asks] : {std::pair{10, false}, {19, true}}) {
        player().m_uiEXP = tb::Account[level - 1].TotleExp + 1;
        // The new experience reaches the marks through this redraw, so it has to come before the
        // checks.
        scene().redraw();
        EXPECT_EQ(scene().get<Widget>("img_vitality").isVisible(), asks) << level;
        EXPECT_EQ(scene().get<Widget>("btn_draws").get("ringOfFire").isVisible(), asks) << level;
    }
}
