#include "model/messages/activities.h"
#include "tests/server/AnswersTest.h"

using namespace gameUtil;

TEST_F(AnswersTest, TheActivityCentreShowsEveryKindOfReward) {
    const auto tabs = ask(AcitvityNewMsg{}).uiActivityTypeInfo;
    ASSERT_FALSE(tabs.empty());
    const auto& rush = ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH});
    const ActivityDetail first = rush.uiActivityDetailInfo.at(0);
    ask(AcitvityNewGetMsg{first.uiActivityID});
    EXPECT_EQ(AcitvityNewGetMsgData->uiActivityType, EOpenningActivityType::ACTIVITY_TYPE_LEVEL_RUSH);
    const auto& outputs = ask(AcitvityNewInfoMsg{EOpenningActivityType::ACTIVITY_TYPE_MOREDROP}).uiActivityDetailInfo;
    ASSERT_EQ(outputs.size(), 7);
    EXPECT_GE(std::ranges::count(outputs, 2, &ActivityDetail::multiplier), 2) << "multipliers come as bare numbers";

    const DayReward day = ask(MeiRChongZhiEnter{}).uiActivityDetailInfo.at(4);
    EXPECT_FALSE(rewardsOf(day).empty()) << "a day's row carries its rewards itself";
    ask(MeiRChongZhiGet{day.m_uiID});
}
