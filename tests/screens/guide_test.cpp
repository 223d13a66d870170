/*
 * Leads a new player, and then a veteran, through the guide and checks where each touch takes it.
 * The current step lives in the global guideStep. Taps through the director move it on, as do
 * GuideBtnMsg and GuideMsg sent through game, and the cover named guideCover tells by target()
 * which widget it points at. GuideTest begins in the talk of step 10011, so a test that goes on
 * from there has to get through the talk first. ChapterTest begins at a step given as its
 * parameter, and follow() chooses each press from what is on the screen.
 */
#include "core/Layers.h"
#include "core/events/guide.h"
#include "model/guideStep.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/guide.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "screens/guide/GuideCover.h"
#include "screens/guide/Guild.h"
#include "server/roles.h"
#include "tables/Account.h"
#include "tests/support/GameTest.h"

class GuideTest : public GameTest {
protected:
    GuideTest() { enterAs(newRole("子龙", "R001"_id)); }
    // The finger rests for one frame, so that the press is handled before its release. The 0.1 s
    // afterwards let the scene answer before the test looks at it.
    void tapAt(Vec2 point) {
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frames(0.1);
    }
    // A talk may take several taps, so the node is looked up again before each one. Where no talk
    // shows, nothing is tapped.
    void tapThrough() { // the lines of a talk
        while (director.running()->findNode("talkLayout")) tapAt({320, 300});
    }
    Widget& part(std::int64_t tag) { return director.running()->get<Widget>(tag); }
    int step() { return guideStep.getCurTaskId(); }
};

TEST_F(GuideTest, ANewPlayerIsLedToTheFirstBattle) {
    ASSERT_EQ(step(), 10011);
    tapThrough();
    EXPECT_EQ(step(), 10012);
    ASSERT_TRUE(director.running()->findNode("guideCover"));
    // This tap comes right after the talk, with no pause for the cover, and must be lost. The same
    // tap counts further down, once 0.3 s have gone by.
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10012) << "a touch before the player has seen where to tap";

    frames(0.3);
    tapAt(part(10005).worldBox().centre());
    EXPECT_EQ(step(), 10012) << "all but the one button are covered";
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10013);
    // The stored step must follow the current one at once, for a later start goes on from there.
    EXPECT_EQ(GuideStep::stored(), 10013);
}

TEST_F(GuideTest, ALessonOutlastsAFingerThatTapsOn) {
    const Vec2 button = part(10010).worldBox().centre();
    // Each round takes a little over 0.2 s, so the finger taps for more than 12 s without a longer
    // pause. That gets through the talk to 10012 but must not press the button there. The single
    // tap after a rest of 0.5 s does.
    for (int i = 0; i < 60; ++i) { // through the talk, and on where the button shows then
        tapAt(button);
        frames(0.1);
    }
    EXPECT_EQ(step(), 10012);
    frames(0.5);
    tapAt(button);
    EXPECT_EQ(step(), 10013);
}

// Whatever comes above the button that the guide points at can be answered, and the guide then goes on.
TEST_F(GuideTest, DialogsAboveTheGuideCanBeAnswered) {
    tapThrough();
    frames(0.3);
    // Held weakly, so that the check after the loop can tell whether the same cover has outlived
    // both dialogs.
    const Weak<Node> cover = director.running()->findNode("guideCover");
    for (const int z : {Layers::exit, Layers::page}) {
        pages::show("popExitGame", {}, z);
        frames(0.3);
        EXPECT_EQ(cover->isVisible(), z == Layers::exit) << "a page below isn't darkened";
        tap("btn_cancel");
        frames(0.3);
        ASSERT_FALSE(director.running()->findNode("popExitGame"));
        EXPECT_EQ(step(), 10012);
    }
    ASSERT_TRUE(cover);
    EXPECT_TRUE(cover->isVisible());

    // The cover hides along with its target and comes back with it. The step stays as it was, so
    // the next tap on the button still counts.
    part(10010).setVisible(false);
    frame();
    EXPECT_FALSE(cover->isVisible()) << "nothing to press";
    part(10010).setVisible(true);
    frame();
    tapAt(part(10010).worldBox().centre());
    EXPECT_EQ(step(), 10013);
}

