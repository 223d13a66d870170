/*
 * Spins the lucky wheel for diamonds and for a stone, checks price and prizes against the purse,
 * and then claims from the reward pool, which pays once only.
 */
#include "model/messages/shops.h"
#include "model/wheel.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheLuckyWheelTakesItsPriceAndPaysAtOnce) {
    constexpr int alreadyTaken = 240;
    ask(BigWheelEnter{});
    const std::int64_t diamonds = player().m_uiMoney;
    const auto& spin = ask(BigWheelGet{BigWheelGet::forDiamonds, 10});
    std::int64_t won = 0;
    int hits = 0;
    // Diamonds can be among the prizes and return to the purse at once: 1000 before and 50 won
    // leave 1000 - 800 + 50 = 250.
    for (const Reward& prize : wonAt(spin))
        if (prize.kind == RewardKind::diamond) won += prize.num;
    // The flags are added up, not counted, so the sum can reach ten even if a field was hit more
    // than once.
    for (const WheelPrize& prize : spin.kTurnPlateInfo) hits += prize.auiRewardFlag;
    EXPECT_EQ(player().m_uiMoney, diamonds - 800 + won);
    EXPECT_EQ(hits, 10);
    ask(BigWheelGet{BigWheelGet::forStone, 1});
    ask(BigWheelGet{BigWheelGet::forDiamonds, 10});
    ask(BigWheelGet{BigWheelGet::forDiamonds, 10});
    ask(TotalRewardPool{});
    ask(TotalRewardPoolGet{1});
    EXPECT_EQ(refusal(TotalRewardPoolGet{1}), alreadyTaken);
}
