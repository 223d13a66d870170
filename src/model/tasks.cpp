/*
 * Works out how far the player is with a task, which number completes it, whether it shows, and
 * whether a reward for activity points waits. Nothing is stored here: progress is computed from
 * the player's record at each call, while invitation tasks read the server's last answer.
 * GetTaskProgress and taskTarget belong together, since a type whose progress is only 0 or 1 needs
 * a target that 1 can reach.
 */
#include "model/tasks.h"

#include "core/util.h"
#include "model/album.h"
#include "model/harem.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/messages/activities.h"
#include "model/stages.h"
#include "tables/Task.h"
#include "tables/Vitality.h"

#include <algorithm>

namespace {

bool isLeader(const CardRow& card) { return card.ActorType == EActorType::ZhuJue; }

// Counts the held cards that pass the test, leaving out leaders. The test gets the held card and
// its table row, so it can combine the level of the one with the quality of the other.
template <class Belongs> std::int64_t countCards(Belongs belongs) {
    return std::ranges::count_if(player().m_kCards, [&](const CardInfo& card) {
        const CardRow& row = getCardForID(card.m_uiCardId);
        return !isLeader(row) && belongs(card, row);
    });
}

// Goes by the album's entries, not by the cards held now.
std::int64_t womenInAlbum() {
    return std::ranges::count_if(player().m_kVolume, [](const VolumeCard& card) {
        const CardRow& row = getCardForID(card.uiCardId);
        return row.CardSex == 1 && !isLeader(row);
    });
}

// Defeats count as much as wins: 3 wins and 2 defeats at one boss stage add 5. Progress for a
// stage without a table row is skipped.
std::int64_t bossBattles() {
    std::int64_t sum = 0;
    for (const StageInfo& progress : player().m_kStageInfo)
        if (const StageRow* stage = tb::Stage.find(progress.uiStageID);
            stage && stage->StageType == EStageType::StageBoss)
            sum += progress.uiWinTotal + progress.uiLoseTotal;
    return sum;
}

std::int64_t highestCamp() {
    int highest = 0;
    for (const CampPro& camp : player().kCampPro) highest = std::max(highest, camp.uiLv);
    return highest;
}

// Gives 0 as long as no answer has come, and for a task the answer doesn't list.
std::int64_t getInvitedTask(const TaskRow& task) { // the server counts these
    if (!GetTaskMsgData) return 0;
    const auto& tasks = GetTaskMsgData->tasks;
    const auto found = std::ranges::find(tasks, task.ID, &GetTaskMsg::Task::taskId);
    return found == tasks.end() ? 0 : found->value;
}

// A smaller rank is better, so a limit of 100 takes ranks 1 to 100. Without the first test, rank 0
// would pass every such limit.
bool isTopRank(int limit) { // 0: never fought there
    return player().m_uiArenaRanking > 0 && player().m_uiArenaRanking <= limit;
}

// An entry without a table row counts as not done, which is why getNowActPoint can look the row up
// again without a check.
bool isDone(const Vitality& done) {
    const VitalityRow* task = tb::Vitality.find(done.uiVitalityId);
    return task && done.uiDayNum >= task->TouchTimes;
}

} // namespace

bool getTaskIsReward(CharId task) { return std::ranges::find(player().m_kReward, task) != player().m_kReward.end(); }

// A task with a predecessor waits until that one's reward is taken; completing it is not enough.
// In a chain of three with the first one claimed, only the second shows.
bool taskIsShow(const TaskRow& task) {
    if (task.Activated == 0 || int(task.TaskClassify) == 0 || getTaskIsReward(task.ID)) return false;
    return !task.QianZhiID || getTaskIsReward(task.QianZhiID);
}

