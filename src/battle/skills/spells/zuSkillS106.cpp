#include "battle/zuAction.h"

// A spell on the first target.
SKILL(zuSkillS106) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    strikeWith(play("mb", {.at = target().position()}).ended(), 5, [this] {
        doDamage(target());
        shake(0.3, 5);
    });
    waitAMoment();
}
