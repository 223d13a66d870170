/*
 * Lays wave pieces from the actor towards the first target and sends the crest off from the second
 * piece. The damage waits for the crest to arrive, and the buffs for the surf to end.
 */
#include "battle/zuAction.h"

#include <algorithm>

// A wave rolls up in pieces; its crest breaks over the first target.
SKILL(zuSkillS197) {
    setProSpellEffect();
    cardData& victim = target();
    victim.model->setZ(FU::Layer::L_StillUnit + 1);
    const Vec2 start = actor().position(), aim = victim.position();
    const double turn = facingFromBehind(aim);
    // At least 2, or the crest at i == 2 would never start and arrived would stay unset.
    const int count = std::max(pieces(start, aim, 200) - 1, 2);
    actor().model->setRotation(turn);
    playEffect('S');
    Moment arrived;
    for (int i = 1; i <= count; ++i) {
        // Dividing by count + 1 stops short of the target, where the surf breaks: 4 pieces lie at
        // 1/5 to 4/5.
        const Vec2 at = start + (aim - start) * (double(i) / (count + 1));
        play("tsw02", {.at = at, .turn = turn, .scale = mirrored()});
        if (i == 2)
            arrived = play("tsw01", {.at = at, .turn = turn, .scale = mirrored(), .loops = true})
                          .flyTo(aim, (aim - at).length() / (count * FU::_frameTimeDef));
        if (i < count) waitAMoment(3);
    }
    wait(arrived);
    waitAMoment(3);
    const Effect surf = play("mb", {.at = aim, .turn = turn, .scale = mirrored(), .z = FU::Layer::L_ActionEffect - 1});
    playEffect('H');
    doDamage(victim);
    wait(surf.ended());
    addBufferAll();
    waitAMoment();
}
