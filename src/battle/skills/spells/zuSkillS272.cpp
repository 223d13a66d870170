#include "battle/zuAction.h"

// Stands before its victim all of a sudden and drinks its life, without a number.
SKILL(zuSkillS272) {
    setProSpellEffect();
    cardData& victim = target();
    const double side = victim.isEnemy() ? 1 : -1;
    const Vec2 spot = victim.position() - Vec2{0, 250 * side};
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    standAt(spot);
    play("zs", {.at = spot, .scale = artScale() * side});
    waitAMoment(6);
    if (victim.currentHp + lifeToCome(victim) < 1)
        damageCard(victim); // a fall is seen
    else
        updateHp(victim);
    addBuffer(victim, true);
    waitAMoment(5);
    updateHp(actor());
    waitAMoment();
    standAt(actor().home);
    waitAMoment();
}
