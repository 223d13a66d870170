/*
 * After a warm-up, two strands run side by side: one rolls the card to its goal, plays the blast
 * and puts it home, the other times the hits.
 */
#include "battle/zuAction.h"

// Rolls across the field like a wheel. The hits fall as it comes near, and a blast ends it.
SKILL(zuSkillS140) {
    cardModel& wheel = *actor().model;
    const Vec2 goal = findStrokePos(target().camp);
    setProSpellEffect();
    wait(play("zs01", {.scale = mirrored()}).cue());
    playEffect('S');
    playAction("startRoll");
    waitAMoment(4);
    const Effect dust = play("zs02", {.loops = true});
    shake(1.5, 10);
    dust.moveTo(goal, 16 * FU::_frameTimeDef);
    const double way = (goal - wheel.position()).length();
    together({[&] {
                  wait(move(wheel, goal, 16, -1080));
                  dust.remove();
                  wait(play("zs03", {.at = goal}).ended());
                  standAt(actor().home);
                  playAction("back2");
              },
              [&] {
                  // At an even pace the hits begin 200 units before the goal: a way of 800 gives
                  // 16 * 0.75 = 12 moments. A way of 200 or less gives no delay and no division by
                  // zero.
                  waitAMoment(way > 200 ? 16 * (1 - 200 / way) : 0);
                  for (const Hit& hit : DamageSeqS()) {
                      waitAMoment(0);
                      doDamageSeq(hit);
                  }
              }});
    waitAMoment(2);
    resetScreen();
}
