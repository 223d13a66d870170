#include "battle/zuAction.h"
#include "engine/base/random.h"

// Scattered throws that burst one by one; what they spill clings to whom it hits.
SKILL(zuSkillS265) {
    setProSpellEffect();
    playAction("throw");
    playEffect('S');
    waitAMoment(3);
    forEach(DamageSeqS(), 0, [&](const Hit& hit) {
        waitAMoment(chance::between(0, 3));
        const Vec2 aim = hit.target->position(), hand = towards(aim, 140 * actor().model->getAllScales());
        const Effect shot = play("tsw", {.at = hand, .turn = turnTo(aim), .loops = true});
        wait(shot.moveTo(aim, chance::between(2, 5) * FU::_frameTimeDef));
        shot.remove();
        playEffect('H');
        wait(play("mb", {.at = aim}).ended());
        doDamageSeq(hit);
        addSpeBufToManaged(*hit.target, "loop", 180);
    });
    waitAMoment();
}
