#include "battle/zuAction.h"

// One missile for each hit, all at once, each on its way to its own target.
class Volley : public zuAction {
protected:
    void shoot(std::string_view missile, double speed) {
        forEach(DamageSeqS(), 0, [&](const Hit& hit) {
            const Vec2 aim = hit.target->position();
            wait(play(missile, {.turn = turnTo(aim), .loops = true}).flyTo(aim, speed));
            doDamageSeq(hit, "attacked1", hit.isLast);
        });
        addBufferAll();
        actor().model->setRotation(0);
        waitAMoment();
    }
};

SKILL(zuSkillS130, Volley) {
    setProSpellEffect();
    actor().model->setRotation(facing(getMidPosWithCardData()));
    playAction("spell");
    playEffect('S');
    shoot("", FU::_speedStyle::baseSpeedStrokeMove + 2000);
}

SKILL(zuSkillS505, Volley) {
    playEffect('S');
    shoot("tsw", FU::_speedStyle::baseSpeedStrokeMove + 200);
}
