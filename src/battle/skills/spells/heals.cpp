#include "battle/zuAction.h"
#include "engine/base/random.h"

namespace {

// A light on each of the targets, and the life that it gives back.
class HealSkill : public zuAction {
protected:
    void light(const cardData& card, double speed = 1) {
        play("", {.at = card.position(), .scale = card.model->getAllScales(), .speed = speed, .art = "ty013"});
    }
    void heal() {
        forEach(
            targets(), [] { return chance::between(1, 3); },
            [this](cardData* card) {
                light(*card);
                waitAMoment();
                card->model->playAction("spellBig");
                simplePlayEffectWith("heal");
                waitAMoment(3);
                doHealth(*card);
            });
        waitAMoment(10);
    }
};

} // namespace

SKILL(zuSkillS033, HealSkill) {
    setProSpellEffect();
    heal();
}

SKILL(zuSkillS034, HealSkill) {
    setProSpellEffect();
    setProSpellEffect();
    heal();
}

SKILL(zuSkillS994, HealSkill) { // what leeches fall back to: at once, beside the blow that feeds them
    for (cardData* card : targets()) {
        light(*card, 2);
        simplePlayEffectWith("heal");
        doHealth(*card);
    }
}
