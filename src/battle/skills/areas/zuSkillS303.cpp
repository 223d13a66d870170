#include "battle/zuAction.h"

// A drain that strikes everybody and comes back to the actor.
SKILL(zuSkillS303) {
    setProSpellEffect();
    playActionAndWait("spell", 3);
    play("zs", {.scale = 1.2 * artScale()});
    playEffect('S');
    waitAMoment(4);
    for (cardData* card : targets()) {
        doDamage(*card);
        play("mb", {.at = card->position(), .scale = card->model->getAllScales() * scaleOf("AT02"_id)});
    }
    updateHp(actor());
    waitAMoment(7);
}
