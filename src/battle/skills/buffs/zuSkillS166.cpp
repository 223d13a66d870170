/*
 * Plays the same art 65 units above each hit's target, in the record's order with random pauses,
 * and adds no marks.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

// Something settles above one head after another.
SKILL(zuSkillS166) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    waitAMoment(2);
    for (const Hit& hit : DamageSeqS()) {
        play("zs", {.at = hit.target->position() + Vec2{0, 65}, .scale = 1});
        waitAMoment(chance::between(1, 3));
    }
    waitAMoment();
}
