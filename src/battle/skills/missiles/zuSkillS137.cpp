#include "battle/zuAction.h"

// A slow, long throw: the picture itself reaches the target.
SKILL(zuSkillS137) {
    setProSpellEffect();
    playAction("throwAxe");
    waitAMoment(2);
    play("tsw", {.turn = turnTo(target().position()), .scale = 1.2 * artScale(), .speed = 0.6});
    playEffect('S');
    waitAMoment(3);
    doDamage(target());
    addBufferAll();
    waitAMoment();
}
