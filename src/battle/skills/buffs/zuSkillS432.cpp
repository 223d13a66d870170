#include "battle/zuAction.h"

// First the marks of the actor's own side, then a spell that binds the first target, and the other side's.
SKILL(zuSkillS432) {
    cardData& victim = target();
    const Vec2 aim = victim.position();
    addBufferWithCamp(actor().camp);
    waitAMoment(4);
    playActionAndWait("spellBig");
    const Effect cast = play("zs", {.turn = facing(aim), .scale = 1.2 * mirrored()});
    playEffect('S');
    wait(cast.ended());
    const double size = 1.3 * artScale(victim);
    play("mb01", {.at = aim, .scale = size});
    playEffect('H');
    waitAMoment(6);
    playEffect('P');
    const Effect bond = play("mb02", {.at = aim, .scale = size, .z = FU::Layer::L_ActionEffect - 1, .loops = true});
    addBufferWithCamp(victim.camp);
    waitAMoment(17);
    bond.remove();
    waitAMoment(14);
}
