#include "battle/zuAction.h"

// Shots: an arrow, a ball of fire, a stone. One for each hit, all from the same string.
SKILL(zuSkillAT01) {
    const Vec2 string = towards(target().position(), 140 * actor().model->getAllScales());
    forEach(DamageSeqS(), 4, [&](const Hit& hit) {
        const Vec2 aim = hit.target->position();
        playAction("shoot");
        actor().model->setRotation(facing(aim));
        playEffect('S');
        waitAMoment(1);
        play("zs", {.turn = turnTo(aim)});
        if (hit.damage) shake(0.04, 4);
        wait(
            play("tsw", {.at = string, .turn = turnTo(aim), .loops = true}).flyTo(aim, (aim - string).length() / 0.25));
        playEffect('H');
        addBuffer(*hit.target);
        if (hit.target->isDead) return;
        doDamageSeq(hit);
        play("mb", {.at = aim});
    });
    waitAMoment(4);
    actor().model->setRotation(0);
}
