/*
 * Runs the flash sale through its prices, prizes, countdown and ranking. The number of prizes
 * comes from the table, so the first test follows the rows instead of a fixed count.
 */
#include "model/inventory.h"
#include "model/messages/activities.h"
#include "tables/Panicbuy.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheFlashSaleSellsPrizesWithAFragmentEach) {
    ask(FlashSale{});
    const std::int64_t fragments = getItemNum("I041"_id);
    const int prizes = int(std::ranges::count(tb::Panicbuy, 1, &PanicbuyRow::LotteryType));
    for (int purchase = 1; purchase <= prizes; ++purchase) {
        const std::int64_t diamonds = player().m_uiMoney;
        const PanicbuyRow& prize = tb::Panicbuy[ask(FlashSaleLottery{}).uiData.at(0)];
        const int won = prize.PANICBUY_TYPE == EPANICBUY_TYPE::PANICBUY_TYPE_DIAMON ? prize.CardCount : 0;
        // A diamond prize lands in the purse together with the price: a second purchase that wins
        // 100 diamonds must change it by 100 - 280 = -180.
        EXPECT_EQ(player().m_uiMoney, diamonds + won - (purchase == 1 ? 0 : 280)) << "the first one is free";
        EXPECT_TRUE(purchase % 10 != 0 || prize.HitTimes > 0) << "each tenth brings one of the fine things";
    }
    EXPECT_GE(getItemNum("I041"_id), fragments + prizes);
    while (ask(FlashSaleLottery{}).uiExtractCount < 49) {
    }
    EXPECT_EQ(ask(FlashSaleLottery{}).uiData.size(), 2u) << "both heroes are due";
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = 50});
    frames(0.1);
    // A missing countdown reads as 0 and fails; the tolerance of 1 covers the frames run since the
    // push.
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime.value_or(0), 50, 1);
}

TEST_F(AnswersTest, SaturdayBringsTheFlashSaleToNewcomersToo) {
    constexpr int saturday = 6;
    while (dayOfWeek() != saturday) clock.advance(aDay);
    // The role is made after the clock has reached Saturday, so its first login already falls on
    // the day of the sale.
    enterAs(newRole("初来", "R001"_id));
    EXPECT_GT(roleDate->uiTimelyExtractRemainTime.value_or(0), 0);
    const std::vector<RankReward> prizes = ask(FlashSaleRank{}).uiRankRewardRes;
    for (std::size_t i = 1; i < prizes.size(); ++i) EXPECT_LT(prizes[i].Counts[2], prizes[i - 1].Counts[2]);
}