// A page shows what it knows, and builds its list anew as the answer comes.
TEST_F(GuideTest, TheHandFindsAButtonThatIsMadeAnew) {
    tapThrough();
    Scene& scene = *director.running();
    // Asks the scene anew at each call, as the cover may be gone or point elsewhere by then. Null
    // stands both for no cover and for a cover without a target.
    const auto target = [&scene] {
        const auto* cover = scene.find<GuideCover>("guideCover");
        return cover ? cover->target() : nullptr;
    };
    Weak<Widget> button;
    const auto build = [&] {
        if (button) button->removeFromParent();
        button = &scene.add(make<Panel>(), Layers::page);
        // The guide finds its widget by this number. The new panel bears the same one as the panel
        // just removed, so the lesson has to let go of the old object and take the new one.
        button->tag = "W009"_id.number();
        button->setSize({100, 100});
        button->setPosition({300, 500});
        offerLessonNow(scene);
    };
    guideStep.setCurTaskId(20056);
    // The first round offers the lesson for a fresh button. The second takes that button away
    // while the hand points at it.
    for (int i = 0; i < 2; ++i) {
        build();
        frames(0.3);
        EXPECT_EQ(target(), button.get());
    }
}

// A lesson lets go of whoever presses in vain, not of a slow finger that looks through the list first.
TEST_F(GuideTest, OnlyPressesInVainEndALesson) {
    tapThrough();
    Scene& scene = *director.running();
    Panel& list = scene.add(make<Panel>(), Layers::page);
    list.tag = "W009"_id.number();
    list.setSize({400, 400});
    list.setPosition({300, 500});
    list.setTouchable(true);
    guideStep.setCurTaskId(20056);
    offerLessonNow(scene);
    frames(0.3);
    // The finger goes the whole way in three moves of 0.6 s each: a way of 90 passes 30 and 60, a
    // way of 8 about 2.7 and 5.3. Both touches last 1.8 s, so the distance is all that tells a
    // drag from a press.
    const auto touch = [this](const Widget& widget, double way) {
        const Vec2 from = widget.worldBox().centre();
        director.touchBegan(from);
        for (int i = 1; i <= 3; ++i) {
            director.touchMoved(from + Vec2{0, way * i / 3});
            frames(0.6);
        }
        director.touchEnded(from + Vec2{0, way});
        frames(1.6);
    };
    // Three drags of 90 are a search through the list and leave the lesson alone. Three touches
    // that stray by 8 are presses without effect, and the third at the latest ends it.
    for (int i = 0; i < 3; ++i) touch(list, 90);
    EXPECT_EQ(step(), 20056);
    for (int i = 0; i < 3; ++i) touch(list, 8); // a finger is no pen
    EXPECT_EQ(step(), GuideStep::none);

    list.removeFromParent();
    // The same three short touches on a camp must not end step 10201, since they have an effect
    // there.
    guideStep.setCurTaskId(10201);
    offerLessonNow(scene);
    frames(0.3);
    for (int i = 0; i < 3; ++i) touch(part(200191), 8);
    EXPECT_EQ(step(), 10201) << "the camps take it for a turn";
}

// Current and stored step part here: the lesson is over, so the current one is none, while 90507
// stays stored as the number that the chain came to.
TEST_F(GuideTest, AChainEndsAtAStepWithoutARow) {
    tapThrough();
    game.dispatch(GuideBtnMsg{&part(10010)});
    game.dispatch(GuideMsg{90505, director.running()});
    tapThrough();
    EXPECT_EQ(step(), GuideStep::none);
    EXPECT_EQ(GuideStep::stored(), 90507);
}

TEST_F(GuideTest, ANewLessonTakesThePlaceOfTheOldOne) {
    tapThrough();
    frames(0.3);
    game.dispatch(GuideMsg{10290, director.running()});
    EXPECT_EQ(director.running()->find<GuideCover>("guideCover")->target(), &part(10011));
    // A press reported for the button of the replaced lesson may still arrive. It must not move
    // the new lesson on.
    game.dispatch(GuideBtnMsg{&part(10010)});
    EXPECT_EQ(step(), 10290) << "the old button";
}

