/*
 * The axe goes from the actor through the middle of the targets to a point beyond, and returns by
 * the same middle. Both passes call cut, and the second one marks the damage as last.
 */
#include "battle/zuAction.h"

// An axe that flies through all targets and comes back through them: half of the blow each time.
SKILL(zuSkillS109) {
    target();
    raiseTargets();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    const double way = (middle - start).length(), size = actor().model->getAllScales();
    const Effect swing = play("zs01", {.scale = mirrored()});
    // Its first cue starts the actor's own movement, its second lets the axe go.
    wait(swing.cue());
    playAction("axe");
    playEffect('S');
    wait(swing.cue());
    const Effect axe = play("tsw", {.at = towards(middle, 180 * size), .turn = turnTo(middle), .loops = true});
    const auto cut = [&](bool isLast) {
        shake(0.8, 4);
        for (cardData* card : targets()) doDamage(*card, 0.5, "attacked2", isLast);
    };
    wait(axe.moveTo(middle, way / 3000));
    cut(false);
    // The turning point is twice as far as the middle: 900 to the middle means 900 more behind it,
    // flown in 0.5 seconds.
    wait(axe.moveTo(towards(middle, 2 * way), way / 1800));
    waitAMoment(1.2);
    wait(axe.moveTo(middle, way / 1800));
    cut(true);
    wait(axe.moveTo(start + Vec2{0, 180 * size}, way / 3000));
    axe.remove();
    playAction("shoot");
    wait(play("zs02", {.scale = mirrored()}).ended());
    waitAMoment();
}
