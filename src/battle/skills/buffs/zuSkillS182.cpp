#include "battle/zuAction.h"

// A sign in the sky above the actor comes down on each target.
SKILL(zuSkillS182) {
    setProSpellEffect();
    const double size = getSkillSrcScale();
    playAction("spell");
    const Effect sign = play("zs", {.at = actor().position() + Vec2{0, 550}, .scale = size});
    playEffect('S');
    wait(sign.ended());
    forEach(targets(), 2, [&](cardData* card) {
        const Vec2 at = card->position();
        wait(play("mb01", {.at = at, .scale = size}).cue());
        playEffect('H');
        wait(play("mb02", {.at = at, .scale = size}).ended());
        addBuffer(*card);
    });
    waitAMoment();
}
