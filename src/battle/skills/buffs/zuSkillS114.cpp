#include "battle/zuAction.h"

// Drums that put heart into the whole side: the marks show at 7 frames or with the art's end.
SKILL(zuSkillS114) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    const Moment ended = play("mb").ended();
    waitAny(ended, after(7));
    addBufferAll();
    waitAny(ended, after(7));
}
