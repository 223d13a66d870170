#include "battle/zuAction.h"

// A double clap for each hit: the second one hurts.
SKILL(zuSkillS297) {
    setProSpellEffect();
    playAction("spell");
    forEach(DamageSeqS(), 3, [&](const Hit& hit) {
        const Vec2 at = hit.target->position();
        play("mb01", {.at = at, .z = FU::Layer::L_ActionEffect + 1});
        playEffect('S');
        waitAMoment(3);
        play("mb02", {.at = at});
        doDamageSeq(hit, "attacked1", hit.isLast);
        shake(0.1, 3);
    });
    addBufferAll();
    waitAMoment();
}
