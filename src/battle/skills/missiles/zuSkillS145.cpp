/*
 * The damage waits for the missile to land, and the skill then lasts until the burst has ended.
 */
#include "battle/zuAction.h"

// One shot, thrown at the first target.
SKILL(zuSkillS145) {
    setProSpellEffect();
    playAction("throw");
    waitAMoment(1);
    playEffect('S');
    play("zs", {.flips = !actor().isEnemy()});
    waitAMoment(4);
    // The distance follows the size of the model: 140 at scale 1, 70 at scale 0.5.
    const Vec2 hand = inFront(actor(), 140 * actor().model->getAllScales()), aim = target().position();
    wait(play("tsw", {.at = hand, .turn = turnTo(aim), .loops = true}).flyTo(aim, 1500));
    const Effect burst = play("mb", {.at = aim});
    doDamage(target());
    addBufferAll();
    playEffect('H');
    wait(burst.ended());
    waitAMoment();
}
