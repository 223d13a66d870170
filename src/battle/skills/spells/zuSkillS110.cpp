#include "battle/zuAction.h"

// A seed of fire at the actor's hand; then all of them burn at once.
SKILL(zuSkillS110) {
    setProSpellEffect();
    target();
    playAction("spell");
    waitAMoment(4);
    const Effect seed = play("zs");
    wait(seed.cue());
    playEffect('S');
    wait(seed.ended());
    for (const cardData* card : targets())
        play("mb", {.at = card->position(), .scale = artScale(*card), .z = FU::Layer::L_AttackedEffect});
    waitAMoment(4);
    playEffect('H');
    doDamageAll();
    waitAMoment();
}
