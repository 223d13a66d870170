/*
 * The shaking belongs to the release of the arrow; damage, buffers and the hit sound wait until it
 * has landed.
 */
#include "battle/zuAction.h"

// A burning arrow into the middle of them.
SKILL(zuSkillS289) {
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    playAction("spell");
    face(middle);
    waitAMoment(4);
    playEffect('S');
    play("zs", {.scale = mirrored()});
    waitAMoment(4);
    shake(0.3, 6);
    playAction("shoot");
    wait(play("tsw", {.turn = turnTo(middle), .loops = true}).flyTo(middle, 1500));
    doDamageAllSeq();
    addBufferAll();
    playEffect('H');
    waitAMoment();
}
