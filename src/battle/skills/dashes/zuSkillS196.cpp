/*
 * The actor is hidden while the hits fall one by one, each raising its target and the whirl by 20;
 * five hits make 100. Afterwards the first target is put back home.
 */
#include "battle/zuAction.h"

// Vanishes, and whirls its targets up with one blow after another until the last has fallen.
SKILL(zuSkillS196) {
    constexpr Vec2 up{0, 20};
    isPlayAttackedAni = false;
    setProSpellEffect();
    target().model->setZ(FU::Layer::L_AttackedEffect - 1);
    playEffect('S');
    waitAMoment(3);
    actor().model->setVisible(false);
    const Effect whirl = play("mb", {.at = getMidPosWithCardData(), .stays = true});
    bool hasReeled = false;
    for (const Hit& hit : DamageSeqS()) {
        waitAMoment(2);
        playEffect('H');
        doDamageSeq(hit, "attacked1", hit.isLast);
        cardModel& card = *hit.target->model;
        // A boss takes the damage but is neither raised nor made to reel.
        if (hit.target->isBoss) continue;
        card.setPosition(card.position() + up);
        whirl->setPosition(whirl->position() + up);
        // True only before the first reel, so later hits do not start it again.
        if (!std::exchange(hasReeled, true)) card.playAction("attacked5");
    }
    whirl.fadeAway(0.2);
    target().model->setPosition(target().home);
    actor().model->setVisible(true);
    waitAMoment();
}
