#include "battle/zuAction.h"

// The actor's image goes on casting over it, until the spell has settled.
SKILL(zuSkillS149) {
    constexpr double five = 5 * FU::_frameTimeDef;
    setProSpellEffect();
    const Keep image(actor().model->copyCardModel());
    image->setZ(actor().model->z() + 1);
    image->playAction("spell", Armature::Loop::forever);
    playEffect('S');
    const Effect circle = play("zs", {.scale = 1.3 * artScale(), .loops = true});
    waitAMoment(20);
    addBufferAll();
    image->playFadeOut(five);
    wait(circle.fadeAway(five));
    image.remove();
    waitAMoment();
}
