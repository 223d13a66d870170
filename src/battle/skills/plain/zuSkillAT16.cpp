#include "battle/zuAction.h"
#include "engine/base/random.h"

// Blades, axes, fists: jumps before the target, strikes until it falls, and jumps home. The art's cues set the pace:
// the first lets the actor jump, then two for each strike.
SKILL(zuSkillAT16) {
    cardData& victim = target();
    const Vec2 spot = inFront(victim, 200);
    const double cut = chance::between(-15, 15);
    const Effect blade = play("", {.scale = mirrored(), .stays = true});
    playAction("start");
    wait(blade.cue());
    actor().model->setPosition(spot);
    blade->setPosition(spot);
    for (const Hit& hit : DamageSeqS()) {
        if (&hit != &DamageSeqS().front()) blade.replay(1);
        playAction("knife1");
        playEffect('S');
        wait(blade.cue());
        addBuffer(victim);
        doDamageSeq(hit);
        if (!victim.isDead)
            play("",
                 {.at = victim.position(), .turn = cut, .scale = 1.5 * victim.model->getAllScales(), .art = "ty032"});
        playEffect('H');
        wait(blade.cue());
        if (victim.isDead) break;
    }
    waitAMoment();
    actor().model->setPosition(actor().home);
    blade.remove();
    playActionAndWait("back");
}
