#include "battle/skills/bosses/BossSkill.h"

// It stares, and gathers strength. Nobody is hurt yet.
SKILL(zuSkillB003, BossSkill) {
    begin("skill3");
    waitAMoment(5);
    const Effect eye = play("zs", {.at = actor().position() + Vec2{0, 100}});
    waitAMoment(0.85 * framesOf("skill3"));
    eye.remove();
}
