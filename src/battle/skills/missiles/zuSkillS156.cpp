/*
 * Each hit, in shuffled order, has a bird of its own that retreats, is set down near the actor
 * again and dives. The birds overlap, since the next one starts after a pause of its own. The nest
 * stays until they are done.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

#include <algorithm>
#include <cmath>

// Birds of fire leave their nest backwards, off the screen, and dive from there on one target after another.
SKILL(zuSkillS156) {
    const std::vector<Hit> hits = shuffledHits();
    setProSpellEffect();
    const Vec2 start = actor().position();
    const double side = actor().model->isFlip(), size = mirrored();
    const Effect egg = play("zs01", {.scale = size});
    playEffect('S');
    wait(egg.ended());
    const Effect nest = play("zs02", {.scale = size, .loops = true});
    int launched = 0;
    // The pause shrinks by 0.2 with each bird and stops at 1: 4.6, then 4.4, and 1 from the
    // nineteenth on. The counter lives outside the lambda so that it keeps its value between
    // calls.
    const auto fasterEachTime = [&launched] { return std::max(5 - (++launched + 1) / 5.0, 1.0); };
    forEach(hits, fasterEachTime, [&](const Hit& hit) {
        const int place = chance::between(-2, 2);
        // Places further out also sit further back in y: place 2 gives {80, -40}, place 0 the
        // actor's own position.
        const Vec2 perch = start + Vec2{40.0 * place, -20.0 * std::abs(place)};
        const Vec2 away = perch + Vec2{double(chance::between(-300, 300)), -800 * side};
        const double ahead = rotationOf({0, side});
        const Effect bird = play("tsw", {.at = perch, .turn = ahead, .scale = artScale(), .loops = true});
        if (hit.number == int(hits.size())) moveScreenForASTK();
        wait(runOn(bird.get(), {easeExpoIn(moveTo((away - perch).length() / 1500, away))}));
        waitAMoment(2);
        // The aim is read after the retreat, so the dive goes to where the target stands now.
        const Vec2 aim = hit.target->position();
        bird->setPosition(start + Vec2{320.0 * chance::between(-1, 1), double(chance::between(-50, 50))});
        // The bird was turned for the retreat and has just been moved, so its turn is worked out
        // again; the burst uses the same one.
        const double turn = rotationOf(aim - bird->position());
        bird->setRotation(turn);
        wait(bird.flyTo(aim, 3500));
        doDamage(*hit.target, 1, "attacked1", hit.isLast);
        play("mb", {.at = aim, .turn = turn, .scale = getSkillSrcScale()});
        shake();
        playEffect('H');
    });
    wait(nest.fadeAway(4 * FU::_frameTimeDef));
    waitAMoment(5);
    resetScreen();
}
