#include "model/messages/activities.h"
#include "server/calendar.h"
#include "server/dealings.h"

// The older list of activities. Every goal is reached.

namespace {

enum Refusal { taken = 8433 };

struct OldClaims {
    Once<std::uint32_t> days{};
    FIELDS(days)
};

const std::vector<ActivityAttachment> sample{{DF::MAILATTACHTYPE::SAT_ITEM_GIFT, "I040"_id.number(), 3},
                                             {DF::MAILATTACHTYPE::SAT_GOLD_GIFT, 0, 10'000}};
enum OldActivity { daily = 1, race = 2, past = 3 };

} // namespace

ANSWER(AcitvityList) {
    using State = DF::GAMEACTIVITYSTATE;
    answer.kInfo = {{daily, State::GAS_UNDERWAY, 0, secondsOfWeekLeft(), "bt_meirihuodong_normal", "每日犒赏"},
                    {race, State::GAS_NOT_START, secondsOfWeekLeft(), aWeek, "bt_zhanlipaihang_normal", "战力争锋"},
                    {past, State::GAS_END, 0, 0, "bt_kaifuqingdian_normal", "开服庆典"}};
    answer.iCommonActivityBeginLeftSec = account.role->iCommonActivityBeginLeftSec;
    answer.iCommonActivityEndLeftSec = account.role->iCommonActivityEndLeftSec;
}

ANSWER(AcitvityInfo) {
    answer.uiCollectType = 2;
    if (request.uiActivityListID == race) {
        answer.acActivityName = "战力争锋";
        answer.acActivityContent = "活动结束时，战力靠前的主公可得奖励。";
        answer.uiActivityType = DF::ACTIVITYTPYE::A_GATHER;
        answer.kRewardInfo = {{{{DF::ACTIVITYTIAOTPYE::A_SHENBIN, 1, 1}}, sample},
                              {{{DF::ACTIVITYTIAOTPYE::A_SHENBIN, 2, 10}}, sample}};
        return;
    }
    answer.acActivityName = "每日犒赏";
    answer.acActivityContent = "活动期间每日登录，都有犒赏。";
    answer.uiActivityType = DF::ACTIVITYTPYE::A_LAST;
    for (std::uint32_t day = 1; day <= 3; ++day) {
        const bool isTaken = account.of<OldClaims>().days.has(day);
        answer.kAllActivityInfo.push_back(
            {"第" + std::to_string(day) + "天",
             isTaken ? DF::ACTIVITYREWARDSTATUS::GARS_REWARD_HAS_GET : DF::ACTIVITYREWARDSTATUS::GARS_REWARD_CAN_GET,
             day, sample});
    }
}

ANSWER(AcitvityGet) {
    if (!account.of<OldClaims>().days.add(request.uiActivityID)) throw Refused{taken};
    answer.kRewardInfo = sample;
    pay(account, rewardsOf(sample));
}
