/*
 * Takes the record's hits in order and marks each target three frames after its light, before the
 * next one is lit.
 */
#include "battle/zuAction.h"

// A light on one brow after another.
SKILL(zuSkillIS14) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    for (const Hit& hit : DamageSeqS()) {
        play("", {.at = hit.target->position()});
        simplePlayEffectWith("jinghua");
        waitAMoment(3);
        addBuffer(*hit.target);
    }
    addBufferAll();
    waitAMoment();
}
