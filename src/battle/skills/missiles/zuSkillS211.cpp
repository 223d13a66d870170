#include "battle/zuAction.h"

// A ghost drifts through the targets and home again. Nobody feels more than a chill.
SKILL(zuSkillS211) {
    isPlayAttackedAni = false;
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    const double way = (middle - start).length();
    const Effect ghost = play("zs", {.scale = 1, .loops = true});
    ghost->setOpacity(150);
    playEffect('S');
    shake(0.4, 4);
    wait(runOn(ghost.get(), {easeExpoIn(moveTo(way / 700, middle))}));
    doDamageAllSeq();
    addBufferAll();
    runOn(ghost.get(), {easeExpoOut(moveTo(way / 600, start))}, true);
}
