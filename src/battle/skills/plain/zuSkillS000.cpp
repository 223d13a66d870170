#include "battle/zuAction.h"

// What a skill without a show of its own does.
SKILL(zuSkillS000) {
    setProSpellEffect();
    waitAMoment(12);
    doDamageAll();
    addBufferAll();
    waitAMoment();
    resetScreen();
}
