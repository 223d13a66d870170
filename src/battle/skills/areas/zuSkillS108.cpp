/*
 * Plays a charge at the actor to its end, then brings a bolt and a hit to each target. The screen
 * moves only after the charge and is set back at the very end.
 */
#include "battle/zuAction.h"

// Thunder, once on each head.
SKILL(zuSkillS108) {
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(5);
    playEffect('S');
    // 84 grows with the model, so the effect keeps its place on a larger body.
    wait(play("zs", {.at = actor().position() - Vec2{0, 84 * actor().model->getAllScales()}}).ended());
    moveScreenForASTK();
    forEach(targets(), 0, [this](cardData* card) {
        const Effect bolt = play("mb", {.at = card->position(), .z = FU::Layer::L_ActionEffect + 1});
        playEffect('H');
        waitAMoment(2);
        flashOn(*card);
        doDamage(*card, 1, "attacked3");
        shake();
        wait(bolt.ended());
    });
    waitAMoment(9);
    resetScreen();
}
