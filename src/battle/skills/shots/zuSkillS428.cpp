/*
 * Every hit sends one missile from a common nest along a curve, and its damage follows on arrival.
 * The side it swings to is shared between the hits, so each choice builds on the one before.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

#include <cmath>
#include <numbers>

// A swarm: one after another swings out to a side and curls in on its target.
SKILL(zuSkillS428) {
    using std::numbers::pi;
    const Vec2 nest = findStrokePos(actor().camp) + Vec2{0, 70.0 * actor().model->isFlip()};
    const auto turned = [](Vec2 way, double angle) {
        return Vec2{way.x * std::cos(angle) - way.y * std::sin(angle),
                    way.x * std::sin(angle) + way.y * std::cos(angle)};
    };
    setProSpellEffect();
    playEffect('S');
    const Effect hive = play("zs", {.scale = getSkillSrcScale(), .loops = true});
    waitAMoment(4);
    playActionAndWait("start");
    int side = 1;
    forEach(DamageSeqS(), 2, [&](const Hit& hit) {
        // Changes sides about seven times in ten, so the swarm mostly alternates without looking
        // regular.
        side = chance::between(1, 100) > 70 ? side : -side;
        const Vec2 aim = hit.target->position(), way = aim - nest;
        playAction("shoots");
        // For a way of (0, 600) and side 1 the curve is bent by (-318, -318), back and outwards,
        // then by (-591, 0), and takes 0.4 s.
        wait(play("tsw", {.at = nest, .scale = 2 * getSkillSrcScale(), .loops = true})
                 .arcTo(aim, turned(way * 0.75, side * 3 * pi / 4), turned(way * 0.9855, side * pi / 2),
                        way.length() / 1500));
        doDamageSeq(hit, "attacked1", hit.isLast);
        playEffect('H');
        shake(0.2, 5);
    });
    playAction("back");
    waitAMoment(8);
    hive.fadeAway(2);
    resetScreen();
}
