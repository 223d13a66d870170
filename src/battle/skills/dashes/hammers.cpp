/*
 * Both skills send a weapon's effect and the actor's card to the same spot in the same time, deal
 * the damage there and move the card back to its home. The first strikes one victim; the second
 * strikes all targets from before their middle.
 */
#include "battle/zuAction.h"

namespace {

// Flies up to its targets together with its weapon, and walks home.
class FlyingBlow : public zuAction {
protected:
    // Shifts a point by the first target's own distance to its front: with the target at (300,
    // 500) and its front at (300, 300), the point (400, 600) becomes (400, 400).
    Vec2 before(Vec2 point) const { return point + inFront(target(), 200) - target().position(); }
    void flyWith(const Effect& weapon, Vec2 spot, double speed) {
        // Distance over speed lets the weapon arrive with the card: 600 units at 1500 take 0.4
        // seconds.
        weapon.moveTo(spot, (spot - actor().position()).length() / speed);
        wait(moveAt(*actor().model, spot, speed));
    }
};

} // namespace

SKILL(zuSkillS225, FlyingBlow) {
    setProSpellEffect();
    cardData& victim = target();
    const Effect hammer = play("zs", {.scale = mirrored()});
    playEffect('S');
    waitAMoment(2);
    playAction("hammer");
    hammer->pause();
    flyWith(hammer, before(victim.position()), 1500);
    hammer->resume();
    waitAMoment(2);
    doDamage(victim);
    addBuffer(victim);
    shake(0.3, 5);
    waitAMoment(7);
    wait(moveAt(*actor().model, actor().home, 2000));
    playActionAndWait("back2");
    waitAMoment(4);
}

SKILL(zuSkillS226, FlyingBlow) {
    setProSpellEffect();
    target();
    const Vec2 middle = getMidPosWithCardData();
    play("zs", {.art = "s226"});
    playEffect('S');
    waitAMoment(1);
    playAction("throw");
    waitAMoment(4);
    const Effect mace = play("tsw", {.turn = turnTo(middle), .loops = true, .art = "s226"});
    flyWith(mace, before(middle), 2000);
    waitAMoment(2);
    moveScreenForASTK();
    waitAMoment(2);
    mace.remove();
    play("mb", {.at = middle, .scale = mirrored(), .z = FU::Layer::L_StillUnit - 1});
    doDamageAll();
    shake();
    waitAMoment(5);
    wait(moveAt(*actor().model, actor().home, 1500));
    waitAMoment(3);
    resetScreen();
}
