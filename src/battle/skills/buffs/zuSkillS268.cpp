#include "battle/zuAction.h"

// A rumble that grows, and bursts with the marks.
SKILL(zuSkillS268) {
    setProSpellEffect();
    playEffect('S');
    play("zs");
    waitAMoment(2);
    shake(0.25, 2);
    waitAMoment(4);
    addBufferAll();
    shake(0.08, 5);
    playEffect('H');
    waitAMoment(5);
}
