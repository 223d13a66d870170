/*
 * Follows the spring festival over two of its days and into the next festival, claiming packets
 * and recharge rewards too early, in time, twice and too late. A second test compares the price of
 * a single pack with that of ten. Time moves only through sleepUntil, so the order of the steps
 * decides which day a request meets.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "model/messages/shops.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

namespace {

enum Result { taken = 8433, notYet = 8434, over = 8437 };
// Counting starts at 1, so ready is 2 and claimed is 3.
enum Status { locked = 1, ready, claimed };

// The festival gives the leading digits and the part the last one: part 4 of a festival numbered
// 12 is 124.
std::uint32_t part(DF::ACTIVITYTPYE festival, int number) { return std::uint32_t(10 * int(festival) + number); }

} // namespace

TEST_F(AnswersTest, TheSpringFestivalPaysADayAtEachOfItsTurns) {
    // The first turn met may belong to a later day of the festival, so the loop goes on until the
    // answer says day 1.
    const auto comeToNextTurn = [this] { sleepUntil(DF::ACTIVITYTPYE::A_CHUNJIE); };
    while (ask(ChunJieChongZhiEnter{}).uiDay != 1) comeToNextTurn();
    for (const int day : {1, 2}) {
        const auto packets = ask(ChunJieHongBaoEnter{}).kNewYearGiftStatus;
        EXPECT_EQ(packets.at(std::size_t(day - 1)).eStatus, ready);
        ask(ChunJieHongBaoGet{packets[std::size_t(day - 1)].uiActivityID});
        EXPECT_EQ(refusal(ChunJieHongBaoGet{packets[std::size_t(day - 1)].uiActivityID}), taken);
        // Days count from 1 and the list from 0, so index day is the packet of tomorrow.
        EXPECT_EQ(refusal(ChunJieHongBaoGet{packets[std::size_t(day)].uiActivityID}), notYet);

        const auto recharges = ask(ChunJieChongZhiEnter{}).kContinueRechargeStatus;
        // Without a recharge the reward of the current day is still closed, so this has to come
        // before the order below.
        EXPECT_EQ(refusal(ChunJieChongZhiGet{recharges[std::size_t(day - 1)].uiActivityID}), notYet);
        if (day == 1) ask(getOrderID{.proId = "A002"}); // seen at the next turn, and not lost
        comeToNextTurn();
    }
    const auto recharges = ask(ChunJieChongZhiEnter{}).kContinueRechargeStatus;
    // Only day 1 had an order: its reward is ready now, while that of day 2 stays locked.
    EXPECT_EQ(recharges.at(0).eStatus, ready);
    EXPECT_EQ(recharges.at(1).eStatus, locked);
    ask(ChunJieChongZhiGet{recharges[0].uiActivityID});

    sleepUntil(DF::ACTIVITYTPYE::A_YUANXIAO);
    // The third packet never had its day in this test, and once the festival has passed it is
    // refused as over, not as too early.
    EXPECT_EQ(ask(ChunJieHongBaoEnter{}).kNewYearGiftStatus.at(2).eStatus, locked) << "until the next turn";
    EXPECT_EQ(refusal(ChunJieHongBaoGet{"B003"_id}), over);
}

TEST_F(AnswersTest, TenPacksCostAsMuchAsNine) {
    for (const auto festival : {DF::ACTIVITYTPYE::A_CHUNJIE, DF::ACTIVITYTPYE::A_YUANXIAO}) {
        sleepUntil(festival);
        const MallRow& pack = tb::Mall[ask(ChunJieGiftEnter{part(festival, 4)}).uiActivityID];
        const std::int64_t diamonds = player().m_uiMoney, packs = getItemNum(pack.TargetID);
        ask(ChunJieGiftBuy{pack.ID, 1});
        ask(ChunJieGiftBuy{pack.ID, 10});
        // One pack and then ten cost 1 + 9 = 10 prices, yet 1 + 10 = 11 packs arrive.
        EXPECT_EQ(player().m_uiMoney, diamonds - 10 * pack.Price);
        EXPECT_EQ(getItemNum(pack.TargetID), packs + 11);
    }
}
