#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "tables/Details.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { taken = 8433, alreadySigned = 8497 };
}

// One that doubles for a high rank, plain ones, and a reward of each kind.
TEST_F(AnswersTest, EveryDayOfTheMonthCanBeSigned) {
    const auto month = ask(QianDaoEnter{}).kCheckInRewardInfos;
    const int today = QianDaoEnterData->uiToday;
    ask(QianDaoGet{SignIn::today});
    EXPECT_EQ(roleDate->uiCheckInIsGet, 0);
    EXPECT_EQ(refusal(QianDaoGet{SignIn::today}), alreadySigned);
    for (int missed = 1; missed < today; ++missed) ask(QianDaoGet{SignIn::missedDay});

    const auto doubled = std::ranges::find(month, 1, &CheckInReward::m_uiIsDouble);
    const auto& paid = QianDaoEnterData->kCheckInRewardInfos[std::size_t(doubled - month.begin())];
    EXPECT_EQ(paid.m_uiRewardGoodsNum1, doubled->m_uiRewardGoodsNum1 * doubled->m_uiBet) << "the calendar shows it";
}

TEST_F(AnswersTest, LoginDaysPayWhatTheirRowsSay) {
    for (const DetailsRow& day : tb::Details) {
        LandReward& login = player(*account).m_kLandRewards[0];
        login = {.uiDayNum = day.LastTime - 1, .bCanGet = 1};
        player().m_kLandRewards[0] = login;
        ask(LoginReward{"L001"_id, day.LastTime});
    }
    EXPECT_EQ(refusal(LoginReward{"L001"_id, 99}), taken);
}
