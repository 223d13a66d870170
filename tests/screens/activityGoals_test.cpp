/*
 * Tests which goals can be claimed, when, and that a claim is paid just once. Some tests replace
 * the server's answer with a made-up event and compare the look of all rows; others let the server
 * work out the event and follow the player's diamonds. Time is moved with frames() and the clock,
 * so answers, delays and the end of a race come in a fixed order.
 */
#include "model/messages/activities.h"
#include "model/messages/social.h"
#include "model/params/activities.h"
#include "screens/activities/ActivityPage.h"
#include "server/calendar.h"
#include "server/recharged.h"
#include "tests/support/VeteranTest.h"

// The centre's pages of goals, opened as the player opens them.
class ActivityGoalsTest : public VeteranTest {
protected:
    using Kind = EOpenningActivityType;

    // The made-up answer stays in place for later openings too, until another one replaces it.
    void open(Kind kind, AcitvityNewInfoMsg::Answer event) {
        server.answer<AcitvityNewInfoMsg>(
            [event](const AcitvityNewInfoMsg&, AcitvityNewInfoMsg::Answer& answer) { answer = event; });
        open(kind);
    }
    // A centre that is still open is removed first; otherwise rows() could find the old list.
    void open(Kind kind) {
        if (Node* before = director.running()->findNode("ActivityLayout")) before->removeFromParent();
        pages::show("ActivityLayout", ActivityTab{kind});
        frames(1);
    }
    // Looked up at each call, as every opening makes a new list.
    ListView& rows() { return director.running()->get<ListView>("lvw_rows"); }
    // The stamp is checked first, since it decides whatever state the button is in.
    std::string look(const Widget& row) { // "领取" can be pressed, rests, or has given way to the stamp
        if (row.get<Widget>("img_claimed").isVisible()) return "claimed";
        return row.get<Widget>("btn_claim").isEnabled() ? "ready" : "locked";
    }
    std::vector<std::string> looks() {
        std::vector<std::string> all;
        for (int i = 0; i < rows().count(); ++i) all.push_back(look(rows().row(i)));
        return all;
    }
    // The target fills both values, so in a race the goal is a band of a single place. Every goal
    // comes with 300 recharged.
    static ActivityDetail goal(std::uint32_t id, std::int64_t target, int taken = 0) {
        RewardInfo reward{.uiMoneys = 10, .uiConValue1 = target, .uiConValue2 = target};
        // The number there is of the reward: with taken = 100 none is left.
        reward.uiSpeciluiSpecilItemCountsItemID = 100;
        return {.uiActivityID = CharId(id), .uiGetCount = taken, .uiTotalRechargeValue = 300, .RewardInfo = reward};
    }
};

using Looks = std::vector<std::string>;

