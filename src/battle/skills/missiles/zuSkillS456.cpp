#include "battle/zuAction.h"
#include "engine/base/random.h"

// An altar at the actor's feet; spirits strike from it in any order, whoever still stands.
SKILL(zuSkillS456) {
    setProSpellEffect();
    const Effect altar = play("zs01", {.z = FU::Layer::L_ActionUnit - 1, .loops = true});
    waitAMoment(7);
    play("zs02", {.at = findMinPos(), .scale = getSkillSrcScale()});
    waitAMoment(5);
    for (const Hit& hit : shuffledHits()) {
        cardData& victim = *hit.target;
        if (victim.isDead) continue;
        waitAMoment(chance::between(2, 4));
        play("zs",
             {.at = victim.position(), .scale = victim.model->getAllScales() * scaleOf("AT02"_id), .art = "s453"});
        playEffect('S');
        later(3, [self = Ref(this), this, &victim] {
            if (victim.isDead) return;
            playEffect('H');
            doDamage(victim);
            shake();
        });
    }
    waitAMoment(1);
    moveScreenForASTK(); // the last blow is still to land
    waitAMoment(8);
    wait(altar.fadeAway(0.3));
    resetScreen();
}
