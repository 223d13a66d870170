/*
 * Raises two blades on the line to the middle of the targets, deals the damage to all at once,
 * then fades the blades.
 */
#include "battle/zuAction.h"

// Two blades of water rise before the actor, far out in the field.
SKILL(zuSkillS301) {
    setProSpellEffect();
    target();
    const Vec2 middle = getMidPosWithCardData();
    const double turn = turnTo(middle), size = scaleOf("S157"_id);
    raiseTargets();
    play("tsw", {.turn = turn, .z = FU::Layer::L_ActionEffect + 5});
    playEffect('S');
    waitAMoment(4);
    const auto rise = [&](double distance, int z) {
        return play(
            "tsw",
            {.at = towards(middle, distance), .turn = turn, .scale = size, .z = z, .stays = true, .art = "s157"});
    };
    // The second blade stands 200 * size further out and one layer lower: with a size of 0.5 they
    // are at 300 and 400.
    const Effect blades[] = {rise(300, FU::Layer::L_AttackedEffect),
                             rise(300 + 200 * size, FU::Layer::L_AttackedEffect - 1)};
    doDamageAll("attacked2");
    shake(0.2, 3);
    waitAMoment(7);
    for (const Effect& blade : blades) blade.fadeAway(2 * FU::_frameTimeDef);
    waitAMoment();
}
