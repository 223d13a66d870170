#include "battle/zuAction.h"

// A fire in the middle of them, and a flash on each.
SKILL(zuSkillS213) {
    setProSpellEffect();
    target();
    playAction("spell");
    play("mb", {.at = getMidPosWithCardData(), .z = FU::Layer::L_ActionEffect + 1});
    playEffect('S');
    waitAMoment(2);
    forEach(targets(), 0, [this](cardData* card) {
        doDamage(*card);
        if (!card->isBoss)
            wait(
                play("mb", {.at = card->position(), .scale = 2 * card->model->getAllScales(), .art = "ty002"}).ended());
    });
    waitAMoment(2);
}
