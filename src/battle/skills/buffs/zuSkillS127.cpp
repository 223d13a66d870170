#include "battle/zuAction.h"

// Seals, one after another. A short one lets the next come sooner.
SKILL(zuSkillS127) {
    const double size = getSkillSrcScale() * target().model->isFlip();
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    Moment earlier;
    for (const Hit& hit : DamageSeqS()) {
        const Moment ended = play("zs", {.at = hit.target->position(), .scale = size}).ended();
        waitAny(after(5), earlier ? earlier : ended);
        addBuffer(*hit.target);
        earlier = ended;
    }
    waitAMoment(5);
}
