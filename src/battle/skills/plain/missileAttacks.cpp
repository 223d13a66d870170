/*
 * Each hit of the sequence gets a missile of its own, and its damage waits for the flight or for
 * the art's cue. Where a missile flies, the victim is looked at again on arrival, because it may
 * have died in the meantime. The place a missile starts from is scaled with the actor, so that it
 * fits the size of the model.
 */
#include "battle/skills/plain/Attack.h"
#include "engine/base/random.h"

// Shots: an arrow, a ball of fire, a stone. One for each hit, all from the same string.
SKILL(zuSkillAT01, Attack) {
    const Vec2 string = towards(target().position(), 140 * actor().model->getAllScales());
    forEach(DamageSeqS(), 4, [&](const Hit& hit) {
        cardData& victim = *hit.target;
        const Vec2 aim = victim.position();
        playAction("shoot");
        face(aim);
        playEffect('S');
        waitAMoment(1);
        play("zs", {.turn = turnTo(aim)});
        if (hit.damage) hit.number == 1 ? shake(0.04, 4) : shake(0.1, 15);
        const Effect arrow = play("tsw", {.at = string, .turn = turnTo(aim), .loops = true});
        // The flight takes three frames whatever the distance, so far targets are reached at a
        // higher speed.
        wait(arrow.moveTo(aim, 3 * FU::_frameTimeDef));
        arrow.remove();
        playEffect('H');
        mark(victim);
        // A dead victim has still been marked, but gets neither damage nor burst. The return ends
        // this hit alone; the next ones still run.
        if (victim.isDead) return;
        doDamageSeq(hit);
        // The burst is left out for a boss struck by AT02 and shown in every other case.
        if (!victim.isBoss || code() != "AT02"_id) play("mb", {.at = aim, .scale = artScale(victim)});
    });
    waitAMoment(4);
    faceFront();
}

namespace {

// Thrown at the first target, one blade after another.
class ThrownAttack : public Attack {
protected:
    // Reach is where the blade starts, before scaling; speed is in units a second; burst scales
    // the effect on the victim.
    void throwAll(double reach, double speed, double spin, double burst) { // degrees for each unit of the way
        cardData& victim = target();
        const Vec2 aim = victim.position(), hand = towards(aim, reach * actor().model->getAllScales());
        const double way = (aim - actor().position()).length();
        forEach(DamageSeqS(), 4, [&](const Hit& hit) {
            playEffect('S');
            playAction("throwAxe");
            waitAMoment(3);
            const Effect blade = play("tsw", {.at = hand, .turn = turnTo(aim), .loops = true});
            // Over a way of 500, AT06 flies 0.5 s and turns 900 degrees, while AT07 flies 0.25 s
            // and doesn't turn. The way is measured from the actor, not from the hand.
            wait(blade.moveTo(aim, way / speed, spin * way));
            blade.remove();
            playEffect('H');
            mark(victim);
            if (victim.isDead) return;
            // Spinning blades don't shake the screen, and neither does the first hit.
            if (spin == 0 && hit.number > 1) shake(0.1, 8);
            doDamageSeq(hit);
            play("mb", {.at = aim, .scale = victim.model->getAllScales() * burst});
        });
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillAT06, ThrownAttack) { throwAll(120, 1000, 1.8, getSkillSrcScale()); }
SKILL(zuSkillAT07, ThrownAttack) { throwAll(300, 2000, 0, 1); }

// Arrows whose art says when the string is let go, and when they hit.
SKILL(zuSkillAT19, Attack) {
    cardData& victim = target();
    const Vec2 aim = victim.position();
    face(aim);
    forEach(DamageSeqS(), 6, [&](const Hit& hit) {
        const Effect bow = play("zs", {.turn = facing(aim), .scale = mirrored()});
        playAction("arrow");
        // Hit numbers start at 1, so the last one equals the size; the way back begins four frames
        // later, while the arrow may still be on its way.
        if (hit.number == int(DamageSeqS().size())) playActionLater("back2", 4);
        playEffect('S');
        wait(bow.cue());
        const Effect arrow =
            play("mb", {.at = aim, .turn = facing(aim) + chance::between(-15, 15), .scale = mirrored()});
        playEffect('H');
        wait(arrow.cue());
        mark(victim);
        doDamageSeq(hit);
        if (hit.damage && hit.number > 1) shake(0.1, 15);
    });
    waitAMoment();
    faceFront();
}

// A cloud of shots: each leaves and lands when it likes.
SKILL(zuSkillS725, Attack) {
    const Vec2 middle = getMidPosWithCardData();
    setProSpellEffect();
    face(middle);
    waitAMoment(1);
    playEffect('S');
    play("zs", {.turn = turnTo(middle)});
    playAction("shoot");
    forEach(DamageSeqS(), 0, [&](const Hit& hit) {
        // With no pause between the hits, this delay of 0 to 3 frames and a flight of 2 to 5
        // spread the landings over frames 2 to 8.
        waitAMoment(chance::between(0, 3));
        cardData& victim = *hit.target;
        // Worked out for each hit, towards its own victim, where AT01 uses one starting point for
        // all its arrows.
        const Vec2 aim = victim.position(), string = towards(aim, 140 * actor().model->getAllScales());
        const Effect shot = play("tsw", {.at = string, .turn = turnTo(aim), .loops = true});
        wait(shot.moveTo(aim, chance::between(2, 5) * FU::_frameTimeDef));
        shot.remove();
        playEffect('H');
        if (victim.isDead) return;
        doDamageSeq(hit);
        play("mb", {.at = aim, .scale = artScale(victim)});
    });
    waitAMoment(4);
    faceFront();
}
