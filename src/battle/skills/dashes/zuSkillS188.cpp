#include "battle/zuAction.h"
#include "engine/base/random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// Four shades of the actor rise into the sky and dive at the first target, one for each hit.
SKILL(zuSkillS188) {
    setProSpellEffect();
    cardModel& rider = *actor().model;
    const Vec2 start = actor().position(), prey = target().position();
    const int side = rider.isFlip();
    const double row = start.y + 150 * rider.getAllScales() * 1.25 * side;
    std::vector<double> columns{102.5, 247.5, 392.5, 537.5};
    for (std::size_t i = 3; i > 0; --i) std::swap(columns[i], columns[std::size_t(chance::between(0, int(i)))]);
    std::vector<Keep<cardModel>> shades;
    for (const double x : columns) {
        cardModel& shade = *shades.emplace_back(rider.copyCardModel());
        shade.setScale(rider.getAllScales() * 0.75);
        shade.setColor({90, 110, 255});
        wait(move(shade, {x, row}, 2));
    }
    moveSceenForASTK();
    const double count = double(DamageSeqS().size()), step = 2 * std::numbers::pi / std::max(count, 1.0);
    double angle = std::numbers::pi / 3;
    std::size_t next = 0;
    forEach(DamageSeqS(), 2, [&](const Hit&) {
        cardModel& shade = *shades[next++ % shades.size()];
        angle += step;
        const Vec2 from = prey + Vec2{std::cos(angle), std::sin(angle)} * 550;
        wait(move(shade, {shade.position().x, row - 500.0 * side}, 1.5));
        waitAMoment();
        shade.setPosition(from);
        play("zs", {.on = &shade, .art = "s188"});
        const Moment arrived = move(shade, prey, 3);
        waitAMoment();
        doDamage(target());
        shake(0.4, 3);
        wait(arrived);
    });
    resetScreen(0);
}
