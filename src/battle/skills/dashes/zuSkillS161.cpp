/*
 * Two looping effects, one on the card and one at the target, last until they are removed by hand
 * around the single cut.
 */
#include "battle/zuAction.h"

// A robber's way: in, one cut, and away.
SKILL(zuSkillS161) {
    setProSpellEffect();
    cardModel& robber = *actor().model;
    const Vec2 prey = target().position();
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    const Effect cloak = play("", {.loops = true, .on = &robber}), mark = play("mb", {.at = prey, .loops = true});
    // Stops 200 lower than the target when isFlip is 1, 200 higher when -1.
    wait(moveAt(robber, prey - Vec2{0, 200.0 * robber.isFlip()}, 2300));
    waitAMoment(3);
    playAction("knife1");
    cloak.remove();
    waitAMoment(3);
    doDamage(target());
    playEffect('H');
    waitAMoment(6);
    mark.remove();
    addBufferAll();
    wait(moveAt(robber, actor().home, 2300));
    waitAMoment();
}
