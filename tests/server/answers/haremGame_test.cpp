#include "model/inventory.h"
#include "model/messages/harem.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheSlotGameLeadsToAScratchCard) {
    ask(EnterHaremShake{});
    const int free = EnterHaremShakeData->uiFreeTimes;
    for (int i = 0; i < 3; ++i) ask(HaremShakeMsg{{0, 0, 0, 0}});
    EXPECT_EQ(EnterHaremShakeData->uiFreeTimes, free - 3);
    const std::vector<CharId> card = HaremShakeMsgData->uiLottryIds;
    ASSERT_FALSE(card.empty());
    player().HaremGuaItem = card;
    ask(HaremGuaItem{card});
    const std::int64_t diamonds = player().m_uiMoney;
    const auto shown = HaremShakeMsgData->ShakeRet;
    ask(HaremShakeMsg{{1, 1, 1, 0}});
    EXPECT_EQ(HaremShakeMsgData->ShakeRet[2][1], shown[2][1]) << "a locked reel stays";
    EXPECT_EQ(player().m_uiMoney, diamonds - 150) << "the first lock is free";
    ask(GetSupportInfo{});
    EXPECT_FALSE(GetSupportInfoData->mallPayInfos.empty());
}
