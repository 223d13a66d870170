/*
 * An effect stands in for the card: it comes to the actor, the card is hidden, and the effect goes
 * on to the first target, where the card appears again and returns.
 */
#include "battle/zuAction.h"

// A shadow runs up from behind, swallows the actor, and spits it out at the first target.
SKILL(zuSkillS118) {
    cardModel& card = *actor().model;
    const Vec2 start = actor().position(), prey = target().position();
    const double size = 0.85 * mirrored(), turn = facing(prey);
    face(prey);
    setProSpellEffect();
    // As far behind the actor as the target is ahead: (300, 200) and (500, 800) give (100, -400).
    const Effect shadow = play("tsw", {.at = start * 2 - prey, .turn = turn, .scale = size, .stays = true});
    playEffect('S');
    wait(shadow.moveTo(start, 2 * FU::_frameTimeDef));
    card.setVisible(false);
    wait(shadow.moveTo(prey, 2 * FU::_frameTimeDef));
    shadow.remove();
    const Effect burst = play("mb", {.at = prey, .turn = turn, .scale = size});
    doDamageAll();
    updateHp(actor());
    playEffect('H');
    shake(0.5, 10);
    waitAMoment(2);
    standAt(prey - Vec2{0, 50});
    card.setVisible(true);
    wait(burst.ended());
    faceFront();
    wait(move(card, start, 2));
    waitAMoment();
}
