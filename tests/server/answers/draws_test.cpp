/*
 * Draws cards and equipment, singly and in tens, and checks price, yield and the countdowns to the
 * next free draw. A countdown can be missing, which differs from 0: at 0 the draw is ready, while
 * a missing one isn't offered.
 */
#include "model/countdowns.h"
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tables/BaoXiang.h"
#include "tests/support/AnswersTest.h"

namespace {

bool isFine(CharId pool, CharId prize) { // one of those that each tenth draw brings for certain
    return std::ranges::any_of(tb::BaoXiangOfPool.all(pool),
                               [prize](const BaoXiangRow* row) { return row->ItemID == prize && row->MustHit == 1; });
}

} // namespace

TEST_F(AnswersTest, DrawsBringCardsAndEquipment) {
    ask(dianjiangEnter{1});
    EXPECT_EQ(countdowns.putongDianjiangTime, 0);
    const std::size_t cards = player().m_kCards.size();
    const std::int64_t diamonds = player().m_uiMoney;
    ask(CardLottery{"RK04"_id, 1, 1, 0});
    EXPECT_EQ(player().m_uiMoney, diamonds) << "the first of the day is free";
    EXPECT_GT(countdowns.putongDianjiangTime, 0);
    // Eight draws are paid for, yet ten cards come.
    ask(CardLottery{"RK04"_id, 8, 0, 1});
    EXPECT_EQ(player().m_uiMoney, diamonds - 8 * 200);
    EXPECT_EQ(player().m_kCards.size(), cards + 10) << "nine and one on top";
    EXPECT_TRUE(isFine("RK04"_id, CardLotteryData->uiFreeCard));
    // Nine single draws also bring ten cards, since the extra one comes along with them.
    for (int flip = 1; flip <= 9; ++flip) ask(CardLottery{"RK04"_id, 1, flip, 0});
    EXPECT_EQ(player().m_kCards.size(), cards + 20) << "one by one as well";
    ask(CardLottery{"RK05"_id, 1, 1, 0});
    ask(EquipLottery{2});
    // Eight and nine card draws at 200 and ten weapons at 160. The draw from the other pool adds
    // nothing to the sum.
    EXPECT_EQ(player().m_uiMoney, diamonds - (8 + 9) * 200 - 10 * 160) << "as its button says";
    ASSERT_EQ(EquipLotteryData->kCheckInGetInfos.size(), 10u);
    const Reward tenth = rewardsOf(EquipLotteryData->kCheckInGetInfos, BoxLayout::loot).back();
    EXPECT_TRUE(isFine("RE01"_id, tenth.id));
    EXPECT_GE(getEquipForID(tenth.id).Quality, EQuality::OrangeQuality) << "as the scene promises";
    EXPECT_EQ(countdowns.shenbingTime, 0) << "one weapon is still free";
    ask(EquipLottery{1});
    EXPECT_GT(countdowns.shenbingTime, 0);
    // Puts the clock back 100 days. A countdown running from the later time must not keep the free
    // weapon away.
    clock.setWall(clock.wallMilliseconds() - 100 * 86'400'000LL);
    ask(dianjiangEnter{1});
    EXPECT_EQ(countdowns.shenbingTime, 0) << "the device's clock was ahead";
}

TEST_F(AnswersTest, ADrawThatIsNotOfferedHasNoCountdown) {
    // The pool listed twice ends at 90, not 60; the one listed with 0 is ready.
    server.push<dianjiangEnter>({.allRukou = {{"RK04"_id, 60}, {"RK06"_id, 0}, {"RK04"_id, 90}}});
    frames(0.1);
    EXPECT_EQ(countdowns.putongDianjiangTime, 90) << "the last entry counts";
    EXPECT_EQ(countdowns.shuguoDianjiangTime, 0);
    EXPECT_FALSE(countdowns.weiguoDianjiangTime);
}
