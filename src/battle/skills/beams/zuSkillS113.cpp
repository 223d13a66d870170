/*
 * Runs two strands through together. One flies the sword to the middle, swaps it for the burst,
 * and gives out buffs before damage; the other lays the trail over the same way.
 */
#include "battle/zuAction.h"

// A sword of light with a trail; it bursts in the middle of them.
SKILL(zuSkillS113) {
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    const double turn = turnTo(middle), size = 0.85 * artScale();
    target();
    face(middle);
    setProSpellEffect();
    const Effect sword = play("tsw01", {.turn = turn, .scale = size, .loops = true});
    playEffect('S');
    together({[&] {
                  wait(sword.moveTo(middle, 4 * FU::_frameTimeDef));
                  // The sword loops, so it is removed by hand before the burst takes its place.
                  sword.remove();
                  const Effect burst = play("mz", {.at = middle, .scale = size});
                  addBufferAll();
                  doDamageAll();
                  shake();
                  playEffect('H');
                  wait(burst.ended());
              },
              [&] {
                  const int count = pieces(start, middle, 160, 2);
                  for (const Vec2 at : along(start, middle, count, 0)) {
                      play("tsw02", {.at = at, .turn = turn, .scale = size});
                      // The pauses share 2 frames between them, half the sword's flight: 8 pieces
                      // wait 0.25 each.
                      waitAMoment(2.0 / count);
                  }
              }});
    waitAMoment();
}
