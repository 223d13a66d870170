#include "battle/zuAction.h"

// A seat of honour below the first target; the marks come as it opens.
SKILL(zuSkillS452) {
    const Vec2 seat = target().position() - Vec2{0, 40};
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(5);
    const Effect opening = play("mb", {.at = seat});
    playEffect('S');
    wait(opening.cue());
    addBufferAll();
    wait(opening.ended());
    waitAMoment();
}
