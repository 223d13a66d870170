/*
 * Volley and Shell hold the flight and the damage, while the skills built on them add the cast and
 * choose missile, speed and start. Volley deals a hit when the missile of that hit arrives; Shell
 * waits for its single missile and then strikes all targets together. In both the buffers come
 * after the damage.
 */
#include "battle/zuAction.h"

namespace {

// One missile for each hit, all at once, each on its way to its own target.
class Volley : public zuAction {
protected:
    void shoot(std::string_view missile, double speed) {
        forEach(DamageSeqS(), 0, [&](const Hit& hit) {
            const Vec2 aim = hit.target->position();
            // This waits for the hit's own missile, so at one speed a near target is struck before
            // a far one.
            wait(play(missile, {.turn = turnTo(aim), .loops = true}).flyTo(aim, speed));
            doDamageSeq(hit, "attacked1", hit.isLast);
        });
        addBufferAll();
        faceFront();
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillS130, Volley) {
    setProSpellEffect();
    face(getMidPosWithCardData());
    playAction("spell");
    playEffect('S');
    shoot("", FU::_speedStyle::baseSpeedStrokeMove + 2000);
}

SKILL(zuSkillS505, Volley) {
    playEffect('S');
    shoot("tsw", FU::_speedStyle::baseSpeedStrokeMove + 200);
}

namespace {

// One for all of them, into the middle of their side.
class Shell : public zuAction {
protected:
    Vec2 middle() const { return findStrokePos(target().camp); }
    void fire(std::string_view missile, Vec2 from, Vec2 to, double scale) {
        // The turn is taken from the missile's own start, which need not be the actor's position:
        // S122 fires from 180 beside it.
        const Effect shell = play(missile, {.at = from, .turn = rotationOf(to - from), .scale = scale, .loops = true});
        // The time is fixed at two frames, so a longer way makes a faster shell.
        wait(shell.moveTo(to, 2 * FU::_frameTimeDef));
        shell.remove();
        doDamageAll();
    }
};

} // namespace

SKILL(zuSkillS122, Shell) {
    setProSpellEffect();
    const Vec2 aim = middle() - Vec2{0, 20}, start = actor().position();
    play("zs", {.at = start + Vec2{0, 20}});
    playEffect('S');
    waitAMoment(2);
    fire("tsw", start + Vec2{0, 180}, aim, artScale());
    shake(0.2, 3);
    wait(play("mb", {.at = aim}).ended());
    addBufferAll();
    waitAMoment(7);
}

SKILL(zuSkillS413, Shell) {
    setProSpellEffect();
    const Vec2 aim = middle();
    playEffect('S');
    waitAMoment(2);
    fire("tsw_add", actor().position(), aim, getSkillSrcScale());
    for (cardData* card : targets()) CreateMbEffectOnCard(*card, "ty001", getSkillSrcScale());
    addBufferAll();
    waitAMoment(7);
}
