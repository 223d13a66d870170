#include "battle/zuAction.h"

// Jumps into the row of the first target and strikes all around.
SKILL(zuSkillS205) {
    setProSpellEffect();
    const Vec2 row = findRollPos(target());
    shake(0.2, 2);
    playEffect('S');
    playActionAndWait("start2");
    playAction("jumpHit");
    wait(move(*actor().model, row, 4));
    const Effect dust = play("zs01", {.at = row, .z = FU::_Layers::L_AttackedEffect});
    for (cardData* card : targets()) doDamage(*card);
    shake(0.3, 5);
    wait(dust.cue());
    wait(play("zs02", {.at = row, .z = FU::_Layers::L_StillUnit - 1}).ended());
    actor().model->setPosition(actor().home);
    playAction("back2");
    waitAMoment();
}
