/*
 * Plays a veteran through the task list and the chests of daily activity, by tapping the widgets
 * of the running scene. Changes are made in the server's record and looked for on the screen, with
 * frames between a tap and its check so that answers and popups can arrive.
 */
#include "engine/ui/Scroll.h"
#include "model/tasks.h"
#include "screens/main/uiNavi.h"
#include "server/roles.h"
#include "tests/server/GameTest.h"

using namespace gameUtil;

class TasksTest : public GameTest {
protected:
    TasksTest() { enterAs(veteranRole("子龙")); }
    PlayerRecord& known() { return ::player(*account); } // what the server holds
    template <class T = Widget> T& part(std::string_view name) { return director.running()->get<T>(name); }
};

TEST_F(TasksTest, AClaimedTaskPaysAndMakesRoomForTheNext) {
    uiNavi.push("rewardLayout");
    frames(0.3);
    // A copy, because after the claim the same row shows the next task.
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
    // Only the server is told, before the page opens, so the 20 points shown must have come from
    // there.
    known().m_kVitalities = {done("V001"_id, 1), done("V002"_id, 3), done("V004"_id, 2)};
    uiNavi.push("ActivityTask");
    frames(0.3);
    EXPECT_EQ(part<Text>("lbl_points").text(), "今日活跃 20");
    EXPECT_TRUE(part("btn_chest1").isBright());
    EXPECT_FALSE(part("btn_chest2").isBright());
    // The bar doesn't follow the points evenly: 20 points fill 16 of its 120 parts, about 13.3
    // percent.
    EXPECT_NEAR(part<LoadingBar>("bar_points").percent(), 100.0 * 16 / 120, 0.01);

    // A chest that isn't reached opens as well, but can't be claimed. Its popup is closed before
    // the other chest is tapped.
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
