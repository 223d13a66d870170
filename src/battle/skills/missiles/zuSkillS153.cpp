#include "battle/zuAction.h"

// A throw that sweeps over everybody on its way.
SKILL(zuSkillS153) {
    setProSpellEffect();
    target();
    raiseTargets();
    playAction("throw");
    waitAMoment(5);
    const Effect sweep = play("zs", {.turn = turnTo(getMidPosWithCardData())});
    playEffect('S');
    strikeWith(sweep.ended(), 4, [this] {
        doDamageAll("attacked2");
        shake();
    });
    waitAMoment(5);
}
