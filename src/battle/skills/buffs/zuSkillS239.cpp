#include "battle/fightMainScene.h"

// Chains around the first target, for as long as the actor goes on holding them.
SKILL(zuSkillS239) {
    setProSpellEffect();
    cardData& prisoner = target();
    const Vec2 at = prisoner.position();
    playAction("spell");
    playEffect('S');
    waitAMoment(6);
    wait(play("mb01", {.at = at}).ended());
    addBufferAll();
    if (!actor().hasBuf(EBufBit::channels) || !prisoner.hasBuf(EBufBit::spelled)) {
        wait(play("mb02", {.at = at}).ended());
        return waitAMoment();
    }
    const Effect chains =
        play("mb02", {.at = Vec2{}, .scale = getSkillSrcScale(), .loops = true, .on = prisoner.model.get()});
    chains->setOpacity(180);
    currentScene().lasting.keep({.effects = {chains}, .owner = &actor(), .bit = EBufBit::channels});
}
