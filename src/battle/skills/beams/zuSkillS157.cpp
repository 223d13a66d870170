/*
 * Lays five pieces in a line from the actor towards the middle of its targets, one frame apart,
 * then deals damage and buffs. The pieces stay until they are faded at the end.
 */
#include "battle/zuAction.h"

// A cleft opens from the actor's feet through its targets, and lies under the cards when it has struck.
SKILL(zuSkillS157) {
    setProSpellEffect();
    const Vec2 start = actor().position(), middle = getMidPosWithCardData();
    const double turn = turnTo(middle), step = 300 * getSkillSrcScale();
    face(middle);
    playActionAndWait("start2");
    playAction("jumpHit");
    waitAMoment(2);
    playEffect('S');
    play("zs", {.turn = turn});
    std::vector<Effect> cleft;
    for (int i = 0; i < 5; ++i) {
        if (i > 0) waitAMoment(1);
        // The reach does not depend on the targets: with a step of 300 the last piece lies 1200
        // out.
        cleft.push_back(play("tsw", {.at = i ? towards(middle, i * step) : start,
                                     .turn = turn,
                                     .z = FU::Layer::L_ActionEffect1 - i,
                                     .stays = true}));
    }
    shake(0.25, 4);
    doDamageAll();
    addBufferAll();
    // Shifts the pieces by one amount, which keeps their order: piece 3 goes from L_ActionEffect1
    // - 3 to L_CardBase - 3.
    for (const Effect& piece : cleft) piece->setZ(piece->z() + FU::Layer::L_CardBase - FU::Layer::L_ActionEffect1);
    waitAMoment(7);
    faceFront();
    for (const Effect& piece : cleft) piece.fadeAway(0.8);
    waitAMoment(10);
}
