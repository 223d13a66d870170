/*
 * Books the server's answers about activities, sign-in, tasks and the flash sale into the player's
 * record. Balances go through total(), while prizes are turned into Rewards and applied, and some
 * of them are shown as well. Several answers don't say what was claimed, so the handler takes it
 * from the request in lr.sent(), or finds the prize in data that an earlier answer left behind.
 */
#include "model/messages/activities.h"

#include "core/lr.h"
#include "core/notices.h"
#include "core/perLogin.h"
#include "engine/base/log.h"
#include "model/answers/totals.h"
#include "model/countdowns.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "tables/Details.h"
#include "tables/Panicbuy.h"
#include "tables/Task.h"

#include <algorithm>
#include <map>
#include <utility>

using namespace answers;

namespace {

// Only what the role has brought is known.
void renew(std::optional<SecondsLeft>& countdown, const std::optional<int>& now) {
    // An answer that doesn't name the countdown leaves it running, and a countdown that the role
    // lacks is not started.
    if (countdown && now) countdown = now;
}

// Works for any answer that has both of these fields.
template <class Answer> void takeWindow(const Answer& answer) {
    renew(roleDate->iCommonActivityBeginLeftSec, answer.iCommonActivityBeginLeftSec);
    renew(roleDate->iCommonActivityEndLeftSec, answer.iCommonActivityEndLeftSec);
}

// What each goal pays, by the id that claims it: the player may look at another activity when the answer comes.
PerLogin<std::map<CharId, RewardInfo>> goals;

// A day brings one kind of thing; the first that it has. The paid amount stays in the row, which the screen draws
// again.
Rewards payDay(CheckInReward& day) {
    // Doubling needs both the day's mark and a sufficient VIP rank. With a bet of 2, an amount of
    // 100 becomes 200 in the row itself, so paid() must run only once for a day; each branch
    // returns right after it.
    const bool doubled = day.m_uiIsDouble == 1 && day.m_uiLimitVipLevel <= getVipRank();
    const auto paid = [&](std::int64_t& amount) { return doubled ? amount *= day.m_uiBet : amount; };
    if (day.m_uiRewardGoodsID1)
        return rewardsOf(kindOf(day.m_eRewardGoodsStyle1), day.m_uiRewardGoodsID1, paid(day.m_uiRewardGoodsNum1));
    if (day.m_uiGolds != 0) return {{.kind = RewardKind::gold, .num = paid(day.m_uiGolds)}};
    if (day.m_uiDiamonds != 0) return {{.kind = RewardKind::diamond, .num = paid(day.m_uiDiamonds)}};
    if (day.m_uiExp != 0) return {{.kind = RewardKind::campExp, .num = paid(day.m_uiExp)}};
    return {};
}

// The rewards are worked out once, so what is shown is what was booked.
void addActivityReward(const RewardInfo& reward) {
    const Rewards won = rewardsOf(reward);
    applyRewards(won);
    showRewards(won, "领取成功，主人好棒");
}

// The day is marked as taken before anything is paid, so a second answer for the same day pays
// nothing. An id that the list doesn't hold is passed over.
void takeDay(MeiRChongZhiEnter::Answer& event, CharId id) {
    DayReward* day = rowWith(event.uiActivityDetailInfo, &DayReward::m_uiID, id);
    if (!day || std::exchange(day->uiIsGet, 1) == 1) return;
    addActivityReward(*day);
}

} // namespace

// On the wire a detail is either a bare number, the multiplier, or an object with all its fields.
// The number is tried first.
bool read(const Json& json, ActivityDetail& detail) {
    return read(json, detail.multiplier) || record::readFields(json, &detail, recordOf<ActivityDetail>());
}

// The reverse of read(): any multiplier but 0 is written as the bare number, and the object's
// other fields are then left out.
bool write(Json& json, const ActivityDetail& detail) {
    return detail.multiplier != 0 ? write(json, detail.multiplier)
                                  : record::writeFields(json, &detail, recordOf<ActivityDetail>());
}

// ---- activities ---------------------------------------------------------------------------------------------------

HANDLER(AcitvityList) { takeWindow(answer); }

// Renews only the info within the list that is already there; without a list there is nothing to
// renew, and the countdowns stay as well.
HANDLER(AcitvityGM) {
    if (!AcitvityListData) return;
    AcitvityListData->kInfo = answer.kInfo;
    takeWindow(answer);
}

// Books the reward without showing it, unlike the claims that go through addActivityReward().
HANDLER(AcitvityGet) { applyRewards(rewardsOf(answer.kRewardInfo)); }

// Goals of several activities pile up here; only one with the same id is replaced.
HANDLER(AcitvityNewInfoMsg) {
    for (const ActivityDetail& goal : answer.uiActivityDetailInfo) goals[goal.uiActivityID] = goal.RewardInfo;
}

// The answer is matched to its goal by the id in the request. Without the request, or for a goal
// that was never listed, nothing is booked.
HANDLER(AcitvityNewGetMsg) {
    const auto request = lr.sent<AcitvityNewGetMsg>();
    if (!request) return;
    if (const auto claimed = goals.find(request->uiActivityID); claimed != goals.end())
        addActivityReward(claimed->second);
}