TEST_F(GuideTest, NewsOfAFeatureLeadToItsChapter) {
    tapThrough();
    game.dispatch(GuideBtnMsg{&part(10010)});
    const Node& balloon = *pages::show("popsixLayout", FeatureNews{"guild03", true}, 10);
    frame();
    tapAt(balloon.worldBox().centre());
    EXPECT_EQ(step(), 10290);
    EXPECT_FALSE(director.running()->findNode("popsixLayout"));
    // Entering the scene makes the guide look again for a step to go on with. The chapter opened
    // by the news has to win over the step stored before.
    director.running()->onEnter(); // as when the player comes back from a page
    EXPECT_EQ(step(), 10290) << "the remembered step no longer counts";
}

TEST_F(GuideTest, TheEndsOfSomeChaptersOpenDraws) {
    tapThrough();
    player().m_uiEXP = tb::Account[40].TotleExp; // elite stages are open
    for (const auto& [last, lesson] : {std::pair{"N076"_id, 60100}, {"N196"_id, 70100}}) {
        // The list is replaced as a whole, so that the stage just won is the one stage on record,
        // with three stars and a first win. That makes it the end of its chapter for the first
        // time in both rounds.
        player().m_kStageInfo = {{.uiStageID = last, .uiStar = 3, .uiWinTotal = 1}};
        fightParam = {.uiCurrentStageID = last};
        BattleDropData = BattleDrop::Answer{};
        pages::show("fightWin");
        frames(3);
        // News waits its turn: the win page is answered first, then the news, and the lesson
        // starts when both are gone.
        EXPECT_FALSE(director.running()->findNode("popsixLayout")) << "one after the other";
        tap("pl_Touch"); // the elite stages
        frames(1);
        tap("popsixLayout");
        EXPECT_EQ(step(), lesson);
        EXPECT_FALSE(director.running()->findNode("fightWin"));
    }
}

TEST_F(GuideTest, ASweepThatBringsALevelTellsItsNews) {
    RoleRecord role = regularRole("子龙");
    // One point short of the total in row 34, so that a single sweep is enough for the next level.
    // The camp's level is set to match, and one token pays for one sweep.
    role.player->m_uiEXP = tb::Account[34].TotleExp - 1;
    role.player->kCampPro.front().uiLv = 34;
    role.player->m_kItems.push_back({.m_uiItemID = sweepToken, .m_uiNum = 1});
    enterAs(role);
    pages::show("SaoDangLayout", SweepTarget{"N001"_id}, Layers::page);
    frames(10);
    EXPECT_FALSE(director.running()->findNode("popsixLayout")) << "one after the other";
    tap(director.running()->get<Widget>("updateShowLayout").get<Widget>("btn_close"));
    frames(1);
    tap("popsixLayout");
    EXPECT_EQ(step(), 10501);
    EXPECT_TRUE(game.isIn({"mainScene"}));
}

// Every step that can be reached has what it speaks and points with.
TEST_F(GuideTest, TheStepsAreWhole) {
    for (const GuideDataRow& row : tb::GuideData) {
        EXPECT_TRUE(!row.talk.empty() || row.btnId) << row.ID << " shows nothing";
        // Guild::row() gives one row for an ID. If two rows shared it, one of them would get the
        // other's address back and fail here.
        EXPECT_EQ(Guild::row(row.ID), &row) << row.ID << " stands twice";
        std::size_t length = 0;
        // A chain without a loop visits each row at most once. With 3 rows, the longest chain ends
        // at a length of 3, while a loop runs on until the length is 4 and fails the check below.
        for (const GuideDataRow* step = &row; step && length <= tb::GuideData.count(); ++length)
            step = Guild::row(step->nextId);
        EXPECT_LE(length, tb::GuideData.count()) << row.ID << " never comes to an end";
    }
}
// Whoever follows the hand, and reads what is said, comes to the end of each chapter.
class ChapterTest : public GameTest, public testing::WithParamInterface<int> {
protected:
    static constexpr int afterDefeat = 10910; // whoever loses there learns to rise again
    int step() { return guideStep.getCurTaskId(); }
    // One press a call, in a fixed order: a talk first, then a dialog's answer, then the guide's
    // target, and a way out when the cover has no target. The order matters, because what lies
    // above would swallow a press meant for something below.
    void follow() {
        if (director.running()->findNode("talkLayout")) return tapAt({320, 300});
        for (const char* answer : {"btn_sure", "btn_queding_Copy1"})
            if (const Node* shown = director.running()->findNode(answer)) return tap(*shown);
        const auto* cover = director.running()->find<GuideCover>("guideCover");
        if (!cover) return;
        if (const Widget* target = cover->target()) {
            const Widget* choice = target->find<Widget>("btn_choose"); // of a whole row or list
            return tap(choice ? *choice : *target);
        }
        for (const char* way : {"btn_close", "btn_back", "btn_cancel"}) // out of a dialog above
            if (const Node* shown = director.running()->findNode(way)) return tap(*shown);
    }

