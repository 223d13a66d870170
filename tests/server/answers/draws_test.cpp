#include "model/countdowns.h"
#include "model/inventory.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, DrawsBringCardsAndEquipment) {
    ask(dianjiangEnter{1});
    EXPECT_EQ(countdowns.putongDianjiangTime, 0);
    const std::size_t cards = player().m_kCards.size();
    const std::int64_t diamonds = player().m_uiMoney;
    ask(CardLottery{"RK04"_id, 1, 1, 0});
    EXPECT_EQ(player().m_uiMoney, diamonds) << "the first of the day is free";
    EXPECT_GT(countdowns.putongDianjiangTime, 0);
    ask(CardLottery{"RK04"_id, 8, 0, 1});
    EXPECT_EQ(player().m_uiMoney, diamonds - 8 * 200);
    EXPECT_EQ(player().m_kCards.size(), cards + 10) << "nine and one on top";
    ask(CardLottery{"RK05"_id, 1, 1, 0});
    ask(EquipLottery{2});
    EXPECT_EQ(player().m_uiMoney, diamonds - 8 * 200 - 10 * 160) << "as its button says";
    ASSERT_EQ(EquipLotteryData->kCheckInGetInfos.size(), 10u);
    const Rewards ten = rewardsOf(EquipLotteryData->kCheckInGetInfos, BoxLayout::loot);
    EXPECT_TRUE(std::ranges::any_of(ten, [](const Reward& one) {
        return one.kind == RewardKind::equip && getEquipForID(one.id).Quality >= EQuality::OrangeQuality;
    })) << "as the scene promises";
    EXPECT_EQ(countdowns.shenbingTime, 0) << "one weapon is still free";
    ask(EquipLottery{1});
    EXPECT_GT(countdowns.shenbingTime, 0);
}

TEST_F(AnswersTest, ADrawThatIsNotOfferedHasNoCountdown) {
    server.push<dianjiangEnter>({.allRukou = {{"RK04"_id, 60}, {"RK06"_id, 0}, {"RK04"_id, 90}}});
    frames(0.1);
    EXPECT_EQ(countdowns.putongDianjiangTime, 90) << "the last entry counts";
    EXPECT_EQ(countdowns.shuguoDianjiangTime, 0);
    EXPECT_FALSE(countdowns.weiguoDianjiangTime);
}
