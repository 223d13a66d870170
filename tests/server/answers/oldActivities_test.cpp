/*
 * Claims one part of the first listed activity. The second claim must be refused, and the
 * activity's page, asked for again, must show the reward as taken.
 */
#include "model/messages/activities.h"
#include "tests/support/AnswersTest.h"

namespace {
enum Result { taken = 8433 };
}

TEST_F(AnswersTest, ActivitiesPayTheirAttachmentsOnce) {
    ask(AcitvityList{});
    const std::uint32_t list = AcitvityListData->kInfo.at(0).uiActivityListID;
    const auto parts = ask(AcitvityInfo{list}).kAllActivityInfo;
    ask(AcitvityGet{parts.at(0).uiActivityID});
    EXPECT_EQ(refusal(AcitvityGet{parts[0].uiActivityID}), taken);
    EXPECT_EQ(ask(AcitvityInfo{list}).kAllActivityInfo[0].eActivityRewardStatus,
              DF::ACTIVITYREWARDSTATUS::GARS_REWARD_HAS_GET);
}
