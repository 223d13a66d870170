/*
 * The hit's number shapes the path of its moon, both the width of the arc and the angle it leaves
 * at. The lights at the actor are cleared by a timer, apart from the flights.
 */
#include "battle/skills/missiles/Homing.h"

#include <cmath>
#include <numbers>

// A fan of moons. The first flies straight, each further one in a wider arc, to either side in turn.
SKILL(zuSkillS424, Homing) {
    const double side = actor().model->isFlip();
    const Vec2 bow = actor().position() + Vec2{0, 70 * side};
    setProSpellEffect();
    playEffect('S');
    moveScreenForASTK();
    std::vector<Effect> lights;
    for (int i = 0; i < 2; ++i) {
        waitAMoment(2);
        lights.push_back(play("zs", {.scale = 1.2 * artScale(), .loops = true, .art = "s237"}));
    }
    const double count = double(DamageSeqS().size());
    // The handles are copied into the callback, which runs later and so must not lean on the local
    // vector.
    later(count + 3, [lights] { // once the last one is on its way
        for (const Effect& light : lights) light.remove();
    });
    forEach(DamageSeqS(), 1, [&](const Hit& hit) {
        const Vec2 aim = hit.target->position(), way = aim - bow;
        // Counted from 0, the moons 1 to 5 get the steps 0, -1, 1, -2 and 2.
        const int number = hit.number - 1, out = number % 2 ? (number - 1) / 2 : -number / 2;
        const Effect moon =
            play("tsw",
                 {.at = bow, .turn = rotationOf(way), .scale = (number ? 1.5 : 2) * getSkillSrcScale(), .loops = true});
        // For number 0 the arc below would have no width and no flight time, so this one takes the
        // direct way.
        if (number == 0) {
            wait(moon.flyTo(aim, 1700));
        } else {
            // With way.y 500, number 2 and five hits, wide is 120, the arc is turned by -36
            // degrees and the flight takes 0.3 seconds.
            const double wide = 0.12 * std::abs(way.y) * number;
            const Vec2 arc = turned(way * (wide / way.length()), out * std::numbers::pi / count);
            wait(moon.arcTo(aim, arc, arc * 1.5, 2.5 * wide / 1000));
        }
        doDamageSeq(hit, "attacked1", hit.isLast);
        CreateMbEffectOnCard(*hit.target, "ty001");
        playEffect('H');
        shake();
    });
    waitAMoment(7);
    resetScreen();
}