HANDLER(MeiRChongZhiGet) {
    if (MeiRChongZhiEnterData) takeDay(*MeiRChongZhiEnterData, answer.uiActivityID);
}

HANDLER(MeiRLianXuChongZhiGet) {
    if (MeiRLianXuChongZhiEnterData) takeDay(*MeiRLianXuChongZhiEnterData, answer.uiActivityID);
}

// ---- sign-in ------------------------------------------------------------------------------------------------------

HANDLER(QianDaoGet) {
    constexpr CharId fee = "A034"_id;
    // The sign-in mark and the fee come before the checks below, so they are booked even when the
    // month's data isn't loaded or the day doesn't exist.
    if (answer.uiIsCheckIn == 1) roleDate->uiCheckInIsGet = 0;
    if (const auto request = lr.sent<QianDaoGet>(); request && request->uiType == SignIn::missedDay)
        player().m_uiMoney -= getSundryNum(fee);
    if (!QianDaoEnterData) return;
    auto& days = QianDaoEnterData->kCheckInRewardInfos;
    // Days count from 1: day 3 is entry 2. Both ends are checked before the subtraction, so day 0
    // can't wrap round to a huge index.
    if (answer.uiCheckDay < 1 || std::size_t(answer.uiCheckDay) > days.size())
        return logs::warning("the month has no day " + std::to_string(answer.uiCheckDay));
    const Rewards won = payDay(days[std::size_t(answer.uiCheckDay - 1)]);
    applyRewards(won);
    showRewards(won);
}

HANDLER(LoginReward) {
    if (player().m_kLandRewards.empty()) return;
    // The counter is raised first and its new value picks the reward: after day 2 this pays day 3.
    const int day = ++player().m_kLandRewards.front().uiDayNum;
    player().m_kLandRewards.front().bCanGet = false;
    applyRewards(rewardsOfLoginDay(day));
}

// ---- tasks --------------------------------------------------------------------------------------------------------

HANDLER(vitalityList) {
    total(player().m_uiScore, answer.uiWeekScore);
    total(player().m_kReward, answer.m_kReward);
    total(player().m_kVitalities, answer.m_kVitalities);
}

// Each chest of the daily activity has shown what it holds before.
static bool isChest(CharId task) {
    const ETaskType type = tb::Task[task].TaskType;
    return type == ETaskType::TT_JiFenHuanJiangLi || type == ETaskType::TT_ZhouJiFenHuanJiangLi;
}

// The tower shows its rewards one by one.
static bool isOfTower(CharId task) { return tb::Task[task].TaskType == ETaskType::TT_ChongYiBaiCeng; }

HANDLER(SendReward) {
    // One request may claim several tasks. Their rewards are gathered into one list, so that they
    // are booked and shown together, while each task is noted as claimed on its own.
    const auto request = lr.sent<SendReward>();
    if (!request) return;
    Rewards received;
    for (const CharId id : request->reward) {
        for (const Reward& reward : rewardsOf(tb::Task[id])) received.push_back(reward);
        player().m_kReward.push_back(id);
    }
    applyRewards(received);
    // The short message is only for requests made of nothing but chests. A chest claimed together
    // with another task gets the full display, and tower tasks alone get none here.
    if (std::ranges::all_of(request->reward, isChest)) return say("领取成功");
    if (!std::ranges::all_of(request->reward, isOfTower)) showRewards(received);
}

HANDLER(BuyWeekVitality) {
    total(player().m_uiScore, answer.uiScore);
    total(player().m_uiMoney, answer.uiMoney);
}

HANDLER(PushTaskMsg) {
    const TaskRow* task = tb::Task.find(answer.taskId);
    // Only status 0 raises a badge, and nothing here lowers one.
    if (!task || answer.status != 0) return;
    if (task->TaskClassify == ETaskClassify::TC_JiangLiRenWu) taskBadges.JiangLiRenWuTag = true;
    if (task->TaskClassify == ETaskClassify::TC_BeiJiangLiRenWu) taskBadges.BeiJiangLiRenWuTag = true;
}

// ---- flash sale ---------------------------------------------------------------------------------------------------

HANDLER(FlashSaleLottery) {
    total(player().m_uiMoney, answer.uiMoney); // with the diamonds among the prizes
    addItem(answer.uiItemId, answer.uiItemSize);
    if (!FlashSaleData) return;
    // The answer names prizes by id alone; what they are stands in the sale's data, hence the
    // check above.
    for (const CharId id : answer.uiData) {
        const PanicbuyRow* prize = rowWith(FlashSaleData->uiReward, &PanicbuyRow::ID, id);
        const std::optional<Reward> won = prize ? rewardOf(*prize) : std::nullopt;
        // Diamonds are left out because the balance taken above already holds them; booking them
        // here would count them twice.
        if (won && won->kind != RewardKind::diamond)
            applyRewards(rewardsOf(won->kind, won->id, prize->CardCount, won->lv));
    }
}

HANDLER(FlashSaleUpdate) {
    // The countdown belongs to the role's data, so this answer is ignored while there is none.
    if (roleDate) renew(roleDate->uiTimelyExtractRemainTime, answer.uiActivityRemainTime);
}
