/*
 * Pays out tasks and activity chests, and sells the points missing from a full week. Claims are
 * kept as task ids in m_kReward, which both SendReward and the midnight step consult so that
 * nothing is paid twice. isFull decides on chests by points, and isOpen extends this to the other
 * tasks.
 */
#include "model/tasks.h"

#include "core/DF/levels.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/newDay.h"
#include "server/answers/festivals.h"
#include "server/answers/invitations.h"
#include "server/calendar.h"
#include "server/dealings.h"
#include "tables/Task.h"

#include <algorithm>

// Daily activity and tasks.

namespace {

enum Refusal { notDone = 8304, notToday = 8308, weekIsFull = 8450 };

// The chests of daily activity: four are filled each day, one in a week.
bool isOfDay(const TaskRow& task) { return task.TaskType == ETaskType::TT_JiFenHuanJiangLi; }
bool isOfWeek(const TaskRow& task) { return task.TaskType == ETaskType::TT_ZhouJiFenHuanJiangLi; }
// Daily chests go by the day's activity points, weekly ones by m_uiScore. getNowActPoint takes no
// account and so needs the scope set here.
bool isFull(LocalServer::Account& account, const TaskRow& chest) {
    const ActingFor theirs(account);
    return (isOfDay(chest) ? getNowActPoint() : player().m_uiScore) >= chest.TaskConditionValue;
}

// Of an invitation the server alone knows how far it has come.
bool isOpen(LocalServer::Account& account, const TaskRow& task) {
    if (isOfDay(task) || isOfWeek(task)) return isFull(account, task);
    // Rests on the order of the enum: classes before TC_JiangLiRenWu pass without a look at their
    // progress.
    return task.TaskClassify < ETaskClassify::TC_JiangLiRenWu ||
           invitationProgress(account, task) >= task.TaskConditionValue;
}

} // namespace

AT_MIDNIGHT(endChests) {
    if (getRoleLvByExp(player(account).m_uiEXP) < DF::LEVEL_LIMIT_VITALITY) return;
    // account.day is still the day that is ending, so the weeks differ only when midnight also
    // closes a week.
    const bool isNewWeek = weekOf(dayNumber()) > weekOf(account.day);
    Rewards left;
    for (const TaskRow& task : tb::Task) {
        const bool isEnding = isOfDay(task) || (isOfWeek(task) && isNewWeek);
        // Only chests that were filled but not claimed are sent, so points and claims must not
        // have been reset yet.
        if (isEnding && isFull(account, task) && std::ranges::count(player(account).m_kReward, task.ID) == 0)
            append(left, rewardsOf(task));
    }
    sendUnfetched(server, account, "活跃宝箱", left);
}

ANSWER(vitalityList) {
    answer.m_kVitalities = player(account).m_kVitalities;
    answer.m_kReward = player(account).m_kReward;
    answer.uiWeekScore = player(account).m_uiScore;
}

ANSWER(BuyWeekVitality) {
    constexpr int full = 600, pricePerPoint = 5, sunday = 7;
    demand(dayOfWeek() == sunday, notToday);
    PlayerRecord& role = player(account);
    // A score of 480 lacks 120 points and costs 600 diamonds. At 600 or more the price is not
    // positive and the purchase is refused.
    const int price = pricePerPoint * (full - role.m_uiScore);
    demand(price > 0, weekIsFull);
    demand(role.m_uiMoney >= price, noDiamonds);
    answer.uiScore = role.m_uiScore = full;
    answer.uiMoney = role.m_uiMoney -= price;
}

ANSWER(GetTaskMsg) {
    answer.taskClassify = request.taskClassify;
    for (const TaskRow& task : tb::Task)
        if (task.TaskClassify == request.taskClassify)
            answer.tasks.push_back({task.ID, invitationProgress(account, task), 0});
}

// All of them or none.
ANSWER(SendReward) {
    std::vector<CharId>& claimed = player(account).m_kReward;
    for (const CharId id : request.reward) {
        const TaskRow* task = tb::Task.find(id);
        // claimed does not grow during this first pass, so an id listed twice in the request has
        // to be caught by counting it there.
        const bool isNew = std::ranges::count(claimed, id) == 0 && std::ranges::count(request.reward, id) == 1;
        demand(task && isNew && isOpen(account, *task), notDone);
    }
    // Starts only once every id has passed, so a single bad one leaves the whole request unpaid.
    for (const CharId id : request.reward) {
        claimed.push_back(id);
        const ActingFor theirs(account); // some rewards depend on the player
        pay(account, rewardsOf(tb::Task[id]));
    }
}
