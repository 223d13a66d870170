/*
 * Tells what the player has won, what is open and whether a battle may start, and keeps the
 * client's copy of that progress up to date. Progress lives in player().m_kStageInfo and is set
 * against the rows of tb::Stage. stageIsEnd() wants at least one win, stageIsOpen() wants that of
 * the stage in CompleteSceneID, and the chapter checks build on both. stageIsFight() joins the
 * checks before a battle; star tasks and jumps to the stage page follow.
 */
#include "model/stages.h"

#include "core/DF/levels.h"
#include "core/Layers.h"
#include "core/notices.h"
#include "core/pages.h"
#include "core/util.h"
#include "model/guideStep.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/params/dialogs.h"
#include "model/params/stages.h"
#include "model/tasks.h"
#include "tables/Group.h"
#include "tables/Task.h"

#include <algorithm>

namespace {

const std::vector<const StageRow*>& chapterOf(const StageRow& stage) {
    return getStageTab(stage.StageType, stage.Chapter);
}

bool isStarStage(EStageType type) {
    return type == EStageType::StageCommon || type == EStageType::StageElite || type == EStageType::StageGirl;
}

// The tutorial gives the player some battles before their entry items.
bool entersWithoutItem() {
    const int step = GuideStep::stored();
    return step == 10904 || step == 10905 || guideStep.BossSuiPianTag;
}

} // namespace

// ---- progress -----------------------------------------------------------------------------------------------------

StageInfo* getStageInfo(CharId stage) {
    // Null before login and for a stage without progress. The pointer leads into the player's
    // record, and countDefeat() may move the rows when it adds one, so don't keep it.
    return hasPlayer() ? rowWith(player().m_kStageInfo, &StageInfo::uiStageID, stage) : nullptr;
}

bool stageIsEnd(CharId stage) {
    const StageInfo* progress = stage ? getStageInfo(stage) : nullptr;
    // No stage at all counts as won, which is how stageIsOpen() opens a stage without a
    // CompleteSceneID. A row alone is not enough: countDefeat() makes rows without a win.
    return !stage || (progress && progress->uiWinTotal > 0);
}

bool stageIsOpen(const StageRow& stage) { return stageIsEnd(stage.CompleteSceneID); }

bool stageWinIsFirst(CharId stage) {
    const StageInfo* progress = getStageInfo(stage);
    // Exactly one win on record, so ask after the win has been counted; before that this is false.
    return progress && progress->uiWinTotal == 1;
}

int getPointsStar(CharId stage) {
    const StageInfo* progress = getStageInfo(stage);
    return progress ? progress->uiStar : 0;
}

int getUnityStar(const StageRow& stage) {
    int sum = 0;
    for (const StageRow* one : chapterOf(stage)) sum += getPointsStar(one->ID);
    return sum;
}

int getAllPassingUnityStar() {
    int sum = 0;
    for (const StageInfo& progress : player().m_kStageInfo)
        if (const StageRow* stage = tb::Stage.find(progress.uiStageID); stage && isStarStage(stage->StageType))
            sum += progress.uiStar;
    return sum;
}

CharId getLast(EStageType type) {
    const StageRow* last = nullptr;
    // Pairs compare the chapter first: 3-1 beats 2-9. What counts is being open, so the result may
    // be a stage not yet won.
    for (const StageRow* stage : tb::StageOfType.all(type))
        if (stageIsOpen(*stage) &&
            (!last || std::pair(stage->Chapter, stage->Stage) > std::pair(last->Chapter, last->Stage)))
            last = stage;
    return last ? last->ID : CharId{};
}

void findFurthest() {
    player().m_uiStageID = getLast(EStageType::StageCommon);
    player().m_uiStageExID = getLast(EStageType::StageElite);
}

void advanceTo(const StageRow& won) {
    if (won.StageType != EStageType::StageCommon && won.StageType != EStageType::StageElite) return;
    CharId& furthest = won.StageType == EStageType::StageCommon ? player().m_uiStageID : player().m_uiStageExID;
    const StageRow* before = tb::Stage.find(furthest);
    // Moves only forward, so winning an old stage again changes nothing. If the stored stage has
    // no row, there is nothing to compare with and it stays.
    if (before && std::pair(won.Chapter, won.Stage) > std::pair(before->Chapter, before->Stage)) furthest = won.ID;
}

