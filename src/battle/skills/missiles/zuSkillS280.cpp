/*
 * Five bursts follow a cubic Bezier curve, one after another, and the damage falls for all targets
 * together once the last has been set off.
 */
#include "battle/skills/missiles/Homing.h"

#include <numbers>

// Bursts along an arc, from the actor over the enemies to the edge of the screen.
SKILL(zuSkillS280, Homing) {
    constexpr double angle = std::numbers::pi / 6;
    setProSpellEffect();
    target();
    playActionAndWait("spell");
    playEffect('S');
    const int side = actor().model->isFlip();
    const Vec2 start = actor().position(), end = findEdgePos(opponents());
    // The two control points lie at 0.4 of the distance, turned by 30 and 60 degrees: 400 from the
    // actor if the edge is 1000 away.
    const Vec2 reach{0.4 * (end - start).length(), 0}, out = start + turned(reach, side * angle),
                                                       in = start + turned(reach, 2 * side * angle);
    for (int i = 1; i <= 5; ++i) {
        // It runs from 0.2 to 1, so no burst covers the actor and the fifth is exactly on the end.
        const double t = i / 5.0, u = 1 - t;
        const Vec2 at = start * (u * u * u) + out * (3 * t * u * u) + in * (3 * t * t * u) + end * (t * t * t);
        play("mb", {.at = at, .scale = 1, .z = FU::Layer::L_ActionEffect + 5 - i * side});
        waitAMoment(2);
    }
    addBufferAll();
    doDamageAll();
    waitAMoment(4);
    playEffect('H');
    waitAMoment();
}
