#include "battle/zuAction.h"

// What splashes over from another blow: skills of this kind fall back to it.
SKILL(zuSkillS174) {
    playEffect('H');
    forEach(targets(), 0, [this](cardData* card) {
        const Effect splash = play("mb", {.at = card->position()});
        doDamage(*card);
        wait(splash.ended());
    });
    waitAMoment(9);
}
