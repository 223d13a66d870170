#include "battle/zuAction.h"

// A throw that sweeps over everybody on its way.
SKILL(zuSkillS153) {
    setProSpellEffect();
    target();
    for (cardData* card : targets()) card->model->setZ(FU::_Layers::L_ActionUnit);
    playAction("throw");
    waitAMoment(5);
    const Moment ended = play("zs", {.turn = turnTo(getMidPosWithCardData())}).ended(), four = after(4);
    playEffect('S');
    waitAny(ended, four);
    doDamageAll("attacked2");
    shake();
    wait(ended);
    wait(four);
    waitAMoment(5);
}
