#include "battle/zuAction.h"

// One long beam from behind the actor; its cue is the hit.
SKILL(zuSkillS173) {
    setProSpellEffect();
    target();
    const Vec2 middle = getMidPosWithCardData(), source = inFront(actor(), -100);
    const double turn = facingFromBehind(middle);
    wait(play("zs").cue());
    actor().model->setRotation(turn);
    playAction("shoot");
    playEffect('S');
    const Effect beam = play("tsw", {.at = source, .turn = turn, .scale = mirrored()});
    wait(beam.cue());
    playEffect('H');
    doDamageAll();
    wait(beam.ended());
    faceFront();
    waitAMoment(9);
}
