#include "model/inventory.h"
#include "model/messages/activities.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheFlashSaleSellsPrizesWithAFragmentEach) {
    ask(FlashSale{});
    const std::int64_t fragments = getItemNum("I041"_id);
    const int prizes = int(std::ranges::count(tb::Panicbuy, 1, &PanicbuyRow::LotteryType));
    for (int i = 0; i < prizes; ++i) ask(FlashSaleLottery{});
    EXPECT_GE(getItemNum("I041"_id), fragments + prizes);
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = 50});
    frames(0.1);
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime.value_or(0), 50, 1);
}

TEST_F(AnswersTest, SaturdayBringsTheFlashSaleToNewcomersToo) {
    constexpr int saturday = 6;
    while (dayOfWeek() != saturday) clock.advance(aDay);
    enterAs(newRole("初来", "R001"_id));
    EXPECT_GT(roleDate->uiTimelyExtractRemainTime.value_or(0), 0);
    const std::vector<RankReward> prizes = ask(FlashSaleRank{}).uiRankRewardRes;
    for (std::size_t i = 1; i < prizes.size(); ++i) EXPECT_LT(prizes[i].Counts[2], prizes[i - 1].Counts[2]);
}
