/*
 * Strikes each target as many times as hitsOn tells. A boss takes bare blows six frames apart; any
 * other card faces a pale copy of itself, whose blows are timed by the blade's cues.
 */
#include "battle/zuAction.h"

#include <algorithm>

// Everybody is struck by an image of themselves. Bosses have none.
SKILL(zuSkillS128) {
    const Vec2 source = findStrokePos(target().camp) - Vec2{0, 200};
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(2);
    play("zs", {.at = source, .scale = getSkillSrcScale()});
    playEffect('S');
    waitAMoment(15);
    moveScreenForASTK();
    forEach(targets(), 0, [this](cardData* card) {
        if (card->isBoss) { // it has no image: the glass itself cuts it
            for (int left = hitsOn(*card); left > 0; --left) {
                waitAMoment(6);
                // The last argument is true on the final blow only: three hits give false, false,
                // true.
                doDamage(*card, 1, "attacked1", left == 1);
            }
            return;
        }
        const Keep image(card->model->copyCardModel());
        image->setPosition(inFront(*card, 160));
        image->setZ(card->model->z() + 1);
        image->setOpacityToArm(120);
        // The copy fights its own original, so it gets the opposite camp.
        image->camp = card->isEnemy() ? FU::friends : FU::enemy;
        for (int left = hitsOn(*card); left > 0; --left) {
            const Effect blade = play("", {.at = image->position(), .scale = mirrored(), .speed = 1.1, .art = "ty016"});
            blade->setOpacity(120);
            // Two waits on one blade take two cues: the first starts the knife, the second lands
            // the blow.
            wait(blade.cue());
            image->playAction("knife1")->setSpeed(2);
            wait(blade.cue());
            playEffectS("AT16"_id, 'S');
            doDamage(*card, 1, "attacked1", left == 1);
            wait(blade.ended());
        }
    });
    waitAMoment(5);
    resetScreen(10);
}
