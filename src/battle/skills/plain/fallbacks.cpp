#include "battle/fightMainScene.h"
#include "tables/Skill.h"

// What skills without a show of their own fall back to, by their kind (zuActionManager), and other records that show
// nothing but their hits.

SKILL(zuSkillS000) {
    const SkillRow* skill = tb::Skill.find(record().ActID);
    const bool isAssist = skill && skill->Type == EType::Assist;
    setProSpellEffect();
    waitAMoment(12);
    if (skill && !isAssist) doDamageAll();
    addBufferAll();
    waitAMoment();
    resetScreen();
}

SKILL(zuSkillS999) {
    setProSpellEffect();
    waitAMoment(12);
    doDamageAll();
    waitAMoment(10);
    resetScreen();
}

// The blow that made this one a critical hit belongs to the action before it.
SKILL(zuSkillS135) {
    addBufferAll();
    shake(0.3, 6);
}

SKILL(zuSkillS132) {}

namespace {

// All hits at once, and nobody winces.
class Reflex : public zuAction {
    void Logic() override {
        isPlayAttackedAni = false;
        doDamageAllSeq();
    }
};
const zuActionManager::Alike<Reflex> reflexes{"zuSkillASFB", "zuSkillS107"};

} // namespace

SKILL(zuSkillS119) { // thrown back at whoever struck
    isPlayAttackedAni = false;
    currentScene().field.words.placeBufferWordWithPos(actor().position(), EBufBit::strikesBack);
    doDamageAllSeq();
}
