#include "battle/zuAction.h"

// The ground answers the actor's call.
SKILL(zuSkillS158) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    strikeWith(play("").ended(), 8, [this] { shake(); });
    addBufferAll();
    waitAMoment(5);
}
