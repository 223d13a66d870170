/*
 * Rows the dragon boat at chosen hours and spends the leaves it brings on goods. Advances are free
 * or paid in diamonds, and the client takes its leaf count from the server's answers.
 */
#include "model/inventory.h"
#include "model/messages/festivals.h"
#include "tables/Mall.h"
#include "tests/support/AnswersTest.h"

#include <cmath>

TEST_F(AnswersTest, FreeStrokesOfTheDragonBoatComeEachTwoHoursOfTheDay) {
    const auto rowAt = [this](int hour) { // whether it was free, and the hours to the next one
        // Goes on to the given hour of the next day, so the calls below follow each other in time.
        clock.advance(aDay - secondOfDay() + hour * anHour);
        lr.req(GetMail{});
        frames(0.1);
        player() = player(*account);
        // Asked before rowing, which uses the free stroke up.
        const bool isFree = ask(DuanWuEnter{}).uiFreeCount > 0;
        return std::pair(isFree, std::lround(double(ask(DuanWuBuy{}).iRemainTime) / anHour));
    };
    EXPECT_EQ(rowAt(8), std::pair(true, 2L));
    EXPECT_EQ(rowAt(21), std::pair(true, 11L)) << "the night's comes in the morning";
    // The stroke of 21:00 was taken and none comes by night, so the next is due at 8:00.
    EXPECT_EQ(rowAt(7), std::pair(false, 1L));
    EXPECT_EQ(rowAt(23), std::pair(true, 9L)) << "what has come by day waits";
}

TEST_F(AnswersTest, TheDragonBoatBringsLeavesForGoods) {
    const std::int64_t diamonds = player().m_uiMoney;
    for (int advance = 0; advance < 3; ++advance) ask(DuanWuBuy{});
    EXPECT_EQ(player().m_uiMoney, diamonds - 2 * 50) << "the first is free";
    EXPECT_EQ(ask(DuanWuEnter{}).uiSelfMeter, DuanWuBuyData->uiSelfMeter);
    ask(DuanWuZongZiOpen{1});

    for (const ExchangeInfo& goods : ask(DuanWuExchangeEnter{}).kExchangeInfos) {
        const MallRow& row = tb::Mall[goods.uiExchangeID];
        // Read anew for each of the goods, since every exchange spends leaves.
        if (getItemNum("I150"_id) < row.NeededItemCounts) continue;
        ask(DuanWuExchange{goods.uiExchangeID});
    }
    // Replaces the server's answer with one that says no leaves are left, to see that the client
    // follows it.
    server.answer<DuanWuExchange>(
        [](const DuanWuExchange&, DuanWuExchange::Answer& answer) { answer.uiZongYeCount = 0; });
    lr.req(DuanWuExchange{"C100"_id});
    frames(0.1);
    EXPECT_EQ(getItemNum("I150"_id), 0);
}
