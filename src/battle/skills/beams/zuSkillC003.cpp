/*
 * Turns the actor to the middle of its targets, plays one effect with a shake, then damages the
 * targets a moment apart.
 */
#include "battle/zuAction.h"

// A rainbow that pierces everybody, one after another.
SKILL(zuSkillC003) {
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    playEffect('S');
    face(middle);
    play("", {.turn = facing(middle), .scale = getSkillSrcScale() * actor().model->isFlip()});
    waitAMoment(6);
    shake(0.67, 10);
    for (cardData* card : targets()) {
        doDamage(*card);
        waitAMoment(1);
    }
    faceFront();
    waitAMoment();
}
