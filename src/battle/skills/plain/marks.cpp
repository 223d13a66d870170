/*
 * These records deal no blow themselves: they play a sound, a sign or a shake, and those that call
 * addBufferAll put their marks on with it. Waits matter where one step has to be seen before the
 * next.
 */
#include "battle/zuAction.h"

// Records whose show is a sign at the actor at most; their marks say the rest.

SKILL(zuSkillS183) {
    setProSpellEffect();
    waitAMoment();
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS206) {
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS229) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    shake(0.2, 3);
    // The second sign starts once the first has ended; without the wait they would overlap.
    wait(play("zs").ended());
    play("mb");
    waitAMoment(12);
}

SKILL(zuSkillS255) { addBufferAll(); }

SKILL(zuSkillS256) {
    playEffect('S');
    play("");
}

SKILL(zuSkillS411) {
    playEffect('S');
    play("zs_add");
    addBufferAll();
}

SKILL(zuSkillS412) {
    play("zs", {.z = FU::Layer::L_AttackedEffect});
    playEffect('S');
    shake(0.6, 15);
}

SKILL(zuSkillS415) {
    setProSpellEffect();
    playEffect('S');
    waitAMoment();
}

SKILL(zuSkillS474) {
    setProSpellEffect();
    addBufferAll();
}

SKILL(zuSkillS508) {
    // Stands 75 units before the actor and one layer above L_Top.
    play("mb", {.at = inFront(actor(), 75), .scale = mirrored(), .z = FU::Layer::L_Top + 1});
    playEffect('H');
}
