/*
 * Makes up the parameters for the activity pages, the wheel and its rewards. Three helpers build
 * the repeated rows, with amounts that grow by the step or the day, so that neighbouring rows look
 * different. Most samples return their value as the page's parameter; the wheel's own page is
 * given its data through a global instead.
 */
#include "model/wheel.h"
#include "screens/activities/ActivityPage.h"
#include "tests/pages/sample.h"

namespace {

// The card's count stays at 1 while the rest grows: step 3 gives 3 of I040, 30 of I501, 60
// uiMoneys and 30'000 uiGolds.
RewardInfo goods(int step) {
    return {.uiRewardCardIDs = {"H001"_id},
            .uiRewardCardCounts = {1},
            .uiRewardItemIDs = {"I040"_id, "I501"_id},
            .uiRewardItemCounts = {step, 10 * step},
            .uiMoneys = 20 * step,
            .uiGolds = 10'000 * step,
            .uiConValue1 = step,
            .uiConValue2 = 10 * step};
}

ActivityPanel panelOf(EOpenningActivityType kind) {
    ActivityPanel panel{.reward = {.ileftSec = 200'000, .uiConRechargeDay = 3, .uiRank = 3}, .activityType = kind};
    // Each row of this kind overwrites the one before, so the last one stays. A kind without rows
    // leaves the info as it was made.
    for (const ActivityTBRow* row : tb::ActivityTBOfKind.all(kind)) panel.info = *row;
    // The twelve entries have the ids 500'001 to 500'012, and only the second is marked as got.
    for (int step = 1; step <= 12; ++step)
        panel.reward.uiActivityDetailInfo.push_back({.uiActivityID = CharId(std::uint32_t(500'000 + step)),
                                                     .uiIsGet = step == 2,
                                                     .uiTotalRechargeValue = 5,
                                                     .acRankName = "诸葛村夫",
                                                     .RewardInfo = goods(step)});
    return panel;
}

// Seven days with the third as today, so that there are days before and after it.
MeiRChongZhiEnter::Answer week() {
    MeiRChongZhiEnter::Answer event{.uiToday = 3};
    for (int day = 1; day <= 7; ++day) {
        // The second number runs from 25 on the first day to 31 on the seventh.
        event.uiDayCostInfo.push_back({12, 24 + day, 100, 100});
        DayReward reward;
        // goods() returns a plain RewardInfo, so only that part of the day's reward is assigned;
        // the day itself is set afterwards.
        static_cast<RewardInfo&>(reward) = goods(day);
        reward.uiDay = day;
        event.uiActivityDetailInfo.push_back(reward);
    }
    return event;
}

} // namespace

SAMPLE(ActivityCommonOne) { return panelOf(EOpenningActivityType::ACTIVITY_TYPE_CONTINUS_CHARGE); }
SAMPLE(ActivityCommonTwo) { return panelOf(EOpenningActivityType::ACTIVITY_TYPE_HAREM_RUSHL); }
SAMPLE(MeiRiLeiChongLayout) { return week(); }
SAMPLE(MeiRiLianXuChongzhiLayout) { return week(); }
// 90'000 seconds are 25 hours, just over a day.
SAMPLE(DoubleDropLayout) {
    return AcitvityNewInfoMsg::Answer{.ileftSec = 90'000, .uiActivityDetailInfo = {{2}, {2}, {1}, {3}, {1}, {1}, {1}}};
}
// The wheel's data goes into BigWheelEnterData. The returned value is empty because nothing is
// left to hand over as a parameter.
SAMPLE(bigWheelLayout) {
    using enum EBaoXiangType;
    BigWheelEnterData = BigWheelEnter::Answer{
        .kTurnPlateInfo = {{BX_KAIPAI, "ZB01"_id, 1, 1},
                           {BX_XIANLING, "A001"_id, 1},
                           {BX_JINBI, {}, 100'000},
                           {BX_DAOJU, "ZB02"_id, 1, 1},
                           {BX_TURNPLATE, {}, 1},
                           {BX_ZUANSHI, {}, 50},
                           {BX_WING, "CB01"_id, 1},
                           {BX_ZHUANGBEI, "ZB03"_id, 1, 1}},
        .akRewardInfo = {{"诸葛村夫", "I040"_id, BX_DAOJU, 5}, {"常山赵子龙将军", {}, BX_JINBI, 100'000}},
        .uiTurnPlateCount = 12,
        .uiTotalMoney = 50'000,
        .uiLeftTime = 86'400};
    return {};
}
// The steps stand at 25, 50 and so on up to 150. With a count of 60 the first two are reached, and
// of these only the first is marked as got.
SAMPLE(bigWheelRewardLayout) {
    TotalRewardPool::Answer steps{.uiTurnPlateCount = 60};
    for (int step = 1; step <= 6; ++step)
        steps.akRewardInfo.push_back({.m_uiSerial = step,
                                      .m_uiReciveCounts = 25 * step,
                                      .uiRewardAmount = 100,
                                      .uiRewardGetFlag = step == 1,
                                      .m_uiGoldRewardCounts = 10'000 * step,
                                      .m_uiDiamondRewardCounts = 20 * step,
                                      .kItemInfo = {{"I040"_id, step}}});
    return steps;
}
SAMPLE(ActivityInfo) {
    using enum DF::MAILATTACHTYPE;
    AcitvityInfo::Answer activity{.acActivityName = "每日犒赏",
                                  .acActivityContent = "活动期间每日登录，都有犒赏。主公来得越勤，赏得越多。"};
    activity.uiActivityType = DF::ACTIVITYTPYE::A_LAST;
    // Five days with the same two attachments. An attachment holds its id as a plain number, hence
    // number(); gold has no id and gets 0.
    for (std::uint32_t day = 1; day <= 5; ++day)
        activity.kAllActivityInfo.push_back({"第" + std::to_string(day) + "天",
                                             DF::ACTIVITYREWARDSTATUS::GARS_REWARD_CAN_GET,
                                             day,
                                             {{SAT_ITEM_GIFT, "I040"_id.number(), 3}, {SAT_GOLD_GIFT, 0, 10'000}}});
    return activity;
}
