/*
 * The bow sets the pace: its first cue starts the actor's shot, its second releases the arrow, and
 * the damage waits for the landing. The screen moved for the flight is put back at the end.
 */
#include "battle/zuAction.h"

// A mark settles on the first target; then the arrow comes, faster than the eye.
SKILL(zuSkillS144) {
    cardData& victim = target();
    const Vec2 aim = victim.position();
    setProSpellEffect();
    face(aim);
    const Effect bow = play("zs", {.turn = turnTo(aim)});
    playEffect('S');
    const Effect mark = play("mb01", {.at = aim, .loops = true});
    mark->run(sequence({moveTo(0.2, inFront(victim, -50)), moveTo(0.3, aim)}));
    wait(bow.cue());
    shootAndStepBack();
    wait(bow.cue());
    moveScreenForASTK();
    wait(play("tsw", {.at = towards(aim, 200), .turn = turnTo(aim), .loops = true}).flyTo(aim, 5500));
    const Effect burst = play("mb02", {.at = aim, .turn = turnTo(aim) - 180});
    // The mark settles by its own clock of 0.5 seconds, so what may be left of that is stopped
    // before it grows and fades.
    mark->stopActions();
    mark->run(scaleBy(0.5, 2));
    mark.fadeAway(0.5);
    doDamage(victim);
    addBuffer(victim);
    if (!victim.isBoss) victim.model->playAction("buffer1");
    shake();
    wait(burst.ended());
    faceFront();
    waitAMoment(2);
    resetScreen();
}
