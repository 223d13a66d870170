#include "battle/zuAction.h"

// One heavy blow after another, each with a flash of its own.
SKILL(zuSkillS215) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    for (const Hit& hit : DamageSeqS()) {
        play("zs", {.at = hit.target->position(), .scale = getSkillSrcScale(), .z = FU::Layer::L_ActionEffect + 1});
        playEffectS("S213"_id, 'S');
        waitAMoment(3);
        flashOn(*hit.target);
        doDamageSeq(hit);
        shake(0.3, 8);
        waitAMoment(4);
    }
    waitAMoment();
}
