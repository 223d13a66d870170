/*
 * Finds the script of a stage by its ID, lets it fill a wave and returns the record. curRoleCardID
 * is set afresh before the GroupData method runs, since GuidedStage::begin asks line() for a
 * line-up that may contain it.
 */
#include "battle/scripts/scriptBase.h"

#include "model/PlayerRecord.h"
#include "tables/CardCut.h"

// A static inside the function exists from the first call on, so the registrations in other files
// can run in whatever order.
std::map<CharId, std::unique_ptr<scriptBase> (*)()>& scriptBase::scripts() {
    static std::map<CharId, std::unique_ptr<scriptBase> (*)()> all;
    return all;
}

std::unique_ptr<scriptBase> scriptBase::create(CharId stage) {
    const auto known = scripts().find(stage);
    if (known == scripts().end()) return nullptr;
    auto script = known->second();
    script->stage_ = stage;
    return script;
}

GroupRecord scriptBase::getFightGroupData(int group) {
    curRoleCardID = hasPlayer() && !player().m_kCamp.empty() ? player().m_kCamp.front().m_uiCardId : CharId{};
    // Without a player, or with a card that the table lacks, R001 leads.
    if (!tb::CardCut.find(curRoleCardID)) curRoleCardID = "R001"_id;

    WaveRecord wave({4, 3, 5, 2, 1}, EOrds_);
    wave.record().stageID = stage_;
    wave.record().groupNum = group;
    switch (group) {
    case 2: GroupDataTwo(wave); break;
    case 3: GroupDataThree(wave); break;
    // 0 or a number above 3 gives the first wave too.
    default: GroupDataOne(wave);
    }
    return wave.record();
}

void GuidedStage::begin(WaveRecord& wave, const Fighters& enemies, Talk afterFlight) const {
    wave.friends(line());
    wave.enemies(enemies);
    wave.own(5, "AFLY"_id).record.actionCallBack = afterFlight == talks;
    wave.own(5, "ABAS"_id);
}
