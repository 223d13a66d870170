#include "battle/zuAction.h"

// A spear cast into the middle of the targets, where it bursts.
SKILL(zuSkillS254) {
    const Vec2 middle = getMidPosWithCardData();
    target();
    face(middle);
    playAction("throwAxe");
    playEffect('S');
    waitAMoment(2);
    const double size = 1.3 * getSkillSrcScale() * actor().model->isFlip();
    wait(play("tsw", {.turn = facing(middle), .scale = size, .loops = true}).flyTo(middle, 2300));
    playEffect('H');
    doDamageAll();
    for (cardData* card : targets()) CreateMbEffectOnCard(*card, "ty001", getSkillSrcScale());
    shake();
    addBufferAll();
}
