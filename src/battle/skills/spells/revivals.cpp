#include "battle/zuAction.h"

namespace {

// The actor comes back to life.
class Revival : public zuAction {
protected:
    void rise(bool isWhole) { // as it was before it fell, or as it lies there
        cardModel& card = *actor().model;
        const Stand here{.scale = card.getAllScales()};
        play("zs", here);
        waitAMoment(2);
        actor().resetHp();
        card.setVisible(true);
        card.playAction("spellBig");
        later(1.2, [] { simplePlayEffectWith("relive"); });
        waitAMoment(5);
        if (isWhole) card.setGhost(false);
        shake(0.1, 3);
        play("mb", {.scale = here.scale, .z = FU::Layer::L_ActionEffect - 1});
        waitAMoment(10);
    }
};

} // namespace

SKILL(zuSkillRRRR, Revival) { rise(true); }
SKILL(zuSkillARLV, Revival) { rise(false); }
SKILL(zuSkillT308, Revival) { // and stays a ghost
    rise(true);
    addBufferAll();
    waitAMoment();
    actor().model->setGhost(true);
}
