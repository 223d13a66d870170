/*
 * Draws a row of bolts to a target, strikes it, and starts the next row from where it stood. The
 * variable from carries that position through the loop.
 */
#include "battle/zuAction.h"

#include <algorithm>

// Lightning that jumps from the actor to one target after another.
SKILL(zuSkillS150) {
    setProSpellEffect();
    const Vec2 aim = target().position();
    face(aim);
    playEffect('P');
    waitAMoment(3);
    shake(0.3, 3);
    play("zs", {.turn = turnTo(aim), .scale = actor().model->getAllScales(), .art = "ty002"});
    playAction("shoot");
    Vec2 from = actor().position();
    for (cardData* card : targets()) {
        const Vec2 to = card->position();
        playEffect('P');
        double pause = 2;
        // Holds the latest bolt of the row, and stays empty if no point was laid, hence the check
        // before it is removed.
        std::optional<Effect> bolt;
        for (const Vec2 at : along(from, to, pieces(from, to, 300))) {
            bolt = play("", {.at = at,
                             .turn = rotationOf(to - from),
                             .scale = scaleOf("AT14"_id),
                             .z = FU::Layer::L_ActionEffect + 1,
                             .art = "ty014"});
            waitAMoment(pause);
            // The pauses run 2, 0.4, then 0, so a long row takes no more time than one of two
            // pieces.
            pause = std::max(pause - 1.6, 0.0);
        }
        flashOn(*card);
        doDamage(*card);
        shake(0.2, 4);
        if (bolt) bolt->remove(); // it has struck
        playEffect('H');
        from = to;
    }
    faceFront();
    waitAMoment(4);
}
