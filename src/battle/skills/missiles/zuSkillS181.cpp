/*
 * The arrow follows a function of its share of the flight, which adds a sideways sine to the
 * straight way. Damage and buffers come when it has run its course.
 */
#include "battle/zuAction.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// An arrow that winds its way to the target like a snake.
SKILL(zuSkillS181) {
    setProSpellEffect();
    const Vec2 start = actor().position() + Vec2{0, 150}, aim = target().position(), way = aim - start;
    // At a length of 300 reach is 0.9; at 30 or less it is 0, never negative.
    const double length = way.length(), reach = 1 - std::min(30 / length, 1.0); // it stops short
    shootAndStepBack();
    const Effect bow = play("zs", {.scale = mirrored()});
    playEffect('S');
    wait(bow.cue());
    const auto snake = [=](double share) {
        // One full wave spans the whole way. At a quarter of it the sine is 1, which puts a way of
        // 300 aside by 70.
        const double done = share * reach, aside = std::sin(done * 2 * std::numbers::pi) * 70 / 300;
        return start + way * done + Vec2{-way.y, way.x} * aside;
    };
    wait(play("tsw", {.at = start, .turn = turnTo(aim), .loops = true}).follow(snake, 0.84 * reach));
    const Effect burst = play("mb", {.at = aim, .scale = actor().model->getAllScales(), .art = "ty007"});
    doDamage(target());
    addBufferAll();
    playEffect('H');
    wait(burst.ended());
    waitAMoment();
}
