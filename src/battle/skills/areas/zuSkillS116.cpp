/*
 * Goes through the hits one by one and sends a star down near each target a frame before its
 * damage. The stars are not waited for, so they may overlap.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

// Stars fall around the targets, large and small, fast and slow.
SKILL(zuSkillS116) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    wait(play("", {.scale = 1.2 * artScale()}).ended());
    waitAMoment(2);
    for (const Hit& hit : DamageSeqS()) {
        const Vec2 near{double(chance::between(-30, 30)), double(chance::between(-30, 30))};
        // Sizes run from 0.8 to 1.6 times artScale(), speeds from 1.4 to 3.
        play("zs", {.at = hit.target->position() + near,
                    .scale = artScale() * chance::between(8, 16) / 10,
                    .speed = chance::between(7, 15) / 5.0,
                    .art = "s221"});
        waitAMoment(1);
        doDamageSeq(hit);
        CreateMbEffectOnCard(*hit.target, "ty002", scaleOf("AT02"_id));
        shake(0.3, 3);
        playEffect('H');
    }
    waitAMoment();
}