TEST_F(ActivityGoalsTest, AGoalIsClaimedOnceItIsReached) {
    const int level = 60;
    // The player is at level 60, so 60 is reached and 61 isn't. Level 10 is reached as well, but
    // all 100 are taken.
    open(Kind::ACTIVITY_TYPE_LEVEL_RUSH,
         {.uiActivityDetailInfo = {goal(900'001, level), goal(900'002, level + 1), goal(900'003, 10, 100)}});
    EXPECT_EQ(looks(), (Looks{"ready", "locked", "locked"})) << "the last one is sold out";
    // The row was ready on the page, yet the server refuses. The player gets the message and the
    // row can be pressed again.
    server.refuse("AcitvityNewGetMsg", 8462);
    tap(rows().row(0), "btn_claim");
    frames(0.1);
    EXPECT_TRUE(says("主人慢了一点点，礼包被人抢完了T_T"));
    EXPECT_EQ(looks().front(), "ready");
    // goal() puts 300 as recharged, so a target of 300 is just reached and 301 just missed.
    open(Kind::ACTIVITY_TYPE_ACCUM_CHARGE, {.uiActivityDetailInfo = {goal(900'001, 300), goal(900'002, 301)}});
    EXPECT_EQ(looks(), (Looks{"ready", "locked"}));
}

// On the third day of the streak the first two steps count as claimed, the third is ready and the
// fourth has to wait.
TEST_F(ActivityGoalsTest, AStreakPaysTodaysStepAlone) {
    const std::vector<ActivityDetail> days{goal(900'001, 60), goal(900'002, 60), goal(900'003, 60), goal(900'004, 60)};
    AcitvityNewInfoMsg::Answer streak{
        .ileftSec = 100, .uiActivityDetailInfo = days, .uiConRechargeDay = 3, .uiTodayRechargeValue = 60};
    open(Kind::ACTIVITY_TYPE_CONTINUS_CHARGE, streak);
    EXPECT_EQ(looks(), (Looks{"claimed", "claimed", "ready", "locked"}));
    // The same event without time left: the third step locks, while the claimed ones stay claimed.
    streak.ileftSec = 0;
    open(Kind::ACTIVITY_TYPE_CONTINUS_CHARGE, streak);
    EXPECT_EQ(looks(), (Looks{"claimed", "claimed", "locked", "locked"})) << "nothing more once it has ended";
}

TEST_F(ActivityGoalsTest, PlacesAreClaimedAfterTheRaceAndTheDaysPrizeBefore) {
    // The first entry is the day's prize, which has its own panel, so four entries make only three
    // rows.
    std::vector<ActivityDetail> bands{goal(900'001, 10), goal(900'002, 1), goal(900'003, 4), goal(900'004, 5)};
    bands[2].RewardInfo.uiConValue2 = 10; // from the fourth to the tenth
    // Rank 10 is the last place that still belongs to the band from 4 to 10.
    AcitvityNewInfoMsg::Answer race{.ileftSec = 100, .uiActivityDetailInfo = bands, .uiRank = 10};
    const auto daily = [&] { return look(director.running()->get<Widget>("pl_daily")); };
    open(Kind::ACTIVITY_TYPE_SHENBIN_RATE, race);
    // Nobody has a final place while the race runs, so only the day's prize can be claimed.
    EXPECT_EQ(looks(), (Looks{"locked", "locked", "locked"}));
    EXPECT_EQ(daily(), "ready");
    race.ileftSec = 0;
    open(Kind::ACTIVITY_TYPE_SHENBIN_RATE, race);
    // Now it's the other way round: of the bands 1, 4 to 10 and 5, the middle one holds rank 10.
    EXPECT_EQ(looks(), (Looks{"locked", "ready", "locked"}));
    EXPECT_EQ(daily(), "locked");
}

TEST_F(ActivityGoalsTest, ARaceEndsAndPaysItsPlaces) {
    // Each record gets the win, so that both sides agree about it.
    for (PlayerRecord* role : bothSides()) // who has won nothing has no place
        role->m_kStageInfo.push_back({.uiStageID = "F000"_id, .uiWinTotal = 1});
    open(Kind::ACTIVITY_TYPE_SHENBIN_RATE);
    EXPECT_EQ(looks(), (Looks{"locked", "locked", "locked"}));
    // Fifteen days on, the race is over. The frames after it give the game time to notice.
    clock.advance(15 * 24 * 3600);
    frames(1.1);
    open(Kind::ACTIVITY_TYPE_SHENBIN_RATE);
    EXPECT_EQ(looks(), (Looks{"locked", "locked", "ready"})) << "the player is the seventh";
    // Counts the entries of the answer, where 0 is the day's prize. Row 2 of the list is therefore
    // band 3.
    const auto diamonds = [](std::size_t band) {
        return AcitvityNewInfoMsgData->uiActivityDetailInfo.at(band).RewardInfo.uiMoneys;
    };
    EXPECT_GT(diamonds(1), diamonds(2)) << "the first of all win most";
    EXPECT_GT(diamonds(2), diamonds(3));
    const std::int64_t before = player().m_uiMoney;
    // The row has to be in sight before it can be tapped.
    rows().scrollToRow(2, 0);
    tap(rows().row(2), "btn_claim");
    frames(0.5);
    EXPECT_EQ(player().m_uiMoney, before + diamonds(3));
    // Opened without a certain kind, to see which tabs are left: the race that has been paid is
    // gone, the other one isn't.
    open(Kind::None);
    EXPECT_FALSE(director.running()->findNode("战力排行榜")) << "nothing is left there";
    EXPECT_TRUE(director.running()->findNode("后宫关卡竞速")) << "its prize still waits";
}

TEST_F(ActivityGoalsTest, WhomABondLacksIsShownAboveTheCentre) {
    open(Kind::ACTIVITY_TYPE_LUCKYSKILL_CUSTOM_MADE);
    // Looks for the first bond with a button to view it. At least one row must have it, or the
    // search runs past the list.
    int lacking = 0;
    while (!rows().row(lacking).get<Widget>("btn_view").isVisible()) ++lacking;
    rows().scrollToRow(lacking, 0);
    tap(rows().row(lacking), "btn_view");
    frames(1);
    ASSERT_TRUE(director.running()->findNode("LuckInfoComplete"));
    // Closing the popup must leave the centre beneath it open.
    tap(*director.running()->findNode("LuckInfoComplete"), "btn_close");
    frames(1);
    EXPECT_FALSE(director.running()->findNode("LuckInfoComplete"));
    EXPECT_TRUE(director.running()->findNode("ActivityLayout"));
}

TEST_F(ActivityGoalsTest, AClaimIsPaidOnceWhateverThePlayerDoesMeanwhile) {
    open(Kind::ACTIVITY_TYPE_ACCUM_CHARGE);
    const std::int64_t before = player().m_uiMoney;
    // The centre is closed right after the claim, before any time passes in which an answer could
    // be handled.
    tap(rows().row(0), "btn_claim");
    tap("btn_close");
    frames(1);
    EXPECT_EQ(player().m_uiMoney, before + 20) << "the page has gone, the reward hasn't";
    open(Kind::ACTIVITY_TYPE_ACCUM_CHARGE);
    // Opened anew, the page learns from the server that the goal has been claimed.
    EXPECT_EQ(look(rows().row(0)), "claimed");
}

TEST_F(ActivityGoalsTest, AnotherTabDoesntTakeTheRewardAway) {
    open(Kind::ACTIVITY_TYPE_ACCUM_CHARGE);
    const std::int64_t before = player().m_uiMoney;
    // The answer takes a second, which leaves time to change the tab while the claim is still on
    // its way.
    server.delay("AcitvityNewGetMsg", 1);
    tap(rows().row(0), "btn_claim");
    server.push<ChatPush>({.eMessageType = MessageType::publicLine}); // the way is free for another request
    frames(0.1);
    tap("冲级竞速");
    frames(0.5);
    // About 0.6 seconds have passed, so the answer can't be there yet. After one more second it
    // is, and pays 20 although its page has gone.
    EXPECT_EQ(player().m_uiMoney, before);
    frames(1);
    EXPECT_EQ(player().m_uiMoney, before + 20);
}

TEST_F(ActivityGoalsTest, TheStripOfDaysRestsOnOneOfThem) {
    // 640 diamonds spent today reach the first two goals, but not the third.
    account->today<SpentToday>().diamonds = 640;
    open(Kind::ACTIVITY_TYPE_DAILY_ACCUM_COST);
    EXPECT_EQ(looks(), (Looks{"ready", "ready", "locked"})) << "today";
    ListView& days = director.running()->get<ListView>("lvw_days");
    const Vec2 middle = days.worldBox().centre();
    // One row of the strip is 66 high, so this touches the day next to the middle one.
    tapAt(middle + Vec2{0, -66});
    frames(0.5);
    EXPECT_EQ(looks(), (Looks{"ready", "ready", "locked"})) << "a tap chooses nothing";
    director.touchBegan(middle);
    // Dragged in ten steps of 8, 80 in all: one row and 14 more. The strip must settle back to a
    // whole row by itself.
    for (int step = 1; step <= 10; ++step) {
        director.touchMoved(middle + Vec2{0, 8.0 * step});
        frame();
    }
    // The finger rests before it lifts, so that the strip has no speed left to carry it further.
    frames(0.3);
    director.touchEnded(middle + Vec2{0, 80});
    frames(1);
    // The strip may be off by a fraction of a unit, as it comes to rest gradually.
    EXPECT_NEAR(days.offset(), dayOfWeek() * 66, 0.6) << "it comes to rest in the middle of the next day";
    // Today's spending doesn't count for the next day, so none of its goals is ready.
    EXPECT_EQ(looks(), (Looks{"locked", "locked", "locked"})) << "tomorrow";
}
