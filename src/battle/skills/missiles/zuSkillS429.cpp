#include "battle/zuAction.h"

// A lance that reaches right through the first target. The cues are the swing and the hit.
SKILL(zuSkillS429) {
    setProSpellEffect();
    const Vec2 aim = target().position();
    face(aim);
    const Effect lance = play("", {.turn = turnTo(aim)});
    playEffect('S');
    wait(lance.cue());
    playAction("throwLance");
    wait(lance.cue());
    doDamage(target(), 1, "attacked2");
    shake();
    wait(lance.ended());
    playAction("back");
    waitAMoment(3);
    faceFront();
    waitAMoment();
}
