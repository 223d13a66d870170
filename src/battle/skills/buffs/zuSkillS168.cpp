#include "battle/zuAction.h"

// A stamp for each hit. What it leaves behind goes in the order in which it came.
SKILL(zuSkillS168) {
    setProSpellEffect();
    playActionAndWait("spell");
    playEffect('S');
    waitAMoment(2);
    std::vector<Effect> left;
    for (const Hit& hit : DamageSeqS()) {
        const Vec2 at = hit.target->position();
        play("zs01", {.at = at, .scale = hit.target->model->getAllScales()});
        waitAMoment(3);
        shake(0.3, 3);
        addBuffer(*hit.target);
        waitAMoment(3);
        left.push_back(play("zs02", {.at = at, .scale = 1, .loops = true}));
    }
    waitAMoment(10);
    for (const Effect& effect : left) {
        effect.fadeAway(0.5);
        waitAMoment(2);
    }
    waitAMoment(4);
}
