#include "battle/zuAction.h"

// A sign burns into the ground below the first target.
SKILL(zuSkillS129) {
    setProSpellEffect();
    waitAMoment(3);
    playEffect('S');
    waitAMoment(1);
    play("mb", {.at = target().position() - Vec2{0, 80}});
    waitAMoment(1);
    addBufferAll();
    doDamage(target());
}
