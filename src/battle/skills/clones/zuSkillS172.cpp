/*
 * Gives each target a pale copy of the actor, which strikes until hitsOn is used up. A blow begins
 * only when the forks of the one before have ended.
 */
#include "battle/zuAction.h"

// A shade of the actor stands before each target and strikes it as often as the record says.
SKILL(zuSkillS172) {
    setProSpellEffect();
    playAction("makeClones");
    waitAMoment(4);
    playEffect('S');
    moveScreenForASTK();
    forEach(targets(), 0, [this](cardData* card) {
        const Keep shade(actor().model->copyCardModel());
        shade->setPosition(inFront(*card, 200));
        shade->setZ(card->model->z() + 1);
        // Sized like the target that it faces, not like the actor from which it was copied.
        shade->setScale(card->model->getAllScales());
        shade->setOpacityToArm(100);
        shade->camp = card->isEnemy() ? FU::friends : FU::enemy;
        for (int left = hitsOn(*card); left > 0; --left) {
            const Effect forks = play("", {.at = shade->position(), .scale = mirrored(), .speed = 1.1, .art = "ty018"});
            forks->setOpacity(100);
            shade->playAction("forks")->setSpeed(1.5);
            // The first cue is let pass; sound and damage belong to the second. The damage call's
            // last argument is true on the final blow only.
            wait(forks.cue());
            wait(forks.cue());
            playEffectS("AT18"_id, 'S');
            doDamage(*card, 1, "attacked1", left == 1);
            wait(forks.ended());
        }
    });
    waitAMoment(5);
    resetScreen(10);
}
