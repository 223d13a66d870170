/*
 * The herd is sent off without waiting for it, and two strands then run side by side: one sheds
 * sparks until the herd has arrived, the other deals the hits at its own pace. Neither depends on
 * where the herd is when a hit falls.
 */
#include "battle/zuAction.h"

// Oxen on fire run across the field and shed sparks to all sides, while the hits fall one after another.
SKILL(zuSkillS300) {
    setProSpellEffect();
    target();
    playActionAndWait("spellBig");
    playEffect('S');
    const Vec2 beyond{0, 150.0 * actor().model->isFlip()};
    const Effect herd = play("tsw01", {.scale = 1, .flips = true, .loops = true});
    const Moment arrived = herd.flyTo(findEdgePos(opponents()) + beyond, 500);
    // A spark starts 50 from the herd and ends 500 from where the herd was at that moment. Its
    // flight and its longer fading start together, and nobody waits for them.
    const auto spark = [&](Vec2 way) {
        const Effect made = play("tsw02", {.at = herd->position() + way * 50,
                                           .turn = rotationOf(way),
                                           .scale = 1,
                                           .z = FU::Layer::L_ActionEffect1,
                                           .loops = true});
        made.moveTo(herd->position() + way * 500, 0.9);
        made.fadeAway(1.5);
    };
    together({[&] {
                  for (bool isDiagonal = true;; isDiagonal = !isDiagonal) {
                      // Arrival also ends the wait, and it is checked before the next sparks, so
                      // none are shed after it.
                      waitAny(after(2.4), arrived);
                      if (arrived->hasCome) return;
                      // The diagonal turns {1, 0} into {0.7, 0.7}, which is still about 1 long, so
                      // both patterns spread equally far.
                      for (const Vec2 way : {Vec2{1, 0}, Vec2{0, 1}, Vec2{-1, 0}, Vec2{0, -1}})
                          spark(isDiagonal ? Vec2{way.x - way.y, way.x + way.y} * 0.7 : way);
                  }
              },
              [&] {
                  waitAMoment(8);
                  shake(0.8, 2);
                  for (const Hit& hit : DamageSeqS()) {
                      doDamageSeq(hit);
                      waitAMoment(2);
                  }
              }});
}
