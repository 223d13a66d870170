/*
 * Splits the shuffled hits into five groups and gives a ball to each group that has any. The actor
 * first moves to the enemy side, where a ring stays under the show, and is put back home when the
 * balls are done.
 */
#include "battle/zuAction.h"

#include <array>

// From among the enemies the actor sends out five balls, each of which bounces through its share of the hits.
SKILL(zuSkillS292) {
    setProSpellEffect();
    const Vec2 stage = findStrokePos(target().camp), first = target().position();
    const std::vector<Hit> hits = shuffledHits();
    std::array<std::vector<Hit>, 5> groups;
    // The divisor is rounded up past a fifth, so the index stays below 5. 12 hits go 3 to a group,
    // and the fifth stays empty.
    for (std::size_t i = 0; i < hits.size(); ++i) groups[i / (hits.size() / 5 + 1)].push_back(hits[i]);
    waitAMoment(3);
    wait(move(*actor().model, stage, 4));
    playActionAndWait("spellBig", 2);
    const Effect ring = play("mb", {.at = stage, .stays = true});
    waitAMoment(2);
    playEffect('S');
    forEach(groups, 1, [&](const std::vector<Hit>& group) {
        if (group.empty()) return;
        const Effect ball = play("tsw", {.at = first, .z = FU::Layer::L_ActionEffect - 1, .loops = true});
        for (const Hit& hit : group) {
            const Vec2 aim = hit.target->position();
            // Compares addresses, so just the first hit places the ball; later ones make it fly.
            if (&hit == &group.front()) {
                ball->setPosition(aim);
            } else {
                ball->setRotation(rotationOf(aim - ball->position()));
                wait(ball.moveTo(aim, 2 * FU::_frameTimeDef));
                shake(0.2, 2);
            }
            doDamage(*hit.target);
        }
        ball.remove();
    });
    standAt(actor().home);
    wait(ring.fadeAway(5 * FU::_frameTimeDef));
    waitAMoment();
}
