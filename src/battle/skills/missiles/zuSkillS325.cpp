/*
 * The darts are for the eye: the damage runs beside them on its own clock and is tied to no single
 * dart. Their starts and aims are scattered at random, so two of them seldom share a path.
 */
#include "battle/skills/missiles/Homing.h"
#include "engine/base/random.h"

#include <array>
#include <numbers>

// Seven darts from around the actor to around the targets, however many they hit.
SKILL(zuSkillS325, Homing) {
    constexpr double angle = std::numbers::pi / 24;
    const Vec2 middle = findStrokePos(target().camp), start = actor().position();
    // Each coordinate is shifted by itself, which scatters the points over a square, not a circle.
    const auto near = [](Vec2 point, int distance) {
        return point + Vec2{double(chance::between(-distance, distance)), double(chance::between(-distance, distance))};
    };
    setProSpellEffect();
    playEffect('S');
    play("mb", {.at = middle, .scale = 1.2 * getSkillSrcScale()});
    bool hasShaken = false;
    together({[&] {
                  // The array gives nothing but the number of darts; its values are not used.
                  forEach(std::array<int, 7>{}, 0.4, [&](int) {
                      const Vec2 from = near(start, 150), aim = near(middle, 200);
                      const double seconds = (aim - from).length() / 3000, side = otherSide();
                      const Effect dart = play("tsw", {.at = from,
                                                       .turn = rotationOf(aim - from),
                                                       .scale = 1.5 * getSkillSrcScale(),
                                                       .loops = true});
                      // The dart hangs for a fifth of its flight time, turned from seconds into
                      // moments: 1500 away means 0.5 seconds of flight and 0.1 of waiting.
                      waitAMoment(seconds / 5 / FU::_frameTimeDef);
                      wait(curl(dart, aim, {side * angle, 0.15, side * angle, 0.75}, seconds));
                      playEffect('H');
                      // exchange returns the old value, so the screen shakes for the first dart
                      // that arrives and not for the other six.
                      if (!std::exchange(hasShaken, true)) shake(0.2, 3);
                  });
              },
              [&] {
                  waitAMoment(4);
                  doDamageAllSeq();
              }});
    waitAMoment(8);
    resetScreen();
}
