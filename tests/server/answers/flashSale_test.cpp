#include "model/inventory.h"
#include "model/messages/activities.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, TheFlashSaleSellsPrizesWithAFragmentEach) {
    ask(FlashSale{});
    const std::int64_t fragments = getItemNum("I041"_id);
    const auto book = [] {
        for (const CharId id : FlashSaleLotteryData->uiData)
            if (const auto won = rewardOf(tb::Panicbuy[id]); won->kind != DF::DROPTYPE::ESTAGEDROPTYPE_DIAMOND)
                applyRewards({*won}); // diamonds are part of the answer's total
    };
    const int prizes = int(std::ranges::count(tb::Panicbuy, 1, &PanicbuyRow::LotteryType));
    for (int i = 0; i < prizes; ++i) ask(FlashSaleLottery{}, book);
    EXPECT_GE(getItemNum("I041"_id), fragments + prizes);
    server.push<FlashSaleUpdate>({.uiActivityRemainTime = 50});
    frames(0.1);
    EXPECT_NEAR(roleDate->uiTimelyExtractRemainTime, 50, 1);
}
