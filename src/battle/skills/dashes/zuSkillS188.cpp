/*
 * Four copies of the card line up in shuffled columns and share out the hits in turn, while the
 * card itself stays. For each hit a copy leaves the row, is set at a point around the target,
 * dives and is hidden on arrival. The damage falls two moments into a dive of three.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"

#include <algorithm>
#include <numbers>

// Four shades of the actor rise into the sky and dive at the first target, one for each hit.
SKILL(zuSkillS188) {
    setProSpellEffect();
    cardModel& rider = *actor().model;
    const Vec2 start = actor().position(), prey = target().position();
    // Four equal columns between margins of 30: a design width of 640 gives 145 each, with centres
    // at 102.5, 247.5, 392.5 and 537.5.
    const double side = rider.isFlip(), row = start.y + FU::_cardSize.height * rider.getAllScales() * 1.25 * side,
                 width = (Director::designWidth - 60) / 4;
    std::vector<double> columns{30 + width * 0.5, 30 + width * 1.5, 30 + width * 2.5, 30 + width * 3.5};
    // A Fisher-Yates shuffle: each place from the last down is swapped with one at or before it.
    for (std::size_t i = 3; i > 0; --i) std::swap(columns[i], columns[std::size_t(chance::between(0, int(i)))]);
    simplePlayEffectWith("S188_01S");
    std::vector<Keep<cardModel>> shades;
    for (const double x : columns) {
        cardModel& shade = *shades.emplace_back(rider.copyCardModel());
        shade.setScale(rider.getAllScales() * 0.75);
        shade.setZ(FU::Layer::L_ActionEffect);
        shade.setColor({90, 110, 255});
        wait(move(shade, {x, row}, 2));
    }
    moveScreenForASTK();
    // Eight hits are 45 degrees apart, give or take 30; 57.3 turns degrees into radians. The
    // maximum avoids dividing by zero hits.
    const double count = double(DamageSeqS().size()), distance = chance::between(500, 600),
                 step = 2 * std::numbers::pi / std::max(count, 1.0) + chance::between(-30, 30) / 57.3;
    simplePlayEffectWith("S188_02S");
    forEach(DamageSeqS(), 2, [&](const Hit& hit) {
        // Hits count from 1, so the fifth takes the first shade again.
        cardModel& shade = *shades[std::size_t(hit.number - 1) % shades.size()];
        const double angle = std::numbers::pi / 3 + step * hit.number;
        const Vec2 from = prey + outwards(angle) * distance;
        shade.setVisible(true); // it may dive a second time
        wait(move(shade, {shade.position().x, row - 500 * side + chance::between(-150, 150)}, 1.5));
        waitAMoment(2);
        shade.setPosition(from);
        shade.setRotation(rotationOf((prey - from) * side));
        play("zs", {.scale = getSkillSrcScale() * side, .on = &shade});
        const Moment arrived = move(shade, prey, 3);
        waitAMoment(2);
        doDamageSeq(hit);
        shake(0.4, 3);
        wait(arrived);
        shade.setVisible(false);
    });
    resetScreen(0);
}
