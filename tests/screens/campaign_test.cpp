/*
 * Plays the campaign through its pages: simulated touches go to the director, a test server
 * answers, and the checks read widgets, the player's record and the list of messages that the
 * server has heard. A test opens the stage list, or fills fightParam and BattleDropData by hand
 * when it needs just the page after a battle. Those two globals link a stage, its battle and the
 * page of spoils, so they must be set before that page is shown. Delayed and refused messages test
 * the moments between a tap and its answer.
 */
#include "engine/sound/Audio.h"
#include "model/formations.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/entrance.h"
#include "model/params/stages.h"
#include "model/stages.h"
#include "screens/main/uiNavi.h"
#include "tests/support/VeteranTest.h"

// The road from the stage map through a battle and back.
class CampaignTest : public VeteranTest {
protected:
    // The stage passed here decides which chapter the list opens at, so a test can tap that
    // stage's widget straight away.
    void open(CharId stage) {
        ASSERT_TRUE(pages::push("pointsLayout", PointsTarget{.stage = stage}));
        frames(0.2);
    }
    // Looks the page up by the name on top of uiNavi at each call, so it follows pushes and pops.
    // A reference kept from an earlier call may belong to a page that has been left.
    Widget& page() const { return director.running()->get<Widget>(uiNavi.top()); }
    // Stage widgets are named by the stage's number, not by its id text.
    void tapStage(CharId stage) { tapWidget(page().get<Widget>(stage.number())); }
    // The point is taken before the touch begins, so both halves of the tap land on the same spot
    // even if the widget moves or goes away in between.
    void tapWidget(Widget& widget) {
        const Vec2 point = widget.worldBox().centre();
        director.touchBegan(point);
        frame();
        director.touchEnded(point);
        frames(0.3);
    }
    // Counts since the test began, repeats included, so a message that was sent twice for one tap
    // shows as 2.
    auto asked(std::string_view message) const { return std::ranges::count(server.heard(), message); }
};

TEST_F(CampaignTest, AStageIsFoughtWithAFriendAndWonOnce) {
    open("N007"_id);
    tapStage("N007"_id);
    ASSERT_EQ(uiNavi.top(), "assistFriend");
    // The answer must still be on its way when the second tap comes, otherwise that tap would meet
    // a page that has already moved on.
    server.delay("BattleStart", 1);
    tap("btn_start");
    tap("btn_start");
    EXPECT_EQ(asked("BattleStart"), 1) << "a second tap asks for no second battle";
    tap("btn_back"); // what it costs is paid: nobody turns back now
    EXPECT_NE(fightParam.uiHelpCID, 0u) << "the strongest friend is chosen at first";
    frames(3);
    EXPECT_FALSE(game.isIn({"mainScene"}));
    // The battle plays itself in steps of a second. The limit of 600 steps turns a battle that
    // isn't won into a failure instead of an endless loop.
    for (int i = 0; i < 600 && !director.running()->findNode("fightWin"); ++i) frames(1);
    ASSERT_TRUE(director.running()->findNode("fightWin"));
    frames(5);
    tap("fanhui");
    frames(1);
    EXPECT_TRUE(game.isIn({"mainScene"}));
    EXPECT_EQ(uiNavi.top(), "pointsLayout") << "the player is back at the list";
    EXPECT_FALSE(BattleDropData) << "spoils show once";
}

TEST_F(CampaignTest, ABattleThatIsLateToBeginIsPaidOnce) {
    const CharId boars = "K001"_id;
    // ActingFor makes getItemNum read the server's record of this account while the lambda runs.
    // The price must be checked there, because the player's own copy could look right after a
    // double payment.
    const auto tokens = [&] {
        const ActingFor theirs(*account);
        return getItemNum(tb::Stage[boars].NeedItemID);
    };
    const int before = tokens();
    open(boars);
    server.delay("BattleStart", 9); // longer than the game waits on one link
    tapStage(boars);
    frames(12);
    // The first request goes unanswered for 9 seconds, so the game sends it again within the 12.
    // The server hears two, yet the tokens fall by the price of one battle.
    EXPECT_EQ(asked("BattleStart"), 2);
    EXPECT_EQ(tokens(), before - tb::Stage[boars].ConsumeCounts);
}

