#include "battle/zuAction.h"

// Whispers that close around one after another and take long to fade.
SKILL(zuSkillIS04) {
    playEffect('S');
    for (const Hit& hit : DamageSeqS()) {
        const Effect whisper = play("", {.at = hit.target->position(), .loops = true});
        simplePlayEffectWith("jingu");
        waitAMoment(3);
        whisper.fadeAway(5);
    }
    addBufferAll();
    waitAMoment();
}
