/*
 * Plays its effects around one middle and then lets two courses run side by side, one for the
 * rings and one for the hits.
 */
#include "battle/zuAction.h"

#include <numbers>

// Waves break in wider and wider rings around the middle of the side, while the hits fall one after another.
SKILL(zuSkillS236) {
    setProSpellEffect();
    const Vec2 middle = findStrokePos(target().camp) - Vec2{0, 20};
    const double size = getSkillSrcScale();
    play("zs", {.scale = size});
    playEffect('S');
    play("mb", {.at = middle, .scale = size});
    playAction("exposeQi");
    play("tsw", {.at = middle, .scale = size});
    waitAMoment(2);
    together({[&] {
                  // The radius grows with the count, to 110, 176 and 264, so neighbours stay about
                  // 138 apart along each ring.
                  for (const int count : {5, 8, 12}) {
                      for (int i = 1; i <= count; ++i) {
                          const double angle = 2 * std::numbers::pi * i / count;
                          const Vec2 out = outwards(angle) * (22.0 * count);
                          play("tsw", {.at = middle + out, .scale = size});
                      }
                      waitAMoment(2);
                  }
              },
              [&] {
                  for (const Hit& hit : DamageSeqS()) {
                      // The hits share 8 frames: four of them come 2 frames apart. Without hits
                      // the loop does not run, so nothing is divided by 0.
                      waitAMoment(8.0 / double(DamageSeqS().size()));
                      doDamageSeq(hit, "attacked1", hit.isLast);
                  }
              }});
    waitAMoment(2);
}
