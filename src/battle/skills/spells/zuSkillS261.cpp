#include "battle/zuAction.h"

// Thunder on the first target that strikes all of them, after 3 frames or with the end of its art.
SKILL(zuSkillS261) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    const Moment ended = play("mb", {.at = target().position()}).ended(), three = after(3);
    waitAny(ended, three);
    doDamageAll();
    addBufferAll();
    playEffect('H');
    wait(ended);
    wait(three);
    waitAMoment();
}
