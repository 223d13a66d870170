/*
 * A copy of the card makes the run while the actor keeps its place, and is removed once it has
 * arrived. The copy is drawn above the effect, which lies two layers lower.
 */
#include "battle/zuAction.h"

// The actor stays; its soul rushes through the targets.
SKILL(zuSkillS169) {
    setProSpellEffect();
    target();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData(),
               end = towards(middle, (middle - start).length() + 600);
    const double turn = facingFromBehind(end);
    const Keep soul(actor().model->copyCardModel());
    soul->setZ(FU::Layer::L_ActionEffect + 1);
    soul->setRotation(turn);
    actor().model->setRotation(turn);
    addBuffer(actor());
    playEffect('S');
    waitAMoment(2);
    const Moment ended = play("zs", {.turn = turn, .scale = mirrored(), .z = FU::Layer::L_ActionEffect - 1}).ended();
    const Moment gone = move(*soul, end, 4.8), three = after(3);
    // The strike comes after three moments, or sooner if the effect is shorter; the run of 4.8
    // goes on meanwhile.
    waitAny(ended, three);
    playEffect('H');
    for (cardData* card : targets()) {
        doDamage(*card);
        addBuffer(*card);
    }
    wait(gone);
    soul.remove();
    wait(ended);
    waitAMoment();
}
