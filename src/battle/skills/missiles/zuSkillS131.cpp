#include "battle/zuAction.h"
#include "engine/base/random.h"
#include "engine/scene/Director.h"

// A rain of arrows from one edge of the screen to the other. The hits fall in the middle of it; it goes on by itself.
SKILL(zuSkillS131) {
    setProSpellEffect();
    const double side = actor().model->isFlip();
    const Vec2 own = findEdgePos(actor().camp), far = findEdgePos(opponents());
    playAction("spell");
    playEffect('S');
    const auto arrow = [self = Ref(this), this, side, own, far] {
        const Vec2 from{chance::fraction() * Director::designWidth, own.y - 150 * side + chance::between(-80, 80)},
            to{own.x + chance::between(-360, 360), far.y + 100 * side};
        play("", {.at = from, .turn = rotationOf(to - from), .scale = getSkillSrcScale(), .loops = true})
            .flyTo(to, 1300);
    };
    for (int wave = 0, frame = 0; wave < 4; ++wave, frame += chance::between(2, 4))
        for (int i = 0; i < 15; ++i) later(frame, arrow);
    waitAMoment(6);
    for (const Hit& hit : DamageSeqS()) {
        doDamageSeq(hit);
        waitAMoment(0);
    }
    addBufferAll();
}
