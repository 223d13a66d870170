#include "battle/zuAction.h"

// The actor takes heaven's order, and the whole field feels it.
SKILL(zuSkillT492) {
    target();
    addBuffer(actor());
    playEffect('S');
    wait(play("zs02").ended());
    play("mb", {.at = findMinPos()});
    waitAMoment(7);
    shake(0.3, 4);
    doDamageAllSeq();
    waitAMoment(5);
}
