#include "battle/zuAction.h"

// A long call; then the answer in the middle of the side that it is for.
SKILL(zuSkillS264) {
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(8);
    playEffect('S');
    waitAMoment(10);
    wait(play("mb", {.at = findStrokePos(target().camp)}).ended());
    addBufferAll();
    waitAMoment(4);
}
