/*
 * The actor stops short of the victim, whose card swells and rises, then drops back before the
 * damage falls.
 */
#include "battle/zuAction.h"

// Runs up, tosses its victim into the air and slams it down.
SKILL(zuSkillS194) {
    setProSpellEffect();
    cardData& victim = target();
    cardModel& thrown = *victim.model;
    // A boss is not lifted, and with a zero offset the actor stops right on its place.
    const Vec2 place = victim.position(), up{0, victim.isBoss ? 0 : 200.0 * actor().model->isFlip()};
    playAction("shoot");
    playEffect('S');
    waitAMoment(2);
    wait(moveAt(*actor().model, place - up, 1700));
    play("zs", {.at = place - up, .scale = mirrored()});
    thrown.setZ(FU::Layer::L_ActionEffect + 1);
    // Kept so that the slam restores it: 0.5 swells to 1.4 and returns to 0.5.
    const double size = thrown.getAllScales();
    wait(runOn(&thrown, {spawn({scaleTo(0.15, 2.8 * size), moveBy(0.15, up)}),
                         spawn({scaleTo(0.05, size), moveBy(0.05, up * -1)})}));
    doDamage(victim);
    wait(play("mb", {.at = place, .scale = mirrored(), .z = FU::Layer::L_DeadBody - 1}).ended());
    wait(moveAt(*actor().model, actor().home, 1700));
    waitAMoment();
}
