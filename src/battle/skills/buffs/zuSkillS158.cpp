#include "battle/zuAction.h"

// The ground answers the actor's call, after 8 frames or with the end of the art.
SKILL(zuSkillS158) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    const Moment ended = play("").ended(), eight = after(8);
    waitAny(ended, eight);
    shake();
    wait(ended);
    wait(eight);
    addBufferAll();
    waitAMoment(5);
}
