#include "model/bossFragments.h"
#include "model/inventory.h"
#include "model/messages/arena.h"
#include "tables/BossCompose.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

namespace {

enum Result { noFriendPoints = 19, noFragments = 8459 };

} // namespace

TEST_F(AnswersTest, BossFragmentsAreSeizedAndComposed) {
    ask(GetBossInfo{});
    const BossComposeRow& boss = tb::BossCompose["A001"_id];
    EXPECT_EQ(refusal(BossSuiPianHeCheng{boss.ID}), noFragments);

    ask(BossSuiQiangDuo{boss.Materials.back()});
    const std::int64_t gold = player().m_uiGold;
    ask(BossSuiFight{1, 1});
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), 5);
    EXPECT_GE(player().m_uiGold, gold + 5 * 1000);

    ask(BossSuiPianHeCheng{boss.ID});
    EXPECT_EQ(getBossSuiPianNum(boss.Materials.back()), 4);
    player().m_uiFriend = player(*account).m_uiFriend = 99;
    EXPECT_EQ(refusal(BossSuiFight{0, 1}), noFriendPoints);
}
