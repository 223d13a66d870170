/*
 * Sends a shade through two flights for each hit: from the actor out to one side, then from a far
 * point in to its target, where it strikes at the second cue of the forks. The hit's number alone
 * decides the side and the angle, so the pattern is the same each time.
 */
#include "battle/zuAction.h"
#include "engine/scene/Director.h"

#include <cmath>
#include <numbers>

// The actor's shades leave the screen to both sides and swoop back from all around, one for each hit.
SKILL(zuSkillS488) {
    setProSpellEffect();
    playAction("makeClones");
    waitAMoment(3);
    playEffect('S');
    const Size screen = director.visibleSize();
    const Vec2 start = actor().position();
    forEach(DamageSeqS(), 2, [&](const Hit& hit) {
        const Vec2 prey = hit.target->position();
        // Even numbers go right, odd ones left. The angle starts at -60 degrees and grows by 36:
        // number 1 gives -24, number 5 gives 120, and number 10 comes round to the first again.
        // The distance is the screen's diagonal plus 400.
        const double side = hit.number % 2 ? -1 : 1, angle = (-60 + 36 * hit.number) * std::numbers::pi / 180,
                     far = std::hypot(screen.width, screen.height) + 400;
        const Keep shade(actor().model->copyCardModel());
        shade->setZ(actor().model->z() - 1);
        shade->setOpacityToArm(180);
        shade->setPosition(start + Vec2{50 * side, 0});
        const auto swoop = [&](Vec2 to, double speed) {
            // Speed is in units a second, so 3000 units at 1500 take 2 seconds.
            const double seconds = (to - shade->position()).length() / speed;
            wait(runOn(&*shade, {easeExpoOut(moveTo(seconds, to))}));
        };
        swoop({start.x + side * screen.width, (prey.y + start.y) / 2}, 1500);
        waitAMoment(2);
        const Vec2 from = findMinPos() + outwards(angle) * far, way = from - prey;
        shade->setPosition(from);
        shade->setRotation(rotationOf(prey - from));
        // Stops 200 units short of the target, on the line of approach: a way of (0, 1000) is cut
        // to (0, 200).
        swoop(prey + way * (200 / way.length()), 3000);
        const Effect forks = play("", {.speed = 1.1, .on = &*shade, .art = "ty018"});
        shade->playAction("forks")->setSpeed(1.5);
        wait(forks.cue());
        wait(forks.cue());
        playEffectS("AT18"_id, 'S');
        doDamageSeq(hit);
        shake(0.3, 3);
        wait(forks.ended());
    });
    waitAMoment(4);
}
