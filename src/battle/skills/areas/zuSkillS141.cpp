#include "battle/zuAction.h"

// A crossbow that clears a whole row, with its cue or after 3 frames; the later of the two may cut the end short.
SKILL(zuSkillS141) {
    setProSpellEffect();
    const Vec2 row = findRollPos(target());
    face(row);
    const Effect bow = play("zs", {.turn = facing(row), .scale = mirrored()});
    wait(bow.cue());
    shootAndStepBack();
    playEffect('S');
    wait(bow.cue());
    waitAMoment(10);
    const Moment cue = play("mb", {.at = row}).cue(), three = after(3);
    waitAny(cue, three);
    playEffect('H');
    doDamageAll();
    faceFront();
    waitAny(cue->hasCome ? three : cue, after(5));
}
