/*
 * Card and wind cross the field together, then the landing effect, the damage and the way back
 * follow.
 */
#include "battle/zuAction.h"

// Sails over the field with the wind behind it, and lands among them.
SKILL(zuSkillS160) {
    const Vec2 goal = findStrokePos(target().camp);
    cardModel& sailor = *actor().model;
    setProSpellEffect();
    wait(play("zs").ended());
    const Effect wind = play("tsw", {.turn = turnTo(goal), .loops = true});
    playActionAndWait("start2");
    playAction("jumpHit");
    playEffect('S');
    waitAMoment(2);
    // Holds the jump's pose in flight; the resume after it lets the animation go on.
    sailor.cardArmatureNode().pause();
    // Not waited for: the wind takes the same five frame times.
    move(sailor, goal, 5);
    wait(wind.moveTo(goal, 5 * FU::_frameTimeDef));
    sailor.cardArmatureNode().resume();
    wind.remove();
    const Effect landing = play("mb", {.at = goal});
    waitAMoment(2);
    moveScreenForASTK();
    shake();
    playEffect('H');
    doDamageAll();
    wait(landing.ended());
    wait(move(sailor, actor().home, 3));
    playAction("back2");
    resetScreen();
}
