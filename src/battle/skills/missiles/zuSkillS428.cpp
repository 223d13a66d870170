/*
 * All bees start from one nest on the actor's side, a short pause apart, and deal their hit on
 * arrival. The hive loops for as long as they fly and is played out and faded after them.
 */
#include "battle/skills/missiles/Homing.h"

#include <numbers>

// A swarm: one after another swings out to a side and curls in on its target, while the hive hums behind the actor.
SKILL(zuSkillS428, Homing) {
    using std::numbers::pi;
    target();
    const Vec2 nest = findStrokePos(actor().camp) + Vec2{0, 70.0 * actor().model->isFlip()};
    setProSpellEffect();
    playEffect('S');
    // An enemy's hive is set lower by the height of a card and 15 more.
    const double below = actor().isEnemy() ? FU::_cardSize.height + 15 : 0;
    const Effect hive =
        play("zs", {.at = actor().position() - Vec2{0, below}, .scale = getSkillSrcScale(), .stays = true});
    hive.loopToCue(2);
    waitAMoment(4);
    playActionAndWait("start");
    forEach(DamageSeqS(), 2, [&](const Hit& hit) {
        playAction("shoots");
        // With the last hit the screen moves and the actor's return is put on a timer, as the bee
        // is still to fly.
        if (hit.number == int(DamageSeqS().size())) {
            moveScreenForASTK();
            playActionLater("back", 2);
        }
        const Vec2 aim = hit.target->position();
        const double side = otherSide();
        const Effect bee = play("tsw", {.at = nest, .scale = 2 * getSkillSrcScale(), .loops = true});
        // The time comes from the straight distance, 0.5 seconds for 750, though the curve is
        // longer.
        wait(curl(bee, aim, {side * 3 * pi / 4, 0.75, side * pi / 2, 0.9855}, (aim - nest).length() / 1500));
        doDamageSeq(hit, "attacked1", hit.isLast);
        playEffect('H');
        shake(0.2, 5);
    });
    waitAMoment(8);
    hive.replay(19);
    hive.fadeAway(2);
    resetScreen();
}
