#include "battle/zuAction.h"

// A blade leaves the hand and is in its target at the same moment.
SKILL(zuSkillS185) {
    setProSpellEffect();
    const Vec2 aim = target().position();
    play("zs", {.scale = mirrored()});
    playEffect('S');
    waitAMoment(5);
    playAction("throw");
    waitAMoment(3);
    const Effect burst = play("mb", {.at = aim, .scale = mirrored()});
    doDamage(target());
    playEffect('H');
    addBufferAll();
    wait(burst.ended());
    waitAMoment();
}
