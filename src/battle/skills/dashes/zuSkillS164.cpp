#include "battle/zuAction.h"

// Drops on the first target out of the sky, and strikes 4 frames later or with the end of the art.
SKILL(zuSkillS164) {
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Vec2 landing = target().position() + Vec2{0, 100};
    playActionAndWait("start2");
    playAction("jumpHit");
    playEffect('S');
    standAt(landing + Vec2{0, 500});
    const Moment landed = moveAt(card, landing, 1800);
    waitAMoment(1.5);
    const Moment ended = play("", {.on = &card}).ended(), four = after(4);
    playAction("jumpHit");
    waitAny(ended, four);
    addBufferAll();
    doDamage(target());
    playEffect('H');
    wait(ended);
    wait(four);
    wait(landed);
    standAt(actor().home);
    playAction("back2");
    waitAMoment();
}
