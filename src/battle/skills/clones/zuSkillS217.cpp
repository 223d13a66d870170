#include "battle/zuAction.h"

// A hook that drags its target before the actor; bosses stay where they are. Clean-up takes it home.
SKILL(zuSkillS217) {
    setProSpellEffect();
    const Vec2 prey = target().position(), before = inFront(actor(), 150);
    actor().model->setRotation(facing(prey));
    const Effect throwing = play("zs");
    playEffect('S');
    wait(throwing.ended());
    const Effect hook = play("mb", {.at = prey, .turn = turnTo(prey), .stays = true});
    playAction("hook");
    wait(hook.cue());
    doDamage(target());
    for (cardData* card : targets()) addBuffer(*card);
    if (!target().isBoss) moveAt(*target().model, before, 1500);
    wait(hook.moveTo(before, 5 * FU::_frameTimeDef));
    waitAMoment();
    hook.remove();
}
