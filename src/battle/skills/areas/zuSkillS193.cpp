/*
 * Runs two courses side by side: fires that start at random places and moments around the hill,
 * and, from 10 frames on, the marks and the damage.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

// A hillside in flames: the more targets, the more fires, and the wider they spread.
SKILL(zuSkillS193) {
    setProSpellEffect();
    const double side = actor().model->isFlip();
    const Vec2 hill = getMidPosWithCardData() + Vec2{0, 150 * side};
    const int crowd = int(targets().size());
    // From 1 to most in either direction, never 0.
    const auto apart = [](int most) { return chance::between(1, most) * (chance::between(0, 1) ? 1.0 : -1.0); };
    playAction("spellBig");
    playEffect('S');
    waitAMoment(2);
    together({[&] {
                  // The vector serves only as a count. Three targets give 10 + 9 = 19 fires, at
                  // most 80 + 135 + 30 = 245 to either side of the hill and 40 + 105 = 145 above
                  // or below it.
                  forEach(std::vector<int>(std::size_t(10 + 3 * crowd)), 0, [&](int) {
                      const Vec2 at = hill + Vec2{apart(80 + 45 * crowd) + apart(30), apart(40 + 35 * crowd)};
                      waitAMoment(chance::fraction() * 12);
                      wait(
                          play("mb",
                               {.at = at, .turn = double(chance::between(-45, 44)), .scale = getSkillSrcScale() * side})
                              .ended());
                  });
              },
              [&] {
                  waitAMoment(10);
                  playEffect('H');
                  addBufferAll();
                  doDamageAllSeq();
              }});
    waitAMoment();
}