void countBattle(EStageType stage) {
    if (stage == EStageType::StageCommon) addVitality("V005"_id);
    if (stage == EStageType::StageElite) addVitality("V006"_id);
    if (stage == EStageType::StageHundred) addVitality("V007"_id);
    if (stage == EStageType::StageBoss) addVitality("V008"_id);
}

void countDefeat(CharId stage, int by) {
    const StageRow* row = tb::Stage.find(stage);
    if (!row || row->StageType != EStageType::StageBoss) return;
    StageInfo* progress = getStageInfo(stage);
    if (!progress) progress = &player().m_kStageInfo.emplace_back(StageInfo{stage});
    progress->uiLoseTotal += by;
}

void upDataStageInfo() {
    // Only the day's wins start again; totals and stars stay, so no stage closes.
    for (StageInfo& progress : player().m_kStageInfo) progress.uiWinDay = 0;
}

// ---- chapters -----------------------------------------------------------------------------------------------------

const StageRow* getStageID(int chapter, int stage, EStageType type) {
    const auto& stages = getStageTab(type, chapter);
    const auto found = std::ranges::find(stages, stage, &StageRow::Stage);
    return found == stages.end() ? nullptr : *found;
}

const StageRow& getFirstPoints(const StageRow& stage) { return *chapterOf(stage).front(); }
const StageRow& getLastPoints(const StageRow& stage) { return *chapterOf(stage).back(); }

// In a first chapter, with none before it, this gives the last stage of that same chapter.
const StageRow& getLastStageByChapter(const StageRow& stage) {
    const auto& before = getStageTab(stage.StageType, stage.Chapter - 1);
    return before.empty() ? getLastPoints(stage) : *before.back();
}

// A chapter whose first stage needs nothing is open at once. A later one that does need something
// wants the last stage of the chapter before it won and its own first stage open.
bool unityIsOpen(const StageRow& stage) {
    if (stage.StageType == EStageType::StageBoss) return true;
    if (stage.StageType == EStageType::StageCommon && stage.Chapter == 1) return true;
    const StageRow& first = getFirstPoints(stage);
    if (!first.CompleteSceneID) return true;
    // Here the needed stage has only to be open, not won as stageIsOpen(first) would demand.
    if (stage.StageType == EStageType::StageElite && stage.Chapter == 1) {
        const StageRow* needed = tb::Stage.find(first.CompleteSceneID);
        return needed && stageIsOpen(*needed);
    }
    const StageRow& before = getLastStageByChapter(first);
    if (before.ID != first.ID && !stageIsEnd(before.ID)) return false;
    return stageIsOpen(first);
}

bool unityIsFulfilledForType(int chapter, EStageType type) {
    // The search for stage 1 comes first because back() must not be called on an empty chapter.
    return getStageID(chapter, 1, type) && stageIsEnd(getStageTab(type, chapter).back()->ID);
}

bool fightStageIsPlayCartoon(const StageRow& stage) {
    return stage.StageType == EStageType::StageCommon && stage.Chapter > 1 && stage.Stage == 1 && !stageIsEnd(stage.ID);
}

std::vector<const StageRow*> getDropStageForCard(CharId drop) {
    const auto drops = [drop](CharId wave) {
        const GroupRow* group = tb::Group.find(wave);
        return group && std::ranges::find(group->DropID, drop) != group->DropID.end();
    };
    std::vector<const StageRow*> stages;
    // A stage is listed once, however many of its waves drop the thing; a wave without a Group row
    // drops nothing.
    for (const StageRow& stage : tb::Stage)
        if (std::ranges::any_of(stage.Group, drops)) stages.push_back(&stage);
    return stages;
}

// ---- before a battle ----------------------------------------------------------------------------------------------

bool isStamina(CharId stage, int battles) { return player().m_uiStamina >= tb::Stage[stage].PowerExpend * battles; }

bool isNeedItem(CharId stage) {
    const StageRow& row = tb::Stage[stage];
    return !row.NeedItemID || getItemNum(row.NeedItemID) >= row.ConsumeCounts;
}

bool isSaoDangNeedItem(CharId item, int count) { return getItemNum(item) >= count; }

