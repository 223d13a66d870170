/*
 * Strikes one target with a charge turned towards it, in one of two courses chosen by the
 * distance. Either does the damage 10 frames after the charge starts, as 3 + 7 or as 6 + 4.
 */
#include "battle/zuAction.h"

// A charge of light that reaches 300 far: towards a distant target it slides first.
SKILL(zuSkillS180) {
    setProSpellEffect();
    const Vec2 aim = target().position();
    const double way = (aim - actor().position()).length();
    playAction("spellBig");
    playEffect('S');
    waitAMoment(3);
    const Effect charge = play("mb", {.turn = facing(aim), .scale = mirrored()});
    // At 420 the charge slides 120 and has 300 left to reach; at exactly 300 it stays.
    if (way > 300) {
        wait(charge.moveTo(towards(aim, way - 300), 3 * FU::_frameTimeDef));
        moveScreenForASTK();
        waitAMoment(7);
        doDamage(target());
        shake(0.5, 10);
    } else {
        waitAMoment(6);
        moveScreenForASTK();
        waitAMoment(4);
        doDamage(target());
        shake(0.3, 6);
    }
    playEffect('H');
    wait(charge.ended());
    resetScreen();
}
