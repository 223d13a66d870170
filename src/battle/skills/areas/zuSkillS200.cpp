#include "battle/zuAction.h"

// The ground burns outwards from the actor, under everybody's feet.
SKILL(zuSkillS200) {
    target();
    setProSpellEffect();
    playEffect('S');
    const Stand ground{.at = actor().position() + Vec2{0, 50}, .z = FU::Layer::L_DeadBody - 1};
    play("_behind", ground);
    play("_front", ground);
    shake(0.8, 15);
    waitAMoment(4);
    doDamageAllSeq();
    waitAMoment(2);
}
