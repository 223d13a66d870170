/*
 * The card jumps to the halfway point, and the blow falls on the target while it returns. The
 * damage waits until the card is back.
 */
#include "battle/zuAction.h"

// An execution. Nothing saves whom it strikes.
SKILL(zuSkillS212) {
    isKillEverything = true;
    setProSpellEffect();
    // Halfway between (300, 200) and (500, 800) is (400, 500).
    const Vec2 start = actor().position(), prey = target().position(), half = (start + prey) * 0.5;
    const double turn = facing(prey);
    playEffect('S');
    playAction("jumpHit");
    face(prey);
    wait(play("zs01", {.turn = turn, .scale = mirrored()}).ended());
    standAt(half);
    wait(play("zs02", {.at = half, .turn = turn, .scale = mirrored()}).ended());
    moveScreenForASTK();
    const Effect blow = play("mb", {.at = prey + Vec2{0, 80}, .scale = 0.8 * artScale()});
    wait(move(*actor().model, start, 2));
    playEffect('H');
    faceFront();
    doDamageAll();
    shake(0.5, 15);
    wait(blow.ended());
    waitAMoment(2);
    resetScreen(0);
}
