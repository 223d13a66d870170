/*
 * Lets the sign end before the screen moves, then strikes the first target and holds a looping net
 * there. The net has to be faded by hand, and the screen is reset only after that.
 */
#include "battle/zuAction.h"

// A plot that closes around the first target.
SKILL(zuSkillS184) {
    setProSpellEffect();
    playAction("spell");
    const Effect sign = play("zs");
    playEffect('S');
    wait(sign.ended());
    const Vec2 prey = target().position();
    moveScreenForASTK();
    play("mb01", {.at = prey});
    playEffect('H');
    waitAMoment(5);
    play("zs", {.at = prey, .z = FU::Layer::L_ActionEffect + 1});
    waitAMoment(2);
    addBufferAll();
    const Effect net = play("mb02", {.at = prey, .loops = true});
    waitAMoment(15);
    wait(net.fadeAway(0.3));
    resetScreen(5);
}
