/*
 * Each hit hurts its target first and then sends a drop to the actor, who is healed by an equal
 * share when that drop arrives. The skill ends after the last of them.
 */
#include "battle/skills/missiles/Homing.h"
#include "engine/base/random.h"

#include <algorithm>
#include <cmath>
#include <numbers>

// Drops of life fly from the first target back to the actor.
SKILL(zuSkillS276, Homing) {
    constexpr double angle = std::numbers::pi / 20;
    setProSpellEffect();
    const Vec2 source = target().position(), mouth = actor().position();
    playAction("spell");
    playEffect('S');
    waitAMoment(5);
    // Without hits nothing flies back, and the division below never meets a count of zero.
    if (DamageSeqS().empty()) return;
    waitAMoment(4);
    const double share = std::max(lifeToCome(actor()), 0.0) / double(DamageSeqS().size());
    forEach(DamageSeqS(), 4, [&](const Hit& hit) {
        const bool isLeft = chance::between(0, 1);
        // The two angles add up to 9 degrees on either side: -9 and 18, or 18 and -9.
        const double out = chance::between(6, 15) / 10.0, first = isLeft ? -angle : 2 * angle;
        doDamageSeq(hit);
        playEffect('H');
        const Effect drop = play(
            "mb", {.at = source, .turn = rotationOf(mouth - source), .scale = 1.2 * getSkillSrcScale(), .loops = true});
        wait(curl(drop, mouth, {first, out, angle - first, out}, (mouth - source).length() / 600));
        // Shares are rounded down one by one: 100 over three drops gives 33 each.
        doHealthWithNoBag(actor(), std::floor(share));
    });
    updateHp(actor());
    waitAMoment();
}
