#include "battle/zuAction.h"

// Walls that strike back: they stand as long as the actor's mark says.

SKILL(zuSkillC004) {
    setProSpellEffect();
    playEffect('S');
    play("mb00", {.at = findMinPos()});
    waitAMoment(28);
    const Stand there{.at = findStrokePos(actor().camp), .scale = 0.8 * mirrored()};
    wait(play("mb01", there).ended());
    const Effect wall = play("mb02", {.at = there.at, .scale = there.scale, .loops = true});
    addBuffer(actor());
    addFeedBacSkill(wall);
    waitAMoment();
}

SKILL(zuSkillS492) { // thorns that grow with each hit
    playActionAndWait("spellBig", 1);
    const Effect thorns = play("zs01", {.loops = true});
    playEffect('S');
    addBuffer(actor());
    addFeedBacSkill(thorns, 0.2);
    waitAMoment(5);
}
