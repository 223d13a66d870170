/*
 * Climbs the tower by real fights, opens its chests and flips its cards, and checks tries,
 * progress and diamonds after each. Fights are decided through the troop's power, which the test
 * sets on both sides. Pushed answers cover what a normal climb would hardly bring, and the last
 * test applies the cards' boosts directly to a troop of the server.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "model/messages/harem.h"
#include "model/stages.h"
#include "server/fight/troops.h"
#include "tables/Adventures.h"
#include "tables/fanPai.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, AClimbTakesATry) {
    const CharId tower = tb::StageOfType.find(EStageType::StageHundred)->ID;
    // A climb does not judge the fight itself. It asks for the progress afterwards, so that
    // roleDate holds the server's new figures for the checks.
    const auto climb = [&](int floor) {
        ASSERT_TRUE(lr.req(BattleStart{tower, floor, player().m_uiBattleForm}));
        frames(0.1);
        ask(TowerProgressInfo{});
    };
    const std::int64_t diamonds = player().m_uiMoney;
    const int reached = roleDate->towerProgressInfo.uiProgress;
    // Overwhelming power wins every floor below; the 1 set further down loses just as surely.
    player().m_uiShenbing = player(*account).m_uiShenbing = 10'000'000;
    // Floor 1 comes twice and takes the two free tries. Floors 2 and reached + 1 carry a climb on
    // and take none, or diamonds would be missing already.
    for (const int floor : {1, 2, reached + 1, 1}) climb(floor);
    EXPECT_EQ(roleDate->towerProgressInfo.uiFTimes, 0);
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, reached + 1);
    player().m_uiShenbing = player(*account).m_uiShenbing = 1;
    climb(reached + 2);
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, reached + 1) << "a defeat leads no higher";
    EXPECT_EQ(player().m_uiMoney, diamonds) << "two climbs are free";
    // With no free try left, starting again from floor 1 has to be paid for.
    climb(1);
    EXPECT_LT(player().m_uiMoney, diamonds);
}

// The answer may have been lost on its way.
TEST_F(AnswersTest, AChestOfTheTowerThatIsOpenedTwicePaysOnce) {
    const CharId tower = tb::StageOfType.find(EStageType::StageHundred)->ID;
    for (const int floor : {1, 5}) lr.req(BattleStart{tower, floor, player().m_uiBattleForm}), frames(0.1);
    std::vector<std::pair<CharId, std::string>> chests;
    for (int i = 0; i < 2; ++i) {
        ASSERT_TRUE(lr.req(TowerAccount{}));
        frames(0.1);
        // Each round keeps the chest together with the server's whole record as text, so a second
        // payment of any kind would make the pairs differ.
        chests.emplace_back(TowerAccountRetData->uiFanPaiDropId, toJson(player(*account)));
    }
    EXPECT_EQ(chests[0], chests[1]);
}

// A sprint over several floors flips a card for each; an id without a row pays nothing.
TEST_F(AnswersTest, ASprintPaysEachCard) {
    const auto diamonds = std::ranges::find(tb::fanPai, EDrawType::DT_ZUANSHI, &fanPaiRow::DrawType);
    ASSERT_NE(diamonds, tb::fanPai.end());
    const std::int64_t before = player().m_uiMoney;
    server.push<TowerFanpan>({0, {diamonds->ID, "none"_id, diamonds->ID}});
    frames(0.1);
    // Two of the three ids have a row: with a Value of 50 the player gets 100. The unknown one
    // still keeps its place in the list, which therefore has three entries.
    EXPECT_EQ(player().m_uiMoney, before + 2 * std::int64_t(diamonds->Value));
    EXPECT_EQ(TowerFanpanData->uiData.size(), 3u);
}

TEST_F(AnswersTest, WhatTheTowerNamesCountsWhateverItsResult) {
    const auto diamonds = std::ranges::find(tb::fanPai, EDrawType::DT_ZUANSHI, &fanPaiRow::DrawType);
    const std::int64_t before = player().m_uiMoney;
    // The first number is the result. Although it is 1 in both pushes, the chest must be paid and
    // the progress taken over.
    server.push<TowerAccountRet>({1, diamonds->ID});
    server.push<TowerProgressInfo>({.result = 1, .uiProgress = 77});
    frames(0.1);
    EXPECT_EQ(player().m_uiMoney, before + std::int64_t(diamonds->Value));
    EXPECT_EQ(roleDate->towerProgressInfo.uiProgress, 77);
}

TEST_F(AnswersTest, TheChestsOfTheTowerStrengthenWhoeverClimbsOn) {
    Troop troop = troopOf(player(*account), {0});
    // Copied, because boost changes the fighters of the troop in place.
    const Fighter before = troop.fighters.front();
    const double power = troop.power;
    boost(troop, tb::fanPai["A002"_id]); // attack +10%
    // The tolerance grows with the figure: an attack of 200 must become 220 to within 0.0002.
    EXPECT_NEAR(troop.fighters.front().attack, 1.1 * before.attack, 1e-6 * before.attack);
    EXPECT_GT(troop.power, power);
    EXPECT_LT(troop.power, 1.1 * power) << "one figure of several";
    boost(troop, tb::fanPai["B002"_id]); // life
    EXPECT_NEAR(troop.fighters.front().life, 1.1 * before.life, 1e-6 * before.life);
}
