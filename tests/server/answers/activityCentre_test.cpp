#include "model/messages/activities.h"
#include "model/messages/shops.h"
#include "tests/support/AnswersTest.h"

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

    ask(MallBuy{"A012"_id, 2}); // for 100 diamonds
    auto& days = ask(MeiRChongZhiEnter{});
    const DayReward day = *rowWith(days.uiActivityDetailInfo, &DayReward::uiDay, days.uiToday);
    EXPECT_FALSE(rewardsOf(day).empty()) << "a day's row carries its rewards itself";
    ask(MeiRChongZhiGet{day.m_uiID});
}
