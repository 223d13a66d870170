#include "battle/zuAction.h"

// A spell on the first target. It hurts after 5 frames, or at the end of its art when that comes first.
SKILL(zuSkillS106) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    const Moment ended = play("mb", {.at = target().position()}).ended(), five = after(5);
    waitAny(ended, five);
    doDamage(target());
    shake(0.3, 5);
    wait(ended);
    wait(five);
    waitAMoment();
}
