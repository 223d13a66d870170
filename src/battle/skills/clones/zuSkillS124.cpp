/*
 * Makes the giant from a copy of the actor's model with another picture, and shows it while the
 * call is still playing. Damage and marks come together with the blow, and the screen is reset
 * last.
 */
#include "battle/zuAction.h"

// A giant appears over the whole side and brings its fist down.
SKILL(zuSkillS124) {
    setProSpellEffect();
    const Vec2 place = findStrokePos(target().camp) - Vec2{0, 20};
    const Keep giant(actor().model->copyCardModel());
    // Hidden until picture, scale and place are set, so that no second actor is seen meanwhile.
    giant->setVisible(false);
    giant->changeShowTo("res/card/actor/A020.png");
    giant->setScale(1.5);
    giant->setZ(actor().model->z() + 1);
    giant->hideBlood();
    giant->setPosition(place);
    const Effect call = play("zs", {.at = place});
    playEffect('S');
    waitAMoment(4);
    moveScreenForASTK();
    giant->setVisible(true);
    wait(call.ended());
    waitAMoment(2);
    shake(1.4, 20);
    doDamageAll();
    addBufferAll();
    const Effect blow = play("mb", {.at = place});
    waitAMoment(4);
    giant.remove();
    wait(blow.ended());
    waitAMoment(4);
    resetScreen(12);
}