TEST_F(CampaignTest, AChapterThatThePlayerChoseStaysInView) {
    open("N007"_id);
    tapStage("N007"_id);
    tap("btn_back");
    frames(1);
    ListView& chapters = page().get<ListView>("lvw_chapters");
    tapWidget(chapters.row(0).get<Widget>("btn_guanqiaanniu"));
    // Covering the list with another page and uncovering it makes it refresh. That must not throw
    // the view back to the chapter of N007, with which the page was opened.
    pages::push("bagLayout");
    uiNavi.popLayout();
    frames(1);
    // The button of the chosen chapter is the one that isn't bright. The list is looked up afresh,
    // since the refresh may have rebuilt its rows.
    EXPECT_FALSE(page().get<ListView>("lvw_chapters").row(0).get<Widget>("btn_guanqiaanniu").isBright());
}

TEST_F(CampaignTest, WhatBoarsLeaveIsShownAndANewLevelTold) {
    fightParam = {.uiCurrentStageID = "K001"_id};
    BattleDropData = BattleDrop::Answer{};
    BattleDropData->uiItemID = {"I042"_id};
    // The gain equals all the experience the player has, so before the battle there was none, and
    // the page must find that levels were passed on the way.
    BattleDropData->uiExp = player().m_uiEXP;
    pages::show("fightOver");
    EXPECT_EQ(director.running()->get<ListView>("lvw_drops").count(), 1);
    frames(5);
    EXPECT_TRUE(director.running()->findNode("updateShowLayout"));
}

TEST_F(CampaignTest, AVictoryShowsItsStarsAndGainsAndTellsOfANewLevel) {
    fightParam = {.uiCurrentStageID = "N007"_id};
    BattleDropData = BattleDrop::Answer{};
    BattleDropData->uiStar = 2;
    BattleDropData->uiGold = 70;
    BattleDropData->uiExp = player().m_uiEXP; // all that there is
    pages::show("fightWin");
    frames(5);
    const Node& page = *director.running()->findNode("fightWin");
    // Two stars won of three: the first two images show and the third stays hidden. The first pair
    // gives the list its type, which the braced ones take over.
    for (const auto& [star, isWon] : {std::pair("img_star1", true), {"img_star2", true}, {"img_star3", false}})
        EXPECT_EQ(page.get<Widget>(star).isVisible(), isWon) << star;
    EXPECT_EQ(page.get<Text>("lbl_gold").text(), "70");
    EXPECT_TRUE(director.running()->findNode("updateShowLayout"));
}

TEST_F(CampaignTest, ASweepTakesATokenAndCountsTheWin) {
    open("N007"_id);
    const std::int64_t tokens = getItemNum("I036"_id);
    const int wins = getStageInfo("N007"_id)->uiWinDay;
    tap("btn_sweep");
    frames(1);
    EXPECT_EQ(getItemNum("I036"_id), tokens - 1);
    EXPECT_EQ(getStageInfo("N007"_id)->uiWinDay, wins + 1);
    server.refuse("SaoDang", 17);
    tap("btn_again");
    frames(1);
    EXPECT_TRUE(director.running()->get<Widget>("btn_again").isTouchable())
        << "after a refusal the player may try again";
}

TEST_F(CampaignTest, AFingerThatTapsOnSweepsOnce) {
    open("N001"_id);
    frames(1.2); // until the stage's summary hangs still
    // A point 25 below the middle of the sweep button, where the result page later puts its own
    // button for another sweep.
    const Vec2 finger = page().get<Widget>("btn_sweep").worldBox().centre() - Vec2{0, 25};
    // Four taps within a second, the way an impatient finger goes on. Those after the first must
    // not start a second sweep through the button that has come up underneath.
    for (int i = 0; i < 4; ++i) {
        tapAt(finger);
        frames(0.25);
    }
    // Without this overlap the count below would prove nothing, as the later taps would have hit
    // empty space.
    ASSERT_TRUE(director.running()->get<Widget>("btn_again").worldBox().contains(finger)) << "it comes up there";
    EXPECT_EQ(asked("SaoDang"), 1);
}

