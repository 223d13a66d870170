/*
 * Collects the waves of a battle from a script, a record already at hand or the server, and keeps
 * them by number. Whatever the source, put checks a record, and turns it round where needed,
 * before storing it. askAhead starts a chain: an answer stores its wave, then askAfter looks at
 * that wave and decides about the next.
 */
#include "battle/entry/Waves.h"

#include "battle/scripts/scriptBase.h"
#include "core/game.h"
#include "model/battles.h"
#include "tables/Stage.h"

#include <utility>

Waves::Waves() {
    // Replaces fightParam whole, and comes first because the lines below read the stage from it.
    if (game.isGuideScript) fightParam = {.uiCurrentStageID = "B000"_id};
    const bool isLesson =
        fightParam._stageIsNew && fightParam.uiCurrentStageID != "B000"_id; // whose script opens the game
    const auto script = game.isGuideScript || isLesson ? scriptBase::create(fightParam.uiCurrentStageID)
                                                       : std::unique_ptr<scriptBase>();
    if (script) {
        isScripted_ = true;
        fightParam.uiMaxGroup = script->uiMaxGroup;
        for (int group = 1; group <= script->uiMaxGroup; ++group) put(group, script->getFightGroupData(group));
    } else if (fightGroupData && !fightGroupData->ActDefs.empty()) {
        put(fightGroupData->groupNum, *fightGroupData);
    }
}

Waves::Waves(std::vector<GroupRecord> known) {
    int group = 0;
    for (const GroupRecord& record : known) put(++group, record);
}

const GroupRecord* Waves::find(int group) const {
    const auto found = all_.find(group);
    return found == all_.end() ? nullptr : &found->second;
}

void Waves::put(int group, GroupRecord record) {
    record.groupNum = group;
    GroupRecord wave = checked(std::move(record));
    // In a nation battle, anybody but the player named by charIdA sees the record turned round.
    const bool isOwn = hasPlayer() && player().m_uiCID == wave.charIdA;
    if (fightParam.bIsNationPvp && !isOwn) turnRound(wave);
    all_.insert_or_assign(wave.groupNum, std::move(wave));
}

Moment Waves::ask(int group) {
    const StageRow* stage = tb::Stage.find(fightParam.uiCurrentStageID);
    const BattleStart request{fightParam.uiCurrentStageID, group, FU::battleOrder(stage), fightParam.uiHelpCID};
    const Moment answered = std::make_shared<Signal>();
    // Takes the place of the request before it. A scripted wave keeps its script's record, and
    // answered comes after a refusal too, so whoever waits has to look with find.
    asking_.emplace(request, [this, group, answered](int result) {
        if (result == 0 && !isScripted_) put(group, *BattleStartData);
        answered->come();
    });
    return answered;
}

void Waves::askAhead() {
    isAskingAhead_ = true;
    askAfter(first());
}

void Waves::askAfter(int group) {
    const GroupRecord* wave = find(group); // none: it was refused, and the battle asks again when it gets there
    // With uiMaxGroup 3, a won wave 1 asks for 2; if 2 is lost, 3 is asked for just in a scripted
    // battle.
    isAskingAhead_ = wave && (isScripted_ || wave->bWin) && group < fightParam.uiMaxGroup;
    if (isAskingAhead_) ask(group + 1)->waiting.push_back([this, group] { askAfter(group + 1); });
}
