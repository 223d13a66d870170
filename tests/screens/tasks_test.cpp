/*
 * Tests the task list, the chests for daily and weekly activity, and the way from an act to the
 * page where it is done. Pages are opened through uiNavi, whose stack decides where the back
 * button leads. A test prepares the server's record, the client's or both, taps through the page
 * and then compares labels, buttons, letters or the page on top.
 */
#include "engine/ui/Scroll.h"
#include "model/tasks.h"
#include "screens/main/uiNavi.h"
#include "server/answers/Mailbox.h"
#include "server/calendar.h"
#include "tables/Vitality.h"
#include "tests/support/VeteranTest.h"
#include "widgets/popIn.h"

class TasksTest : public VeteranTest {
protected:
    PlayerRecord& known() { return ::player(*account); } // what the server holds
    template <class T = Widget> T& part(std::string_view name) { return director.running()->get<T>(name); }
};

TEST_F(TasksTest, AClaimedTaskPaysAndMakesRoomForTheNext) {
    uiNavi.push("rewardLayout");
    frames(0.3);
    // The text is copied, because claiming puts another task into row 0 and the two have to be
    // compared.
    const std::string first = part<ListView>("lvw_tasks").row(0).get<Text>("lbl_text").text();
    ASSERT_TRUE(part<ListView>("lvw_tasks").row(0).get<Widget>("btn_claim").isVisible());
    tap(part<ListView>("lvw_tasks").row(0), "btn_claim");
    frames(0.5);
    EXPECT_EQ(player().m_kReward.size(), 1u);
    EXPECT_TRUE(director.running()->findNode("GetItemReward"));
    EXPECT_NE(part<ListView>("lvw_tasks").row(0).get<Text>("lbl_text").text(), first);
    EXPECT_EQ(player().m_uiGold, known().m_uiGold);
}

TEST_F(TasksTest, ChestsOpenWithThePointsOfTheDay) {
    const auto done = [](CharId act, int times) { return Vitality{act, times}; };
    // Set on the server's side before the page opens, so the points shown must have come from
    // there.
    known().m_kVitalities = {done("V001"_id, 1), done("V002"_id, 3), done("V004"_id, 2)};
    uiNavi.push("ActivityTask");
    frames(0.3);
    EXPECT_EQ(part<Text>("lbl_points").text(), "今日活跃 20");
    EXPECT_TRUE(part("btn_chest1").isBright());
    EXPECT_FALSE(part("btn_chest2").isBright());
    // The bar doesn't follow the points one to one: 20 points stand at 16 of 120, about 13.33
    // percent.
    EXPECT_NEAR(part<LoadingBar>("bar_points").percent(), 100.0 * 16 / 120, 0.01);

    // A chest that isn't earned yet can still be opened to look inside, but its claim button is
    // disabled.
    tap("btn_chest2");
    frames(0.5);
    EXPECT_FALSE(part("btn_claim").isEnabled());
    tap("btn_close");
    frames(0.5);
    tap("btn_chest1");
    frames(0.5);
    tap("btn_claim");
    frames(0.5);
    EXPECT_TRUE(getTaskIsReward("Q001"_id));
    EXPECT_FALSE(part("btn_chest1").isBright());
}

TEST_F(TasksTest, AChestThatIsOpenAtMidnightClosesAndComesByLetter) {
    // Both records get the score, so client and server agree on it. The clock then moves day by
    // day to day 7, and the one day added later crosses into a new week while the chest is still
    // open.
    for (PlayerRecord* role : bothSides()) role->m_uiScore = 600;
    while (dayOfWeek() != 7) clock.advance(aDay);
    uiNavi.push("ActivityTask");
    frames(0.3);
    tap("btn_week");
    frames(0.5);
    clock.advance(aDay);
    frames(70); // the next heartbeat
    EXPECT_FALSE(director.running()->findNode("vitalityReward"));
    EXPECT_TRUE(std::ranges::any_of(account->of<Mailbox>().letters, [](const Mailbox::Letter& letter) {
        return letter.mail.Content.starts_with("活跃宝箱");
    }));
}

// Back from the ladder the player goes on with the acts; a stage or a friend is worth a page of its own.
TEST_F(TasksTest, ActsLeadToWhereTheyAreDone) {
    // Follows one act and returns two page names: where btn_go led, and where the back button led
    // from there. V004 gives "areanLayout ActivityTask", since the task page is still beneath,
    // while V005 comes back to the page under it.
    const auto go = [this](CharId act) {
        uiNavi.push("ActivityTask");
        frames(0.3);
        ListView& acts = part<ListView>("lvw_acts");
        for (int i = 0; i < acts.count(); ++i)
            if (acts.row(i).get<Text>("lbl_text").text() == tb::Vitality[act].Dec) {
                // The row is brought into view first, so that the tap can reach its button.
                listViewMoveToItem(acts, i);
                tap(acts.row(i), "btn_go");
                break;
            }
        frames(1.5);
        const std::string there(uiNavi.top());
        tap("btn_back");
        frames(0.3);
        return there + " " + std::string(uiNavi.top());
    };
    EXPECT_EQ(go("V004"_id), "areanLayout ActivityTask");
    // Takes the task page off, so that home is the page that was beneath it.
    uiNavi.popLayout();
    const std::string home(uiNavi.top());
    EXPECT_EQ(go("V005"_id), "fightLayout " + home);
    EXPECT_EQ(go("V013"_id), "friendLayout " + home);
    uiNavi.push("areanLayout"); // asks for its ladder as soon as it is uncovered
    frames(0.3);
    EXPECT_EQ(go("V009"_id), "dianjiangRukouLayout areanLayout");
}
