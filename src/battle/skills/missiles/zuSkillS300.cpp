#include "battle/zuAction.h"

// Oxen on fire run across the field and shed sparks to all sides, while the hits fall one after another.
SKILL(zuSkillS300) {
    setProSpellEffect();
    target();
    playActionAndWait("spellBig");
    playEffect('S');
    const Effect herd = play("tsw01", {.scale = 1, .loops = true});
    const Moment arrived = herd.flyTo(findMinPos() + Vec2{0, 630.0 * actor().model->isFlip()}, 500);
    together({[&] {
                  for (bool isDiagonal = true; !arrived->hasCome; isDiagonal = !isDiagonal) {
                      waitAny(after(2.4), arrived);
                      if (arrived->hasCome) return;
                      for (const Vec2 way : {Vec2{1, 0}, Vec2{0, 1}, Vec2{-1, 0}, Vec2{0, -1}}) {
                          const Vec2 to = isDiagonal ? Vec2{way.x - way.y, way.x + way.y} * 0.7 : way;
                          const Effect spark = play("tsw02", {.at = herd->position() + to * 50,
                                                              .turn = rotationOf(to),
                                                              .scale = 1,
                                                              .z = FU::_Layers::L_ActionEffect1,
                                                              .loops = true});
                          spark.moveTo(herd->position() + to * 500, 0.9);
                          spark.fadeAway(1.5);
                      }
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
