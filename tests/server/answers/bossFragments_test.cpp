#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { noFriendPoints = 19, noFragments = 8459 };

} // namespace

TEST_F(AnswersTest, BossFragmentsAreSeizedAndComposed) {
    ask(GetBossInfo{});
    const BossComposeRow& boss = tb::BossCompose["A001"_id];
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noFragments);

    const auto rivals = ask(BossSuiQiangDuo{boss.Materials.back()}).BattlePlayerInfo;
    EXPECT_GT(rivals.at(0).uiLootRate, rivals.at(1).uiLootRate) << "robots hold on to what they have";
    player().m_uiFriend = player(*account).m_uiFriend = 100'000;
    const std::int64_t gold = player().m_uiGold;
    ask(BossSuiFight{1, 1});
    EXPECT_GE(player().m_uiGold, gold + 5 * 1000);
    while (getBossSuiPianNum(boss.Materials.back()) == 0) ask(BossSuiFight{1, 1});

    const auto held = getBossSuiPianNum(boss.Materials.back());
    ask(BossSuiPianHeCheng{boss.ID});
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), held - 1);
    player().m_uiFriend = player(*account).m_uiFriend = 99;
    EXPECT_EQ(refusal(BossSuiFight{0, 1}), noFriendPoints);
}
