#include "battle/zuAction.h"
#include "engine/base/random.h"

// An altar at the actor's feet; spirits strike from it in any order, whoever still stands.
SKILL(zuSkillS456) {
    setProSpellEffect();
    const Effect altar = play("zs01", {.z = FU::Layer::L_ActionUnit - 1, .loops = true});
    waitAMoment(7);
    play("zs02", {.at = findMinPos(), .scale = getSkillSrcScale()});
    waitAMoment(5);
    const std::vector<Hit> hits = shuffledHits();
    forEach(
        hits, [] { return chance::between(2, 4); },
        [&](const Hit& hit) {
            cardData& victim = *hit.target;
            if (victim.isDead) return;
            play("zs",
                 {.at = victim.position(), .scale = victim.model->getAllScales() * scaleOf("AT02"_id), .art = "s453"});
            playEffect('S');
            waitAMoment(3);
            if (victim.isDead) return;
            if (hit.number == int(hits.size())) moveScreenForASTK();
            playEffect('H');
            doDamage(victim);
            shake();
        });
    waitAMoment(6);
    wait(altar.fadeAway(0.3));
    resetScreen();
}
