#include "battle/zuAction.h"

// Needles of light prick every target at the same moment.
SKILL(zuSkillS233) {
    setProSpellEffect();
    target();
    playEffect('S');
    for (const cardData* card : targets()) play("zs", {.at = card->position() + Vec2{0, 5}, .scale = artScale(*card)});
    waitAMoment(0.5);
    doDamageAll();
    waitAMoment();
}
