/*
 * Moves one looping dragon through the hits in order, laying body pieces during a flight and
 * dealing the hit on arrival.
 */
#include "battle/zuAction.h"

// A dragon flies from hit to hit, and its body follows.
SKILL(zuSkillS244) {
    setProSpellEffect();
    // Asked before any damage is dealt; the answer only lengthens the ending.
    const bool kills = isAllDead();
    const int side = actor().model->isFlip();
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    if (DamageSeqS().empty()) return;
    const Effect dragon = play("tsw01", {.scale = mirrored(), .z = FU::Layer::L_ActionEffect + 1, .loops = true});
    for (const Hit& hit : DamageSeqS()) {
        // Read from the dragon itself, so a flight starts where the last one ended.
        const Vec2 from = dragon->position(), to = hit.target->position();
        const double turn = rotationOf((to - from) * side), seconds = (to - from).length() / 1300;
        dragon->setRotation(turn);
        const Moment arrived = dragon.moveTo(to, seconds);
        const int count = pieces(from, to, 100);
        for (const Vec2 at : along(from, to, count, 1)) {
            play("tsw02", {.at = at, .turn = turn, .scale = mirrored()});
            // The pauses add up to the flight time, which at 1300 a second is 0.5 seconds for a
            // way of 650.
            waitAMoment(seconds / FU::_frameTimeDef / count);
        }
        wait(arrived);
        playEffect('H');
        doDamageSeq(hit);
    }
    dragon.remove();
    if (kills) waitAMoment(5);
    waitAMoment();
}
