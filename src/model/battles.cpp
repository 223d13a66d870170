/*
 * Prepares a battle and opens its loading scene. `stageBattle` fills the shared `fightParam` and
 * returns the matching request; `safeCreateFightScene` is for afterwards, once the first wave
 * stands in `fightGroupData`.
 */
#include "model/battles.h"

#include "core/game.h"
#include "core/pages.h"
#include "model/formations.h"
#include "model/stages.h"

namespace FU {

BattleStart stageBattle(CharId stage, std::uint32_t uiHelpCID) {
    const StageRow& row = tb::Stage[stage];
    // The whole struct is replaced, so fields not named here fall back to their defaults and
    // nothing stays from the last battle.
    fightParam = {.uiCurrentStageID = stage,
                  .uiMaxGroup = int(row.Group.size()),
                  .uiOrder = battleOrder(&row),
                  .uiHelpCID = uiHelpCID,
                  ._stageIsNew = getPointsStar(stage) == 0};
    return {.uiStageID = stage, .uiGroup = 1, .uiOrder = fightParam.uiOrder, .uiHelpCID = uiHelpCID};
}

std::vector<int> battleOrder(const StageRow* stage) {
    if (!hasPlayer()) return FightParam{}.uiOrder;
    const EStageType type = stage ? stage->StageType : EStageType::StageCommon;
    // An empty or missing harem order falls through to the everyday one at the end.
    if (type == EStageType::StageGirl && player().haremBattle && !player().haremBattle->aiBattleForm.empty())
        return player().haremBattle->aiBattleForm;
    if (type == EStageType::StageMiGong) return getBuZhenTab(mazeTroop).kBattleForm;
    if (type == EStageType::StageGuoJia) return getBuZhenTab(nationTroop).kBattleForm;
    return player().m_uiBattleForm;
}

int firstWave(CharId stage) {
    const StageRow* row = tb::Stage.find(stage);
    // With `uiJumpTo` at 12 the climb starts at 13.
    return row && row->StageType == EStageType::StageHundred ? roleDate->towerProgressInfo.uiJumpTo + 1 : 1;
}

bool safeCreateFightScene(bool forceReplace) {
    const Scene* top = game.getCurScene();
    const bool isLoading = top && top->name == "fightLoadingUi";
    // A guide script may start without a wave.
    if (isLoading || (!game.isGuideScript && (!fightGroupData || fightGroupData->ActDefs.empty()))) return false;
    Ref<Scene> loading = pages::makeScene("fightLoadingUi");
    if (!loading) return false;
    // A battle on top is replaced, so that battles don't pile up on the scene stack.
    if (forceReplace || (top && top->name == "fightMainScene"))
        game.replaceScene(loading);
    else
        game.pushScene(loading);
    return true;
}

} // namespace FU
