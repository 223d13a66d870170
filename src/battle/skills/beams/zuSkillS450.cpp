/*
 * Walks through the hits, laying fire pieces up to a target before dealing its hit, then starts
 * from that target.
 */
#include "battle/zuAction.h"

#include <cmath>

// A chain that grows from the actor to one hit after another and fades behind itself.
SKILL(zuSkillS450) {
    playAction("spell");
    playEffect('S');
    Vec2 from = actor().position();
    for (const Hit& hit : DamageSeqS()) {
        const Vec2 way = hit.target->position() - from;
        // Pieces are at most 180 apart: 400 gives 3, at 0, 1/3 and 2/3 of the way. A repeated
        // target still gets one.
        const int count = std::max(int(std::ceil(way.length() / 180)), 1);
        playEffect('P');
        for (int i = 0; i < count; ++i) {
            play("", {.at = from + way * (double(i) / count),
                      .turn = turnTo(actor().position() + way),
                      .scale = getSkillSrcScale(),
                      .loops = true,
                      .art = "s262"})
                .fadeAway(1);
            waitAMoment(0.12);
        }
        playEffect('H');
        doDamageSeq(hit);
        from = hit.target->position();
    }
    waitAMoment(4);
}
