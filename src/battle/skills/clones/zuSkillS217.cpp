#include "battle/zuAction.h"

// A hook that drags its target before the actor; bosses stay where they are. The clean-up takes it home.
SKILL(zuSkillS217) {
    setProSpellEffect();
    cardData& victim = target();
    const Vec2 prey = victim.position(), before = inFront(actor(), 150);
    face(prey);
    const Effect throwing = play("zs");
    playEffect('S');
    wait(throwing.ended());
    const Effect hook = play("mb", {.at = prey, .turn = turnTo(prey), .stays = true});
    playAction("hook");
    wait(hook.cue());
    doDamage(victim);
    addBufferAllToTarget();
    victim.model->setZ(FU::Layer::L_ActionUnit);
    if (!victim.isBoss) moveAt(*victim.model, before, 1500);
    wait(hook.moveTo(before, 5 * FU::_frameTimeDef));
    waitAMoment();
    hook.remove();
}
