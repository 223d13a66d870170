#include "battle/zuAction.h"

// A banner rises below the first target and strikes as it unfolds.
SKILL(zuSkillS453) {
    setProSpellEffect();
    playAction("spell");
    const Effect banner = play("zs", {.at = target().position() - Vec2{0, 100}});
    playEffect('S');
    wait(banner.cue());
    doDamage(target());
    addBufferAllToTarget();
    wait(banner.ended());
    waitAMoment();
}
