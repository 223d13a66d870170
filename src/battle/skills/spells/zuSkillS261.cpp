#include "battle/zuAction.h"

// Thunder on the first target that strikes all of them.
SKILL(zuSkillS261) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    strikeWith(play("mb", {.at = target().position()}).ended(), 3, [this] {
        doDamageAll();
        addBufferAll();
        playEffect('H');
    });
    waitAMoment();
}
