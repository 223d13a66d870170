#include "battle/zuAction.h"

// Records that show little or nothing of their own; the clean-up does the rest.

SKILL(zuSkillS132) {}

SKILL(zuSkillS135) {
    addBufferAll();
    shake(0.3, 6);
}

SKILL(zuSkillS183) {
    setProSpellEffect();
    waitAMoment();
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS206) {
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS255) { addBufferAll(); }

SKILL(zuSkillS256) {
    playEffect('S');
    play("");
}

SKILL(zuSkillS415) {
    setProSpellEffect();
    playEffect('S');
    waitAMoment();
}
