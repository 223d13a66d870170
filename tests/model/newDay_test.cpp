/*
 * Checks what a new day and a new week take from the player, and how days and seconds are numbered
 * into weeks and banquets. The first test runs forgetDay before forgetWeek on one set of values,
 * so that what belongs to the week is first seen to outlive the day.
 */
#include "model/newDay.h"
#include "tables/VipExp.h"
#include "tests/model/Player.h"

#include <chrono>

TEST_F(PlayerTest, MidnightForgetsTheDayAndMondayTheWeek) {
    constexpr CharId dayChest = "Q001"_id, weekChest = "Q005"_id, task = "A301"_id;
    role().m_kStageInfo = {{.uiStageID = "N001"_id, .uiStar = 2, .uiWinTotal = 5, .uiWinDay = 4}};
    role().m_kVitalities = {{"V005"_id, 3}};
    role().m_kReward = {dayChest, weekChest, task};
    role().m_uiExGoldDayNum = role().m_uiExCmapExpDayNum = role().uiTodayShareTimes = 2;
    role().m_uiScore = 300;
    roleDate->uiFriendPointDailyValue = 4000;
    roleDate->towerProgressInfo = {.uiProgress = 30};
    // The total of row 9 is the least experience of VIP 9, whose allowances stand one row further,
    // in row 10.
    role().m_uiVipEXP = tb::VipExp[9].TotalExp;

    forgetDay();
    EXPECT_EQ(role().m_kStageInfo[0].uiWinDay, 0);
    EXPECT_EQ(role().m_kStageInfo[0].uiWinTotal, 5);
    EXPECT_TRUE(role().m_kVitalities.empty());
    EXPECT_EQ(role().m_kReward, (std::vector{weekChest, task})) << "the day's chests can be opened again";
    EXPECT_EQ(role().m_uiExGoldDayNum + role().m_uiExCmapExpDayNum + role().uiTodayShareTimes, 0);
    EXPECT_EQ(roleDate->uiFriendPointDailyValue, 0);
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, 30);
    EXPECT_EQ(roleDate->towerProgressInfo.uiFTimes, tb::VipExp[10].HundredFreeLevels); // the first row is VIP 0
    EXPECT_EQ(roleDate->towerProgressInfo.uiCTimes, tb::VipExp[10].HundredChargeTimes);
    EXPECT_EQ(role().m_uiScore, 300);

    forgetWeek();
    EXPECT_EQ(role().m_kReward, std::vector{task});
    EXPECT_EQ(role().m_uiScore, 0);
}

TEST_F(PlayerTest, WeeksBeginOnMondayAndBanquetsAtNoonAndInTheEvening) {
    using namespace std::chrono;
    // A Monday whose week ends on January 3, so a count that started afresh with the year would
    // split it.
    const std::int64_t monday = sys_days(2026y / 12 / 28).time_since_epoch().count();
    EXPECT_EQ(weekOf(monday), weekOf(monday - 1) + 1);
    EXPECT_EQ(weekOf(monday), weekOf(monday + 6)) << "and go on into the new year";

    constexpr int hour = 3600;
    const std::int64_t morning = mealOf(monday, 0);
    for (const auto& [second, served] :
         {std::pair(12 * hour - 1, 0), {12 * hour, 1}, {18 * hour - 1, 1}, {18 * hour, 2}, {24 * hour - 1, 2}})
        EXPECT_EQ(mealOf(monday, second), morning + served) << second;
    // Two meals a day. The evening one keeps its number past midnight until the next noon, so the
    // next morning is 2 further on.
    EXPECT_EQ(mealOf(monday + 1, 0), morning + 2);

    // Serving lifts the visits left to at least one: 0 becomes 1, while 1 and 3 stay.
    for (const auto& [left, then] : {std::pair(0, 1), {1, 1}, {3, 3}}) {
        role().m_uiRemainPapapaNums = left;
        serveBanquet();
        EXPECT_EQ(role().m_uiRemainPapapaNums, then) << "those that nobody came to don't add up";
    }
}
