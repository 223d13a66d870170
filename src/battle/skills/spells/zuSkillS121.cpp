#include "battle/zuAction.h"

// Claws: one stroke after another, as many as the record has hits.
SKILL(zuSkillS121) {
    setProSpellEffect();
    playEffect('S');
    playAction("spellBig");
    for (const Hit& hit : DamageSeqS()) {
        play("zs", {.at = hit.target->position()});
        waitAMoment(3);
        doDamageSeq(hit);
    }
    addBufferAll();
    waitAMoment();
}
