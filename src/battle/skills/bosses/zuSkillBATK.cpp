#include "battle/skills/bosses/BossSkill.h"

// A boss's plain blow. The second boss calls fire down on its victim.
SKILL(zuSkillBATK, BossSkill) {
    if (number() < 1) return;
    const bool isDistant = number() == 2;
    cardData& victim = target();
    playAction("attack");
    playEffect('H');
    waitAMoment(isDistant ? 9 : 4);
    if (isDistant) play("mb", {.at = victim.position(), .art = "B004"});
    shake(0.5, 10);
    doDamage(victim);
    waitAMoment(5);
}
