/*
 * Answers the list of activities, the details of one, and the taking of a daily gift. The
 * festivals come from one table, events, which serves both list and details; the daily gifts and
 * the power race have branches of their own. Prizes and gifts are built once and used both for
 * showing and for paying. The race is settled at midnight by letter, while daily gifts are paid on
 * request and marked for the week.
 */
#include "model/messages/activities.h"
#include "server/answers/festivals.h"
#include "server/dealings.h"
#include "server/people.h"

#include <algorithm>

// The older list of activities: the gifts of each day, the race for combat power at the week's end, and when the
// festivals and the flash sale come.

namespace {

using State = DF::GAMEACTIVITYSTATE;
using Type = DF::MAILATTACHTYPE;

// The list sends these numbers out and AcitvityInfo gets them back, so both must keep to them.
// They run from 1 to 7.
enum Activity : std::uint32_t { daily = 1, race, past, spring, lanterns, valentine, sale };

const std::vector<ActivityAttachment> giftOfTheDay{{Type::SAT_ITEM_GIFT, "I040"_id.number(), 1},
                                                   {Type::SAT_GOLD_GIFT, 0, 10'000}};

// The days of this week whose gifts are taken.
struct DailyGifts {
    Once<std::uint32_t> days{};
    FIELDS(days)
};
// The marks belong to one round of dailyGifts, so a new round starts with none taken.
Once<std::uint32_t>& giftsTaken(LocalServer::Account& account) {
    return account.round<DailyGifts>(GameEvent::dailyGifts).days;
}

// ---- what comes for a day -------------------------------------------------------------------------------------------

struct Event {
    Activity id;
    GameEvent event;
    const char *picture, *name, *text;
    CharId brings;
    Type kind = Type::SAT_ITEM_GIFT; // of what it brings
};
// The list shows these in the order they have here. A row needs its kind only if it brings
// something other than an item.
constexpr Event events[]{
    {spring, GameEvent::springFestival, "bt_chunjie_normal", "春节",
     "年兽来袭，红包连连。充值有礼，上午十点起年货开售。", "I203"_id},
    {lanterns, GameEvent::lanterns, "bt_yuanxiao_normal", "元宵节", "猜灯谜，看舞狮。攒下的元宵，可换心仪的武将。",
     "I201"_id},
    {valentine, GameEvent::valentine, "bt_qingrenjie_normal", "情人节",
     "给好友送花，双方各得一员武将。送得最多的主公另有封赏。", "D401"_id, Type::SAT_EQUIP_GIFT},
    {sale, GameEvent::flashSale, "bt_qianggou_normal", "限时抢购", "每逢周六开抢。首次免费，买满十次、五十次必得名将。",
     "I041"_id},
};

ActivityInfo listed(Activity id, GameEvent event, const char* picture, const char* name) {
    return {
        id,  isOn(event) ? State::GAS_UNDERWAY : State::GAS_NOT_START, secondsUntil(event), secondsLeft(event), picture,
        name};
}

// ---- the race -------------------------------------------------------------------------------------------------------

RankReward band(int from, int to, int diamonds) {
    // Slots count from 1: items in the first, diamonds in the second. A band of 300 gives 15 of
    // I040 and 300 diamonds.
    RankReward reward{.RankFrom = from, .RankTo = to};
    reward.TEWARD_TYPE[1] = ETEWARD_TYPE::TEWARD_TYPE_ITEM;
    reward.RewardID[1] = "I040"_id;
    reward.Counts[1] = diamonds / 20;
    reward.TEWARD_TYPE[2] = ETEWARD_TYPE::TEWARD_TYPE_DIAMON;
    reward.Counts[2] = diamonds;
    return reward;
}
// Several races are paid as one prize multiplied: first place for two races gives 600 diamonds and
// 30 of I040. Places after the tenth have no band.
std::vector<RankReward> prizes(int races = 1) {
    return {band(1, 1, 300 * races), band(2, 3, 200 * races), band(4, 10, 100 * races)};
}

} // namespace

// For each race that has ended, also while the player was away.
AT_MIDNIGHT(payStrongest) {
    constexpr int mostRaces = 4; // older letters would be gone
    // The difference between the race numbers of today and of the account's last day. With 12 now
    // and 10 then, two races have ended.
    const int ended = numberOf(GameEvent::powerRace, dayNumber()) - numberOf(GameEvent::powerRace, account.day);
    if (ended == 0) return;
    const std::int64_t power = player(account).m_uiShenbing;
    // One more than the number of stronger players: two above him make him third, and equals do
    // not push him down. All the races missed are settled by his power as it is now.
    const auto place =
        std::ranges::count_if(people(), [power](const OtherPlayer& one) { return one.m_uiShenbing > power; }) + 1;
    // After six races away the prize is still that of four.
    payRank(server, account, prizes(std::min(ended, mostRaces)), int(place), DF::MAILTYPE::SMT_GIFT_MESSAGE,
            "战力争锋落幕，主公名列第" + std::to_string(place) + "，奖励奉上。");
}

ANSWER(AcitvityList) {
    answer.kInfo = {listed(daily, GameEvent::dailyGifts, "bt_meirihuodong_normal", "每日犒赏"),
                    listed(race, GameEvent::powerRace, "bt_zhanlipaihang_normal", "战力争锋"),
                    {past, State::GAS_END, 0, 0, "bt_kaifuqingdian_normal", "开服庆典"}};
    for (const Event& event : events) answer.kInfo.push_back(listed(event.id, event.event, event.picture, event.name));
    answer.iCommonActivityBeginLeftSec = account.role->iCommonActivityBeginLeftSec;
    answer.iCommonActivityEndLeftSec = account.role->iCommonActivityEndLeftSec;
}

ANSWER(AcitvityInfo) {
    constexpr int byRank = 2;
    const auto event = std::ranges::find(events, request.uiActivityListID, &Event::id);
    // Only the four festivals are in the table. The other numbers fall through to the branches
    // below.
    if (event != std::end(events)) {
        answer.acActivityName = event->name;
        answer.acActivityContent = event->text;
        answer.uiActivityType = DF::ACTIVITYTPYE::A_GATHER;
        // The amount is the result of the comparison: 1 for an item, 0 for the equipment that
        // valentine brings.
        answer.kRewardInfo = {{{}, {{event->kind, event->brings.number(), event->kind == Type::SAT_ITEM_GIFT}}}};
    } else if (request.uiActivityListID == race) {
        answer.acActivityName = "战力争锋";
        answer.acActivityContent = "周五至周日，比一比谁的战力高。周日夜里，前十名的主公都有奖励。";
        answer.uiActivityType = DF::ACTIVITYTPYE::A_GATHER;
        answer.uiCollectType = byRank;
        // Shows the prizes of a single race, from the same function that pays them.
        for (const RankReward& prize : prizes()) {
            auto& tier = answer.kRewardInfo.emplace_back();
            tier.kCondition = {{DF::ACTIVITYTIAOTPYE::A_SHENBIN, prize.RankFrom, prize.RankTo}};
            for (const Attachment& one : attachmentsOf(rewardsOf(prize)))
                tier.kAttachMent.push_back({one.type, one.param1, one.param2});
        }
    } else {
        using enum DF::ACTIVITYREWARDSTATUS;
        // Every number not matched above ends here, so past gets the daily gifts as its answer
        // too.
        answer.acActivityName = "每日犒赏";
        answer.acActivityContent = "一周七日，每日一份犒赏。错过的日子，周日之前都可补领。";
        answer.uiActivityType = DF::ACTIVITYTPYE::A_LAST;
        for (std::uint32_t day = 1; day <= 7; ++day) {
            // The week counts from Monday as 1. On a Wednesday days 1 to 3 can be taken and 4 to 7
            // cannot yet; a gift already taken shows as such first.
            const bool hasCome = int(day) <= dayOfWeek();
            answer.kAllActivityInfo.push_back({"第" + std::to_string(day) + "天",
                                               giftsTaken(account).has(day) ? GARS_REWARD_HAS_GET
                                               : hasCome                    ? GARS_REWARD_CAN_GET
                                                                            : GARS_REWARD_CAN_NO_GET,
                                               day, giftOfTheDay});
        }
    }
}

ANSWER(AcitvityGet) {
    // Refuses day 0 and days still to come, so that only days of this week can be marked.
    demand(request.uiActivityID >= 1 && int(request.uiActivityID) <= dayOfWeek(), notYet);
    // Marks the day and refuses if it was marked before. As this precedes pay, a repeated request
    // gets nothing.
    demand(giftsTaken(account).add(request.uiActivityID), taken);
    answer.kRewardInfo = giftOfTheDay;
    pay(account, rewardsOf(giftOfTheDay));
}
