/*
 * The kite flies once and is gone before the first hit. The hits then follow strictly in turn,
 * each at the cue of its own burst and each waiting for the burst before to end.
 */
#include "battle/zuAction.h"

// A kite of knives comes down on the first target and bursts again for each hit.
SKILL(zuSkillS440) {
    const Vec2 aim = target().position(), hand = actor().position() + Vec2{0, 30},
               stage = findStrokePos(actor().camp) + Vec2{0, 140.0 * actor().model->isFlip()};
    setProSpellEffect();
    playAction("throw");
    waitAMoment(2);
    const Effect cast = play("zs", {.at = hand, .z = 99999});
    playEffect('S');
    wait(cast.cue());
    const Effect kite = play("tsw", {.at = hand, .turn = turnTo(aim), .loops = true});
    moveScreenForASTK();
    // The time is measured from the stage, not from the hand: 1250 gives 0.5 seconds.
    wait(kite.moveTo(aim, (aim - stage).length() / 2500));
    kite.remove();
    for (const Hit& hit : DamageSeqS()) {
        const Effect burst = play("mb", {.at = aim});
        // The first burst plays from its start, later ones from replay(2).
        if (hit.number > 1) burst.replay(2);
        wait(burst.cue());
        doDamageSeq(hit, "attacked1", hit.isLast);
        playEffect('P');
        wait(burst.ended());
    }
    waitAMoment(2);
    resetScreen();
}