TEST_F(CampaignTest, ALessonThatCantLeadToTheNextStageLetsThePlayerOut) {
    constexpr int nextStageLesson = 10020;
    guideStep.setCurTaskId(nextStageLesson);
    fightParam = {.uiCurrentStageID = "N001"_id};
    BattleDropData = BattleDrop::Answer{};
    player().m_uiEXP = 0; // whom the next stage is offered to, won or not
    pages::show("fightWin");
    frames(3);
    const Widget& out = director.running()->get<Widget>("fanhui");
    ASSERT_FALSE(out.isTouchable()) << "the lesson leads on";
    // The lesson wants the next battle, which the server now refuses. If the way out stayed shut
    // after that, the player would be stuck on this page.
    server.refuse("BattleStart", 17);
    tap("xiayiguan");
    frames(1);
    EXPECT_TRUE(out.isTouchable());
}

TEST_F(CampaignTest, TheNationsRealmKnowsTheTroopOfThisDevice) {
    StoredFormation troop = getBuZhenTab("GuoJiaZhenXing");
    // Places count from 0, so this fills the second one, in the copy kept on the device.
    troop.kCamp[1].uiCardSlot = 3;
    saveBuZhen("GuoJiaZhenXing", troop);
    ASSERT_TRUE(pages::push("fightLayout"));
    frames(1);
    tap("btn_nations");
    frames(2);
    EXPECT_EQ(asked("setBattleInfo"), 1);
    EXPECT_EQ(getBuZhenTab("GuoJiaZhenXing").kCamp[1].uiCardSlot, 3);
    // From here on the server keeps the type, reserve and order it is sent, but leaves a card in
    // the first place alone. It is set after the first exchange, which had to leave the device's
    // troop as it was.
    server.answer<setBattleInfo>([](const setBattleInfo& troop, setBattleInfo::Answer& kept) {
        kept = {0, troop.eTroopType, {{0}, {}, {}, {}, {}}, troop.kBackup, troop.aiBattleForm};
    });
    tap("btn_formation");
    frames(1);
    ASSERT_EQ(uiNavi.top(), "BuZhengLayout");
    const Widget& second = director.running()->get<Widget>("BuZhengLayout").get<Widget>("pl_place4");
    EXPECT_TRUE(second.get<Widget>("img_add").isVisible()) << "whom the server no longer lets in";
}

TEST_F(CampaignTest, WhoeverMeetsSomebodyOnTheRideGoesOnAfterATouch) {
    ASSERT_TRUE(pages::push("ridingAlone", PageEntrance{}));
    const auto met = [] { return director.running()->findNode("img_who"); };
    // Whether a ride meets somebody varies, so up to 20 are tried, and the loop stops at the first
    // meeting.
    for (int ride = 0; ride < 20 && !met(); ++ride) {
        frames(1);
        tap("btn_ride");
        frames(3);
    }
    ASSERT_TRUE(met());
    EXPECT_EQ(audio.lastEffect(), "res/sound/tongyong/UE042.mp3") << "the ride's end silences the meeting";
    tap(*met());
    frames(1);
    EXPECT_FALSE(met());
}

TEST_F(CampaignTest, ARefusedRideCanBeTriedAgain) {
    ASSERT_TRUE(pages::push("ridingAlone", PageEntrance{}));
    frames(1);
    // The refusal stays in force until the same message is given code 0 below.
    server.refuse("RidingAlone", 17);
    tap("btn_ride");
    while (asked("RidingAlone") < 2) frame();
    server.refuse("RidingAlone", 0);
    frames(1);
    const auto before = player().m_uiCampExp;
    tap("btn_ride");
    frames(3);
    EXPECT_GT(player().m_uiCampExp, before);
}
