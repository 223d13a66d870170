/*
 * The card charges, strikes all targets under a close view and runs back; buffers come last.
 */
#include "battle/zuAction.h"

// Swells as it charges, and is seen from near each time.
SKILL(zuSkillS260) {
    setProSpellEffect();
    cardModel& king = *actor().model;
    const Vec2 start = actor().position(), goal = findStrokePos(target().camp);
    // The swelling fits the run: 1000 units take 0.5 seconds, half to grow, half to shrink to the
    // old size.
    const double seconds = (goal - start).length() / 2000, size = king.getAllScales();
    playEffect('S');
    play("zs", {.z = FU::Layer::L_CardBase});
    king.run(sequence({scaleTo(seconds / 2, 1.5 * size), scaleTo(seconds / 2, size)}));
    wait(moveAt(king, goal, 2000));
    zoomIn("s480");
    doDamageAll();
    wait(play("zs", {.at = goal, .z = FU::Layer::L_AttackedEffect}).ended());
    const Moment back = moveAt(king, start, 2000);
    resetScreen();
    wait(back);
    addBufferAll();
}
