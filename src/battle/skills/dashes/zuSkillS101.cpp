/*
 * Damage falls 1.2 moments into a run of 3.6 that nobody waits for by itself; the later pause
 * covers the rest.
 */
#include "battle/zuAction.h"

// Rushes through the targets and beyond, and leaves two afterimages behind.
SKILL(zuSkillS101) {
    setProSpellEffect();
    // With the middle 400 units away, the end lies 1000 away on the same line.
    const Vec2 middle = getMidPosWithCardData(), end = towards(middle, (middle - actor().position()).length() + 600);
    face(end);
    const Effect wind = play("zs", {.turn = facing(end), .scale = mirrored()});
    playEffect('S');
    playAction("start2");
    wait(wind.cue());
    leaveAfterimages(end, 0.5, 1.5, 8);
    wind.moveTo(end, 0.3);
    move(*actor().model, end, 3.6);
    waitAMoment(1.2);
    doDamageAll("attacked2");
    shake();
    waitAMoment(8.4);
    standAt(actor().home);
    faceFront();
    waitAMoment(9);
}
