#include "battle/zuAction.h"

// A banner beside the battlefield, planted for as long as the actor's buff lasts.
SKILL(zuSkillS275) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    const Effect banner = play("mb", {.at = findStickPos(), .scale = getSkillSrcScale(), .loops = true});
    banner->setOpacity(200);
    addSpeBufToManaged(banner, actor());
    addBufferAll();
    waitAMoment();
}
