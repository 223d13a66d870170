/*
 * Each hit runs in a strand of its own, begun two frames apart, where the damage waits until the
 * light has faded in.
 */
#include "battle/zuAction.h"

// A light gathers over each target before it strikes, and lingers.
SKILL(zuSkillS232) {
    constexpr Vec2 above{0, 30};
    setProSpellEffect();
    playAction("spellBig");
    const Effect call = play("zs", {.at = actor().position() + above});
    playEffect('S');
    wait(call.ended());
    forEach(DamageSeqS(), 2, [&](const Hit& hit) {
        const Vec2 at = hit.target->position() + above;
        hit.target->model->setZ(FU::Layer::L_ActionUnit);
        const Effect light = play("mb02", {.at = at, .z = FU::Layer::L_ActionUnit - 1, .loops = true});
        wait(light.fadeIn(0.5));
        playEffect('H');
        // Hits before the last show no death, so nobody falls while more blows are due.
        doDamageSeq(hit, "attacked1", hit.isLast);
        addBuffer(*hit.target);
        light.fadeAway(3);
        play("mb01", {.at = at});
    });
    waitAMoment(4);
}