bool hasRoom() {
    const bool items = itemBagIsFull(), cards = cardBagIsFull();
    if (items || cards) notice(!cards ? "itemIsFull" : !items ? "cardIsFull" : "itemAndCardIsFull");
    return !items && !cards;
}

// The order decides which reason the player hears, as only the first failing check speaks. A null
// stage is refused silently, and hasRoom() gives its own notice.
bool stageIsFight(const StageRow* stage) {
    if (!stage) return false;
    const auto refuse = [](auto tell) {
        tell();
        return false;
    };
    if (getCampLv(0) < stage->LevelLowerLimit)
        return refuse([&] { say(std::to_string(stage->LevelLowerLimit) + "级开放"); });
    const StageInfo* progress = getStageInfo(stage->ID);
    // No progress means no wins today. With a limit of 3, two wins leave 1 and three leave 0,
    // which refuses; losses from countDefeat() use up nothing here.
    if (stage->LevelUpperLimit - (progress ? progress->uiWinDay : 0) <= 0)
        return refuse([] { say("挑战次数已到达上限"); });
    if (!isStamina(stage->ID, 1)) return refuse([] { pages::show("popTiliBuzuLayout", {}, Layers::dialog); });
    if (!isNeedItem(stage->ID) && !entersWithoutItem())
        return refuse([&] { say(getItem(stage->NeedItemID).Name + "不足"); });
    return hasRoom();
}

// ---- star rewards -------------------------------------------------------------------------------------------------

std::vector<const TaskRow*> nextStarRewards(int most) {
    // A copy, so sorting it leaves the table's own list alone.
    auto all = tb::TaskOfType.all(ETaskType::TT_TongGuanDeXing);
    util::powerSort(all, util::rising(&TaskRow::TaskConditionValue), util::rising(&TaskRow::ID));
    std::vector<const TaskRow*> listed;
    for (const TaskRow* task : all)
        if (int(listed.size()) < most && !getTaskIsReward(task->ID)) listed.push_back(task);
    // Only the first ten go by priority, highest first, then by goal. With 14 listed, the last
    // four keep their rising goals; with 6, min() keeps tenth inside the list and all six are
    // sorted.
    const auto tenth = listed.begin() + std::ptrdiff_t(std::min<std::size_t>(listed.size(), 10));
    std::ranges::stable_sort(listed.begin(), tenth, {}, [](const TaskRow* task) {
        return std::pair(-int(task->TaskPriority), task->TaskConditionValue);
    });
    return listed;
}

std::vector<const TaskRow*> getAllStarReward(int count, int extra) {
    // Tasks already rewarded count in this total. With count 10 and extra 1, ten tasks in all give
    // an empty list, and eleven give up to ten entries.
    const int all = int(tb::TaskOfType.all(ETaskType::TT_TongGuanDeXing).size());
    return all < count + extra ? std::vector<const TaskRow*>{} : nextStarRewards(count + extra - 1);
}

bool getNewStarReward() {
    // The list leaves out rewards already taken, so a goal reached here is still to be claimed.
    return std::ranges::any_of(getAllStarReward(),
                               [](const TaskRow* task) { return GetTaskProgress(*task) >= task->TaskConditionValue; });
}

std::vector<const TaskRow*> getTowerTask() { return tb::TaskOfType.all(ETaskType::TT_ChongYiBaiCeng); }
bool getGuoJiaRed() { return player().m_kNationStageRedFlag == 1; }

void jumpToPoints(CharId stage) {
    if (!stageIsOpen(tb::Stage[stage])) return notice("HARDMSG_0130");
    pages::push("pointsLayout", PointsTarget{.stage = stage, .showsChapters = false, .isPointedAt = true});
}

// Unlike jumpToPoints(), this opens the page even for a closed stage; chapter serves only to stop
// where there are no bosses.
void jumpToBossFight(CharId stage, int chapter) {
    if (getPlayerLv() < DF::LEVEL_LIMIT_BOSS) return say("Boss" + std::to_string(DF::LEVEL_LIMIT_BOSS) + "级开启");
    if (getStageTab(EStageType::StageBoss, chapter).empty()) return;
    pages::push("pointsLayout", PointsTarget{.stage = stage, .isPointedAt = true});
    if (!stageIsOpen(tb::Stage[stage])) notice("HARDMSG_0130"); // the list begins with the one before it
}
