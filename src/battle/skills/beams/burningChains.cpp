#include "battle/zuAction.h"

namespace {

// Fire that grows from the actor to one hit after another, and fades behind itself.
class BurningChain : public zuAction {
protected:
    void grow(Vec2 to, double seconds) {
        playEffect('P');
        for (const Vec2 at : along(from_, to, pieces(from_, to, 180), 0)) {
            play("", {.at = at,
                      .turn = rotationOf(to - from_),
                      .scale = getSkillSrcScale(),
                      .z = FU::Layer::L_ActionEffect + 1,
                      .loops = true,
                      .art = "s262"})
                .fadeAway(seconds);
            waitAMoment(0);
        }
        playEffect('H');
        from_ = to;
    }
    void burn(double seconds) {
        target();
        playAction("spell");
        playEffect('S');
        from_ = actor().position();
        for (const Hit& hit : DamageSeqS()) {
            grow(hit.target->position(), seconds);
            doDamageSeq(hit);
        }
    }
    Vec2 from_;
};

} // namespace

SKILL(zuSkillS450, BurningChain) {
    burn(1);
    waitAMoment(4);
}

SKILL(zuSkillS262, BurningChain) { // and home, to those who need what it has taken
    burn(0.6);
    for (cardData* card : GetNeedHealthTargets()) {
        grow(card->position(), 0.6);
        updateHp(*card, true);
    }
    waitAMoment(4);
}
