/*
 * Finds the class that plays a record and creates its action. Classes enter a shared map by name
 * through Registration, and createActionWithID tries ever more general names until one is in it.
 */
#include "battle/fightMainScene.h"
#include "battle/zuAction.h"
#include "model/messages/GroupRecord.h"
#include "tables/Skill.h"

#include <map>

namespace zuActionManager {
namespace {

// Being local to the function, the map exists as soon as the first Registration needs it, in
// whatever order static objects are built.
std::map<std::string, Make, std::less<>>& modules() {
    static std::map<std::string, Make, std::less<>> all;
    return all;
}

const char* fallbackOf(const SkillRow* row) {
    switch (row ? row->SkillType : ESkillType::Common) {
    case ESkillType::CritHit: return "zuSkillS135";
    case ESkillType::SpurtBack: return "zuSkillS119";
    case ESkillType::SuckBlood: return "zuSkillS994";
    case ESkillType::Spurt: return "zuSkillS174";
    case ESkillType::SpurtS: return "zuSkillS454";
    case ESkillType::Multi: return "zuSkillS132";
    default: return "zuSkillS000";
    }
}

} // namespace

// emplace keeps the first entry if a name is registered twice.
Registration::Registration(const char* name, Make make) { modules().emplace(name, make); }

std::vector<std::string> names() {
    std::vector<std::string> all;
    for (const auto& [name, make] : modules()) all.push_back(name);
    return all;
}

Ref<zuAction> createActionWithID(fightMainScene& scene, const BattleAction& record) {
    const bool hasNobody = record.bAssCard && !scene.field.assistCardData; // nothing of what he does is seen
    const SkillRow* row = tb::Skill.find(record.ActID);
    const SkillRow* borrower = nullptr;
    // The order is the record's own name, that of SrcID, the fallback for the skill type, then
    // zuSkillS000. The last must be registered, or at() throws.
    std::string name = hasNobody ? "zuSkillS132" : (row ? "zuSkill" : "zu") + record.ActID.text();
    if (!modules().contains(name) && row && row->SrcID) {
        name = "zuSkill" + row->SrcID.text();
        borrower = row;
    }
    // borrower is passed on only when the class of SrcID is used, so it is dropped here.
    if (!modules().contains(name)) {
        name = fallbackOf(row);
        borrower = nullptr;
    }
    if (!modules().contains(name)) name = "zuSkillS000";
    const Ref<zuAction> action = modules().at(name)();
    action->init({&scene, &record, name, borrower});
    return action;
}

} // namespace zuActionManager
