/*
 * Leads from a chosen stage to its battle by way of the shared `fightParam`. `begin` goes straight
 * to `fight`, or first asks for friends and opens the page for them; `fight` sends what
 * `fightParam` holds, and `enterBattle` follows a granted request.
 */
#include "screens/campaign/stageStart.h"

#include "core/pages.h"
#include "model/battles.h"
#include "model/hints.h"
#include "model/inventory.h"
#include "model/levels.h"
#include "model/stages.h"
#include "widgets/Screen.h"

namespace {

constexpr int friendsAssistFromLv = 7;

bool mayHaveHelper(const StageRow& stage) {
    return getPlayerLv() >= friendsAssistFromLv && stage.StageType != EStageType::StagePigs &&
           stage.StageType != EStageType::StageGold && stage.StageType != EStageType::StageGirl;
}

} // namespace

namespace stageStart {

void begin(Screen& from, CharId stage) {
    // Comes first, since `fight` takes the stage from `fightParam` and not from an argument.
    FU::stageBattle(stage);
    if (!mayHaveHelper(tb::Stage[stage])) return fight(from);
    from.send(AssistanceFriend{stage}, [](const auto&) { pages::push("assistFriend"); });
}

void fight(MLayoutProt& from, std::function<void(int)> refused) {
    const BattleStart firstWave{fightParam.uiCurrentStageID, FU::firstWave(fightParam.uiCurrentStageID),
                                fightParam.uiOrder, fightParam.uiHelpCID};
    from.send(
        firstWave, [](const auto&) { enterBattle(); }, std::move(refused));
}

void enterBattle() {
    // Read again after the answer, so `fightParam` must not change while the request is under way.
    const StageRow& stage = tb::Stage[fightParam.uiCurrentStageID];
    if (stage.ID == hints::challenged)
        for (const Hint hint : {Hint::challengeChapter, Hint::challengeStage}) hints::set(hint, false);
    FU::safeCreateFightScene();
}

} // namespace stageStart
