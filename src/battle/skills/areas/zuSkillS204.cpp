#include "battle/zuAction.h"

// Falls on the middle of the targets and strikes all of them at once.
SKILL(zuSkillS204) {
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    const double size = artScale(target()) * actor().model->isFlip();
    const Stand there{.at = middle, .turn = facing(middle), .scale = size};
    playAction("spellBig");
    playEffect('S');
    waitAMoment(5);
    play("tsw", there);
    waitAMoment(5);
    moveScreenForASTK();
    shake(0.3, 5);
    doDamageAll();
    playEffect('H');
    wait(play("mb", there).ended());
    addBufferAll();
    resetScreen(0);
}