    // As when the player comes back from the battle that brought the news. Ends with the chapter, or after a while.
    std::string play(const RoleRecord& role) {
        // The role comes first, as entering brings its own scene and step. The chapter's step is
        // then put in its place, and onEnter() makes the scene offer it.
        enterAs(role);
        guideStep.setCurTaskId(GetParam());
        guideStep.followsMascot = true;
        director.running()->onEnter();
        std::string way;
        // The limit of 200 rounds, at least 1 s each, ends a chapter that stands still; the
        // callers then see it by the step or by the cover.
        for (int i = 0; i < 200 && step() != GuideStep::none; ++i) {
            // A step that lasts several rounds is written once: three rounds in 10201 and one in
            // 10202 give " 10201 10202". The text ends up in the failure message.
            if (!way.ends_with(std::to_string(step()))) way += " " + std::to_string(step());
            follow();
            frames(1);
        }
        return way;
    }
};

TEST_P(ChapterTest, TheHandLeadsToItsEnd) {
    RoleRecord role = veteranRole("子龙");
    for (const CharId card : {"W009"_id, "W005"_id, "W126"_id, "W126"_id})
        role.player->m_kCards.push_back({.m_iSlotId = freeSlot(role.player->m_kCards, 1).value(), .m_uiCardId = card});
    // An empty place in the last camp leaves room for a lesson that puts a card into the
    // formation.
    role.player->m_kCamp.back().m_uiCardIndex = emptySlot;
    const std::string way = play(role);
    // Defeat in a battle may lead into the lesson at 10910, which counts as an end too.
    const bool isOver = step() == GuideStep::none || step() == afterDefeat;
    EXPECT_TRUE(isOver) << "stands still at the end of" << way;
}

// Somebody who has spent everything, keeps the leader alone and has no tries left for the day is never held where a
// press leads nowhere.
TEST_P(ChapterTest, TheDestituteAreLetGo) {
    RoleRecord role = veteranRole("子龙");
    PlayerRecord& poor = *role.player;
    poor.m_uiGold = poor.m_uiMoney = poor.m_uiStamina = poor.m_uiFriend = 0;
    poor.m_kItems.clear();
    // Slot 0 is the leader's. Camps and reserve places that refer to the erased cards have to be
    // emptied along with them, or they would point at cards that no longer exist.
    std::erase_if(poor.m_kCards, [](const CardInfo& card) { return card.m_iSlotId != 0; });
    for (CampInfo& camp : poor.m_kCamp)
        if (camp.m_uiCardIndex != 0) camp.m_uiCardIndex = emptySlot;
    for (BackupCamp& place : poor.m_kBackupCamp) place.cardSlot = emptySlot;
    constexpr int noTimes = 29;
    for (const char* request : {"BattleStart", "ArenaBattle", "RidingAlone", "HaremShakeMsg", "CardLottery"})
        server.refuse(request, noTimes);
    const std::string way = play(role);
    const auto* cover = director.running()->find<GuideCover>("guideCover");
    // The step needn't be over here, unlike above. It is enough that no cover holds the player to
    // a button.
    EXPECT_FALSE(cover && cover->target()) << "is held at the end of" << way;
}

// Each number is the step a chapter begins with. Both tests above run for each of the 19, so a new
// chapter is covered as soon as its first step is added.
INSTANTIATE_TEST_SUITE_P(All, ChapterTest,
                         testing::Values(10201, 10290, 10400, 10501, 10602, 10701, 10801, 10901, 11101, 50102, 60100,
                                         70100, 90100, 90200, 90300, 90400, 90500, 90600, 90700));
