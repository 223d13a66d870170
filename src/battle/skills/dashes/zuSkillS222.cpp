#include "battle/zuAction.h"

// A step forward, and it is gone; the first target feels where it went.
SKILL(zuSkillS222) {
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Vec2 prey = target().position();
    const Vec2 start = actor().position(), door = inFront(actor(), 70);
    wait(move(card, inFront(actor(), 25), 0.5));
    const Effect blink = play("zs", {.at = door, .scale = mirrored()});
    playEffect('S');
    wait(blink.ended());
    card.setVisible(false);
    play("mb", {.at = prey, .scale = artScale(target())});
    waitAMoment(6);
    doDamage(target());
    addBufferAll();
    waitAMoment(2);
    card.setVisible(true);
    wait(move(card, start, 2.5));
    waitAMoment(6.5);
}
