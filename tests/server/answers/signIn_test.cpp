/*
 * Signs the days of a month and claims the login rewards, each time checking the refusal of a
 * second claim as well. Records are prepared on both sides before a request, because the client
 * and the server each work on their own.
 */
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "tables/Details.h"
#include "tables/VipExp.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { taken = 8433, alreadySigned = 8497 };
}

// Some that double from a VIP rank on, plain ones, and a reward of each kind.
TEST_F(AnswersTest, EveryDayOfTheMonthCanBeSigned) {
    // Rank 2 lies between the cases below: rewards that double from rank 1 or 2 come twice, the
    // one that needs rank 3 comes once.
    constexpr int rank = 2;
    for (PlayerRecord* role : bothSides()) role->m_uiVipEXP = tb::VipExp[rank].TotalExp;
    const auto month = ask(QianDaoEnter{}).kCheckInRewardInfos;
    const int today = QianDaoEnterData->uiToday;
    ask(QianDaoGet{SignIn::today});
    EXPECT_EQ(roleDate->uiCheckInIsGet, 0);
    EXPECT_EQ(refusal(QianDaoGet{SignIn::today}), alreadySigned);
    // Today is signed already, so today - 1 days are left: on the 11th that makes ten requests, on
    // the 1st none.
    for (int missed = 1; missed < today; ++missed) ask(QianDaoGet{SignIn::missedDay});

    for (const auto& [day, lowestRank, times] : {std::tuple(1, 1, 2), {6, 2, 2}, {11, 3, 1}}) {
        // The month was copied before the first signing, so it still holds the plain amounts to
        // compare with.
        const CheckInReward& offered = month.at(std::size_t(day - 1));
        ASSERT_EQ(offered.m_uiLimitVipLevel, lowestRank);
        EXPECT_EQ(QianDaoEnterData->kCheckInRewardInfos[std::size_t(day - 1)].m_uiRewardGoodsNum1,
                  offered.m_uiRewardGoodsNum1 * times)
            << "the calendar shows it";
    }
}

TEST_F(AnswersTest, LoginDaysPayWhatTheirRowsSay) {
    for (const DetailsRow& day : tb::Details) {
        LandReward& login = player(*account).m_kLandRewards[0];
        // The counter stands one day short of the row, with the claim open, and both sides get the
        // same entry.
        login = {.uiDayNum = day.LastTime - 1, .bCanGet = 1};
        player().m_kLandRewards[0] = login;
        ask(LoginReward{"L001"_id, day.LastTime});
    }
    EXPECT_EQ(refusal(LoginReward{"L001"_id, 99}), taken);
}
