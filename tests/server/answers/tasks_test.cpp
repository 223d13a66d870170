/*
 * Buys the weekly activity points on the one day that allows it, claims rewards before and after
 * their tasks are done, and watches which badge a pushed task lights. The day and the points are
 * set up by hand, since both decide between a refusal and a payment.
 */
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "tables/Vitality.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TasksAndActivityPointsAreClaimed) {
    ask(vitalityList{});
    constexpr int notDone = 8304, notToday = 8308, sunday = 7;
    EXPECT_EQ(refusal(BuyWeekVitality{}), notToday);
    while (dayOfWeek() != sunday) clock.advance(aDay);
    lr.req(vitalityList{});
    frames(0.1);
    // The days that went by may have changed the server's record, so the client takes it over
    // whole before amounts are compared.
    player() = player(*account);
    player(*account).m_uiScore = 400;
    const std::int64_t diamonds = player().m_uiMoney;
    ask(BuyWeekVitality{});
    EXPECT_EQ(player().m_uiMoney, diamonds - 1000);
    const std::vector<CharId> claims{"Q001"_id, "A851"_id};
    EXPECT_EQ(refusal(SendReward{claims, 2}), notDone) << "a chest takes its points";
    // Every task of the table is entered at its full count on both sides, and the same claims now
    // pass.
    for (PlayerRecord* role : bothSides())
        for (const VitalityRow& act : tb::Vitality) role->m_kVitalities.push_back({act.ID, act.TouchTimes});
    ask(SendReward{claims, 2});

    // The badges are cleared first, so what is lit afterwards comes from the pushes: status 1
    // leaves the badge dark, the default status lights it.
    taskBadges = TaskBadges{};
    server.push<PushTaskMsg>({.taskId = "A851"_id, .status = 1});
    frames(0.1);
    EXPECT_FALSE(taskBadges.JiangLiRenWuTag);
    server.push<PushTaskMsg>({.taskId = "A851"_id});
    frames(0.1);
    EXPECT_TRUE(taskBadges.JiangLiRenWuTag);
    EXPECT_FALSE(taskBadges.BeiJiangLiRenWuTag);
}
