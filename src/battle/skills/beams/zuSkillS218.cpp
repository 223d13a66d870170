/*
 * Waits for the spark's cue, then runs a row of flames to each target and hits it at the end of
 * its own row.
 */
#include "battle/zuAction.h"

#include <algorithm>

// A line of flames runs to each target; the nearest is hit first.
SKILL(zuSkillS218) {
    setProSpellEffect();
    const Vec2 start = actor().position();
    playActionAndWait("spell");
    const Effect spark = play("zs", {.scale = mirrored()});
    playEffect('S');
    wait(spark.cue());
    forEach(targets(), 0, [&](cardData* card) {
        const Vec2 feet = card->position() - Vec2{0, 50.0 * actor().model->isFlip()};
        // One flame for each full 50 of the way, and at least one: 420 gives 8. As each flame
        // costs a frame, distance sets the delay.
        const int count = std::max(int((feet - start).length() / 50), 1);
        for (const Vec2 at : along(start, feet, count, 1)) {
            play("tsw", {.at = at, .scale = mirrored()});
            waitAMoment(1);
        }
        waitAMoment(1);
        play("mb", {.at = card->position(), .scale = mirrored()});
        doDamage(*card);
        playEffect('H');
    });
    waitAMoment(7);
}
