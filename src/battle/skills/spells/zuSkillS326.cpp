#include "battle/zuAction.h"

// Charms that burst on their targets. Whoever is stunned keeps the stars over the head.
SKILL(zuSkillS326) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    waitAMoment(2);
    forEach(DamageSeqS(), 1, [&](const Hit& hit) {
        cardData& victim = *hit.target;
        wait(play("mb", {.at = victim.position(), .scale = getSkillSrcScale()}).ended());
        doDamageSeq(hit, "attacked1", hit.isLast);
        addBuffer(victim);
        if (victim.hasBuf(EBufBit::bound)) addSpeBufToManaged(victim, "mb_xunhuan");
        waitAMoment(5);
    });
    waitAMoment(5);
}
