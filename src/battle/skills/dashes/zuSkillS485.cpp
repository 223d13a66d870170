/*
 * For each hit the half-transparent card is set on one side of the target and dashes through it to
 * the other.
 */
#include "battle/zuAction.h"

#include <numbers>

// Writes a character through the first target: a stroke for each hit, from all sides.
SKILL(zuSkillS485) {
    setProSpellEffect();
    const Vec2 prey = target().position();
    playEffect('S');
    waitAMoment(3);
    playActionAndWait("start2");
    // Leaves before the opacity changes, as there is no stroke to draw.
    if (DamageSeqS().empty()) return;
    actor().model->setOpacityToArm(150);
    for (const Hit& hit : DamageSeqS()) {
        // Hits count from 1, so four of them give 0, 90, 180 and 270 degrees.
        const double angle = 2 * std::numbers::pi * (hit.number - 1) / double(DamageSeqS().size());
        const Vec2 half = outwards(angle) * 280;
        standAt(prey - half);
        const Moment drawn = runOn(actor().model.get(), {easeExpoOut(moveTo(2 * FU::_frameTimeDef, prey + half))});
        waitAMoment(1);
        play("mb", {.at = prey, .turn = -angle * 180 / std::numbers::pi});
        playEffect('H');
        doDamageSeq(hit, "attacked1", hit.isLast);
        wait(drawn);
        waitAMoment(1);
    }
    actor().model->setOpacityToArm(255);
    waitAMoment(2);
    standAt(actor().home);
    playAction("back2");
}
