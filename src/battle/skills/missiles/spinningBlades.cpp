#include "battle/zuAction.h"

namespace {

// A blade that spins from one hit to the next, faster each time.
class SpinningBlade : public zuAction {
protected:
    void spin(
        const Effect& blade, double faster, const std::function<void()>& cut = [] {}) {
        for (const Hit& hit : DamageSeqS()) {
            const Vec2 aim = hit.target->position();
            const double way = (aim - blade->position()).length();
            wait(blade.moveTo(aim, way / (1000 + faster * hit.number) + 0.01, 1.8 * way));
            doDamageSeq(hit);
            cut();
        }
        blade.remove();
        waitAMoment(5);
    }
};

} // namespace

// What it takes from the enemies it gives to the actor's own side.
SKILL(zuSkillS277, SpinningBlade) {
    setProSpellEffect();
    target();
    spin(play("tsw", {.scale = getSkillSrcScale(), .loops = true}), 300,
         [this] { updateHpFAll(1.0 / double(targets().size())); });
}

// What skills of its kind fall back to: an axe that goes on from whom the blow before has hit.
SKILL(zuSkillS454, SpinningBlade) {
    const cardData& first = centerCardData() ? *centerCardData() : target();
    spin(play("tsw", {.at = first.position(), .scale = scaleOf("AT06"_id), .loops = true, .art = "ty006"}), 100);
}
