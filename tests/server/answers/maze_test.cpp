/*
 * Walks the maze with chosen and random rolls and checks squares, laps, the price of rolls and the
 * ranking. A roll of {1, 6} always moves six squares, which makes the path predictable.
 */
#include "model/inventory.h"
#include "model/messages/battle.h"
#include "tables/storysTB.h"
#include "tests/support/AnswersTest.h"

TEST_F(AnswersTest, TheMazeMovesOnPaysLapsAndGivesRollsBack) {
    ask(MiGongHuoDong{});
    // Steps are counted from 1, so a first roll of six leads to step 7, which is index 6 here.
    // With a Step of 2 the player ends on 9.
    const storysTBRow& seventh = tb::storysTB[MiGongHuoDongData->EventInfos.at(6)];
    ASSERT_GT(seventh.Step, 0);
    ask(MiGongShaiZi{1, 6});
    EXPECT_EQ(ask(MiGongHuoDong{}).uiStep, 7 + seventh.Step) << "the square moves on";

    const std::int64_t first = getItemNum("I137"_id) + getItemNum("I138"_id);
    for (int i = 0; i < 4; ++i) ask(MiGongShaiZi{1, 6});
    const int laps = ask(MiGongHuoDong{}).uiLoops;
    EXPECT_GT(laps, 0);
    EXPECT_GE(getItemNum("I137"_id) + getItemNum("I138"_id), first + laps) << "each lap pays its item";

    for (int i = 0; i < 10; ++i) ask(MiGongShaiZi{});
    const std::int64_t diamonds = player().m_uiMoney;
    EXPECT_EQ(ask(MiGongHuoDong{}).uiFreeCount, 10);
    ask(MiGongShaiZi{});
    // The price is 50, and the bound leaves room for 60 diamonds coming back: 1000 may become 1010
    // at most.
    EXPECT_LE(player().m_uiMoney, diamonds - 50 + 3 * 20) << "the eleventh costs diamonds";
    clock.advance(3600);
    // uiFreeCount tells how many free rolls are used, so it falls from 10 to 9 when one returns.
    EXPECT_EQ(ask(MiGongHuoDong{}).uiFreeCount, 9) << "one comes back each hour";
}

TEST_F(AnswersTest, WhoWalksTheMazeIsRankedAndPaidAtMidnight) {
    const auto own = [this] {
        return std::ranges::count(ask(MiGongPaiHang{1}).kRanks, player().m_acPlayerName, &MiGongPaiHang::Rank::name);
    };
    EXPECT_EQ(own(), 0);
    for (int i = 0; i < 4; ++i) ask(MiGongShaiZi{1, 6});
    EXPECT_EQ(own(), 1);
    ask(GetMail{});
    const std::ptrdiff_t before = gifts();
    clock.advance(24 * 3600);
    lr.req(GetMail{});
    frames(0.1);
    EXPECT_EQ(gifts(), before + 2) << "for the place, and for the VIP rank";
}
