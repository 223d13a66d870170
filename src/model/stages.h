#pragma once

#include "model/PlayerRecord.h"
#include "tables/Stage.h"
#include "tables/Task.h"

#include <vector>

// The campaign's rules: which chapters and stages are open, how many stars were won, whether a battle may be asked for.
// Chapters and stages count from 1 within their type.

// ---- progress -----------------------------------------------------------------------------------------------------
StageInfo* getStageInfo(CharId stage); // none before its first battle
bool stageIsEnd(CharId stage);         // won at least once; true for no stage at all
bool stageIsOpen(const StageRow& stage);
bool stageWinIsFirst(CharId stage); // asked once the settlement has counted the win
int getPointsStar(CharId stage);
int getUnityStar(const StageRow& stage); // of its whole chapter
int getAllPassingUnityStar();
CharId getLast(EStageType type);            // the furthest open stage, or none
void findFurthest();                        // of both campaigns, for the player's record
void advanceTo(const StageRow& won);        // the campaign moves on when this lies beyond the furthest stage so far
void upDataStageInfo();                     // a new day: no wins yet
void countBattle(EStageType);               // for the daily tasks
void countDefeat(CharId stage, int by = 1); // a boss's, as a challenge; none after all when the line-up rises again

// ---- chapters -----------------------------------------------------------------------------------------------------
// The stages of a chapter in order; none when there is no such chapter.
inline const std::vector<const StageRow*>& getStageTab(EStageType type, int chapter) {
    return tb::StageOfChapter.all(type, chapter);
}
const StageRow* getStageID(int chapter, int stage, EStageType type); // the row, whatever the name says
const StageRow& getFirstPoints(const StageRow& stage);
const StageRow& getLastPoints(const StageRow& stage);
// The last of the chapter before; in the first chapter its own last.
const StageRow& getLastStageByChapter(const StageRow& stage);
bool unityIsOpen(const StageRow& stage);
bool unityIsFulfilledForType(int chapter, EStageType type);
bool fightStageIsPlayCartoon(const StageRow& stage);
std::vector<const StageRow*> getDropStageForCard(CharId drop);

// ---- before a battle ----------------------------------------------------------------------------------------------
bool isStamina(CharId stage, int battles);
bool isNeedItem(CharId stage);
inline constexpr CharId sweepToken = "I036"_id; // pays for a stage that is won without a fight
bool isSaoDangNeedItem(CharId item, int count = 1);
bool hasRoom(); // in the bags; like the next, tells the player what is missing
bool stageIsFight(const StageRow* stage);

// ---- star rewards -------------------------------------------------------------------------------------------------
// Those that nobody has taken yet: the next ones, of which the first ten stand by importance.
std::vector<const TaskRow*> nextStarRewards(int most);
// All but one of so many; none when there aren't so many at all.
std::vector<const TaskRow*> getAllStarReward(int count = 10, int extra = 0);
bool getNewStarReward();
std::vector<const TaskRow*> getTowerTask();
inline constexpr int nationStagesFromLv = 50;
bool getGuoJiaRed(); // challenges of the nations are left today

void jumpToPoints(CharId stage); // opens the list of stages there
void jumpToBossFight(CharId stage, int chapter);
