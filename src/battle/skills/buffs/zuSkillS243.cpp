#include "battle/zuAction.h"

// The same light for everybody at the same time.
SKILL(zuSkillS243) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    for (const cardData* card : targets()) play("zs", {.at = card->position()});
    waitAMoment(8);
    addBufferAll();
    waitAMoment();
}
