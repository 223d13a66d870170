#include "battle/zuAction.h"
#include "engine/base/random.h"

// A light on each of the targets, and the life that it gives back.
class HealSkill : public zuAction {
protected:
    void heal() {
        forEach(targets(), chance::between(1, 3), [this](cardData* card) {
            play("", {.at = card->position(), .scale = card->model->getAllScales(), .art = "ty013"});
            waitAMoment();
            card->model->playAction("spellBig");
            waitAMoment(3);
            doHealth(*card);
        });
        waitAMoment(10);
    }
};

SKILL(zuSkillS033, HealSkill) {
    setProSpellEffect();
    heal();
}

SKILL(zuSkillS034, HealSkill) {
    setProSpellEffect();
    setProSpellEffect();
    heal();
}
