/*
 * Prepares the pages before, during and after a battle. Some samples return a parameter; others
 * fill globals such as fightParam and return nothing, so they must run before their page is
 * opened. Nothing here resets those globals afterwards.
 */
#include "model/messages/battle.h"
#include "model/messages/fightParam.h"
#include "model/params/battle.h"
#include "model/params/formations.h"
#include "model/params/stages.h"
#include "tables/Stage.h"
#include "tests/pages/sample.h"

SAMPLE(pointsLayout) { return PointsTarget{.stage = "N003"_id}; }
SAMPLE(SaoDangLayout) { return SweepTarget{"N001"_id}; }
// The function handed over does nothing, so leaving the page leads nowhere.
SAMPLE(fightFailHuodong) {
    return AfterBattle{[] {}};
}
SAMPLE(fightCartoon) {
    return AfterBattle{[] {}};
}
SAMPLE(fightWin) {
    fightParam = {.uiCurrentStageID = "N003"_id};
    // A fresh answer drops what an earlier sample left, so the fields that aren't set below have
    // their defaults.
    BattleDropData = BattleDrop::Answer{};
    BattleDropData->uiStar = 2;
    BattleDropData->uiExp = 25;
    BattleDropData->uiGold = 240;
    BattleDropData->uiItemID = {"I501"_id, "I021"_id};
    BattleDropData->uiEquipID = {"E201"_id};
    BattleDropData->kCards = {{0, "W126"_id}};
    return {};
}
SAMPLE(fightFail) {
    fightParam = {.uiCurrentStageID = "N003"_id};
    return {};
}
SAMPLE(fightOver) {
    // The result of find() is used unchecked: the table must have a stage of this type.
    fightParam = {.uiCurrentStageID = tb::StageOfType.find(EStageType::StageHundred)->ID, .uiCurrentGroup = 37};
    return {};
}
SAMPLE(assistFriend) {
    fightParam = {.uiCurrentStageID = "N008"_id};
    // The third friend has an empty id in place of a leader's.
    AssistanceFriendData = AssistanceFriend::Answer{0,
                                                    {{1002, "R015"_id, "诸葛村夫", 88'888},
                                                     {1003, "R008"_id, "虎牢守夜人", 45'600},
                                                     {1004, {}, "青梅煮酒", 9'120}}};
    return {};
}
SAMPLE(BuZhengLayout) {
    return NationLineUp{.record = getBuZhenTab("GuoJiaZhenXing"), .kNation = {ECardNation::WeiGuo, ECardNation::WuGUO}};
}
