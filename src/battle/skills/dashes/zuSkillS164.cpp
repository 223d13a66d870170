/*
 * The card is set 500 units above its landing point and falls while the blow already plays on it.
 */
#include "battle/zuAction.h"

// Drops on the first target out of the sky.
SKILL(zuSkillS164) {
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Vec2 landing = target().position() + Vec2{0, 100};
    playActionAndWait("start2");
    playAction("jumpHit");
    playEffect('S');
    standAt(landing + Vec2{0, 500});
    // 500 units at 1800 take about 0.28 seconds; the landing is waited for after the strike.
    const Moment landed = moveAt(card, landing, 1800);
    waitAMoment(1.5);
    const Effect blow = play("", {.on = &card});
    playAction("jumpHit");
    strikeWith(blow.ended(), 4, [this] {
        addBufferAll();
        doDamage(target());
        playEffect('H');
    });
    wait(landed);
    standAt(actor().home);
    playAction("back2");
    waitAMoment();
}
