/*
 * One throw has two kinds of flight, chosen by chance, and both end in the same hit.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

// A halberd, thrown end over end. Now and then it flies straight.
SKILL(zuSkillS189) {
    setProSpellEffect();
    const Vec2 hand = inFront(actor(), 140 * actor().model->getAllScales()), aim = target().position();
    playAction("throw");
    playEffect('S');
    play("zs", {.scale = mirrored()});
    waitAMoment(4);
    const Effect halberd = play("tsw", {.at = hand, .turn = turnTo(aim), .loops = true});
    // Draws from 1 to 9 fly straight.
    const bool isStraight = chance::between(1, 100) < 10;
    // The straight flight takes longer with distance, while the spinning one always takes 0.5
    // seconds and makes two full turns.
    wait(isStraight ? halberd.flyTo(aim, 1500) : halberd.moveTo(aim, 0.5, -720));
    halberd.remove();
    doDamage(target());
    addBufferAll();
    playEffect('H');
    shake(0.4, 5);
    waitAMoment();
}
