#include "battle/zuAction.h"
#include "engine/base/random.h"

// An aura on everybody whom the record names, for as long as the buff lasts.
SKILL(zuSkillS126) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    waitAMoment();
    for (const Hit& hit : DamageSeqS()) {
        addSpeBufToManaged(*hit.target);
        waitAMoment(chance::between(1, 3));
    }
    waitAMoment();
}
