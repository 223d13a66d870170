/*
 * Puts lasting effects on cards and times the marks around them. Aura holds the two loops that its
 * skills share: one follows the record's hits with random pauses, the other takes the cards that
 * carry a given buff bit. The skills choose the gesture, the opacity and whether marks come card
 * by card or together. The last three do without Aura and put their effect on the actor alone.
 */
#include "battle/zuAction.h"
#include "engine/base/random.h"

namespace {

// Auras, on everybody whom the record names, for as long as the buff lasts.
class Aura : public zuAction {
protected:
    // With marks set, each card gets its mark after its own pause, so the skills that pass true
    // don't call addBufferAll.
    void surround(double opacity, bool marks = false) {
        for (const Hit& hit : DamageSeqS()) {
            addSpeBufToManaged(*hit.target, "zs", opacity);
            waitAMoment(chance::between(1, 3));
            if (marks) addBuffer(*hit.target);
        }
    }
    void surroundThose(EBufBit bit) { // whom the record gives it
        for (cardData* card : findTargetsWithBufferStyle(bit)) addSpeBufToManaged(*card);
    }
};

} // namespace

SKILL(zuSkillS126, Aura) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    waitAMoment(2);
    surround(200);
    waitAMoment();
}

SKILL(zuSkillS134, Aura) {
    setProSpellEffect();
    playEffect('S');
    surround(180, true);
    waitAMoment();
}

SKILL(zuSkillS175, Aura) {
    setProSpellEffect();
    playEffect('S');
    surround(200);
    addBufferAll();
    waitAMoment();
}

namespace {

// One script for the two skills named in the list below; a change here alters both.
class Guard : public Aura {
    void Logic() override {
        setProSpellEffect();
        playAction("spell");
        playEffect('S');
        surround(180, true);
        waitAMoment();
    }
};
const zuActionManager::Alike<Guard> guards{"zuSkillS263", "zuSkillS306"};

} // namespace

SKILL(zuSkillS242, Aura) { // ice around those whom it protects
    setProSpellEffect();
    addBufferAll();
    playEffect('S');
    waitAMoment(2);
    surroundThose(EBufBit::icy);
    waitAMoment();
}

SKILL(zuSkillS274, Aura) { // mist around those who vanish
    setProSpellEffect();
    // With no vanished card the skill ends here: no gesture, no sound, and addBufferAll is not
    // reached.
    if (findTargetsWithBufferStyle(EBufBit::vanished).empty()) return;
    playAction("spell");
    playEffect('S');
    surroundThose(EBufBit::vanished);
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS416) { // on the actor alone
    setProSpellEffect();
    playEffect('S');
    play("mb01", {.scale = 1, .z = FU::Layer::L_ActionEffect + 1});
    waitAMoment(3);
    addSpeBufToManaged(actor(), "mb02", 180);
    waitAMoment(chance::between(1, 3));
    addBuffer(actor());
    waitAMoment();
}

// Dragons that coil around the actor.
SKILL(zuSkillD104) {
    play("zs", {.speed = 1.5});
    playEffect('S');
    waitAMoment(4);
    shake();
    addBuffer(actor());
    addSpeBufToManaged(actor(), "zs", 200, "s263");
}

SKILL(zuSkillS104) {
    setProSpellEffect();
    play("zs");
    playEffect('S');
    playAction("spellBig");
    waitAMoment(8);
    shake();
    // The cast is not waited for; after eight frames the actor goes back to idle by this call.
    playAction("idle");
    addBufferAll();
    addSpeBufToManaged(actor(), "zs", 200, "s263");
    waitAMoment();
}
