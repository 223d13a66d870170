/*
 * Both skills share one course and differ in the layer of the snare and in whether it hurts; the
 * loop holds no wait, so all targets are caught together.
 */
#include "battle/zuAction.h"

namespace {

// Something takes hold of everybody's feet.
class Snare : public zuAction {
protected:
    void snare(int z, bool hurts) {
        target();
        playActionAndWait("spell");
        playEffect('S');
        for (cardData* card : targets()) {
            // Half the card's height, scaled with the model: at scale 0.5 the snare sits a quarter
            // of the full height below the centre.
            const Vec2 feet{0, FU::_cardSize.height / 2 * card->model->getAllScales()};
            play("mb", {.at = card->position() - feet, .scale = artScale(*card), .z = z});
            if (hurts) doDamage(*card);
            addBuffer(*card);
        }
        waitAMoment(4);
        playEffect('H');
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillS278, Snare) {
    setProSpellEffect();
    snare(FU::Layer::L_AttackedEffect, false);
}
SKILL(zuSkillT278, Snare) { snare(FU::Layer::L_ActionEffect, true); }