std::int64_t GetTaskProgress(const TaskRow& task) {
    switch (task.TaskType) {
    case ETaskType::TT_ZhangHaoDengJi: return getPlayerLv();
    case ETaskType::TT_ShouJiWuJiangShuLiang: return getVolumeNum();
    case ETaskType::TT_ShouJiNvXingWuJiangShuLiang: return womenInAlbum();
    case ETaskType::TT_HouGongZongDengJi: return getHaremBeautyLvs();
    // One star is enough here, while the next type passes on the count itself, measured against
    // the 3 in taskTarget.
    case ETaskType::TT_GuanQiaTongGuanZhangJie: return getPointsStar(task.TaskConditionID) > 0;
    case ETaskType::TT_GuanQiaSanXingTongGuanZhangJie: return getPointsStar(task.TaskConditionID);
    case ETaskType::TT_YongYouHaoYou: return player().m_iFriendNum;
    case ETaskType::TT_ShenBingZhi: return player().m_uiShenbing >= task.TaskConditionValue;
    case ETaskType::TT_ZhuJuePinZhi: return int(getLeaderLvWithHaremLv(player().m_uiHaremLv).Quality);
    case ETaskType::TT_KaPaiPinZhi:
        // One and the same card must meet both conditions: exactly this quality and at least this
        // level. A card of another quality doesn't count, even a higher one.
        return countCards([&](const CardInfo& card, const CardRow& row) {
                   return int(row.Quality) == task.TaskNeedValue && card.m_uiCardLv >= task.TaskConditionValue;
               }) > 0;
    case ETaskType::TT_LeiTaiPaiMing: return isTopRank(task.TaskConditionValue);
    case ETaskType::TT_ChongYiBaiCeng: return player().m_uiTowerPro;
    case ETaskType::TT_CanYuBOSS: return bossBattles();
    case ETaskType::TT_JunYingZuiGaoDengJi: return highestCamp();
    case ETaskType::TT_KaPaiPinJieCiShu:
        // Here TaskNeedValue is the level and TaskConditionValue the number of cards: with 40 and
        // 5, five cards of level 40 or more complete the task.
        return countCards([&](const CardInfo& card, const CardRow&) { return card.m_uiCardLv >= task.TaskNeedValue; });
    case ETaskType::TT_JiKaCeWanChengDu:
        // The range is checked before the value serves as an index; outside 1 to 11 the progress
        // is 0.
        return task.TaskNeedValue >= 1 && task.TaskNeedValue <= 11
                   ? getCardBoxProgress().cardBoxProgress[std::size_t(task.TaskNeedValue)]
                   : 0;
    case ETaskType::TT_TongGuanDeXing: return getAllPassingUnityStar();
    case ETaskType::TT_ShouJiNvJiang: return getBeautyActivityNum();
    case ETaskType::TT_YaoQingHaoYou:
    case ETaskType::TT_YaoQingHaoYou20Ji:
    case ETaskType::TT_YaoQingHaoYou30Ji:
    case ETaskType::TT_YaoQingHaoYou40Ji:
    case ETaskType::TT_YaoQingHaoYou50Ji:
    case ETaskType::TT_YaoQingHaoYou60Ji:
    case ETaskType::TT_BeiYaoQing:
    case ETaskType::TT_BangDingYaoQingMa: return getInvitedTask(task);
    default: return 0;
    }
}

// For the first three types GetTaskProgress has already used TaskConditionValue as a threshold and
// returns 0 or 1. With a rank limit of 100, a player at rank 80 has progress 1, which could never
// reach 100, so the target is 1.
std::int64_t taskTarget(const TaskRow& task) {
    switch (task.TaskType) {
    case ETaskType::TT_ShenBingZhi:
    case ETaskType::TT_KaPaiPinZhi:
    case ETaskType::TT_LeiTaiPaiMing: return 1;
    case ETaskType::TT_GuanQiaSanXingTongGuanZhangJie: return 3;
    default: return task.TaskConditionValue;
    }
}

// ---- daily activity -----------------------------------------------------------------------------------------------

int getNowActPoint() {
    int points = 0;
    for (const Vitality& done : player().m_kVitalities)
        if (isDone(done)) points += tb::Vitality[done.uiVitalityId].Reward;
    return points;
}

bool isHaveActivityGet() {
    if (player().m_kVitalities.empty()) return false;
    // A copy, so that the week's rewards can be appended without touching the table's own list.
    auto rewards = tb::TaskOfType.all(ETaskType::TT_JiFenHuanJiangLi);
    std::ranges::copy(tb::TaskOfType.all(ETaskType::TT_ZhouJiFenHuanJiangLi), std::back_inserter(rewards));
    // The loop tells day from week by position alone, so the four daily rewards must come first.
    // That holds as long as the week's reward asks for more points than they do.
    util::powerSort(rewards, util::rising(&TaskRow::TaskConditionValue), util::rising(&TaskRow::ID));
    constexpr std::size_t daily = 4; // the fifth is the week's
    const int today = getNowActPoint();
    for (std::size_t i = 0; i < rewards.size() && i <= daily; ++i) {
        const int points = i < daily ? today : player().m_uiScore;
        if (!getTaskIsReward(rewards[i]->ID) && points >= rewards[i]->TaskConditionValue) return true;
    }
    return false;
}
