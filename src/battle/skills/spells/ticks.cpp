#include "battle/zuAction.h"

// An effect stays over the targets, and at each tick everybody who has hits left takes one.
class Ticks : public zuAction {
protected:
    void tick(double seconds) {
        for (int round = 1, most = 100; round <= most; ++round) {
            bool goesOn = false;
            for (cardData* card : targets()) {
                if (round <= hitsOn(*card)) doDamage(*card, 1, "attacked1", round == hitsOn(*card));
                goesOn |= round < hitsOn(*card);
            }
            waitAMoment(seconds / FU::_frameTimeDef);
            if (!goesOn) return;
        }
    }
};

SKILL(zuSkillS216, Ticks) {
    setProSpellEffect();
    actor().model->playAction("spellBig", Armature::Loop::forever);
    waitAMoment(7);
    const Effect source = play("zs", {.loops = true});
    waitAMoment(4);
    const Effect storm = play("mb", {.at = getMidPosWithCardData(), .loops = true});
    playEffect('H');
    tick(0.5);
    wait(storm.fadeAway(0.3));
    wait(source.fadeAway(0.3));
    waitAMoment();
    playAction("idle");
}

SKILL(zuSkillS414, Ticks) {
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(7);
    const Effect storm = play("mb", {.at = getMidPosWithCardData(), .loops = true});
    playEffect('H');
    tick(0.5);
    wait(storm.fadeAway(0.3));
    waitAMoment();
}
