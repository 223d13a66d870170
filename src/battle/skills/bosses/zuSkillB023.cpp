#include "battle/skills/bosses/BossSkill.h"

// Three visions, one after another: two over the targets, the last over everybody.
SKILL(zuSkillB023) {
    const Vec2 middle = getMidPosWithCardData();
    actor().model->setZ(FU::Layer::L_ActionEffect);
    playAction("spell");
    playEffect('S');
    play("mb2", {.at = middle, .speed = 0.7});
    waitAMoment(1.8);
    play("mb1", {.at = middle, .scale = mirrored()});
    waitAMoment(2);
    play("qp", {.at = findMinPos()});
    for (cardData* card : targets()) {
        doDamage(*card);
        waitAMoment(15.6 / double(targets().size()));
    }
    waitAMoment(7);
}
