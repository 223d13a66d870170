#include "battle/zuAction.h"

// The actor's image swells and bursts; the actor steps out of it.
SKILL(zuSkillS148) {
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Keep image(card.copyCardModel());
    card.setVisible(false);
    image->setZ(card.z() + 1);
    play("zs");
    playEffect('S');
    waitAMoment(2);
    image->playAction("exposeQi");
    playEffect('S');
    waitAMoment(7);
    image->playFadeOut(0.2);
    shake();
    waitAMoment(2.4);
    shake();
    waitAMoment(1);
    card.setVisible(true);
    shake();
    addBufferAll();
    waitAMoment(11);
}
