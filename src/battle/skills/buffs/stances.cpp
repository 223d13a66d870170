/*
 * Plays each skill as a straight script in which art, gesture and marks follow one another. What
 * releases the marks differs: a count of frames, the end of the art or the end of a gesture. The
 * looping rings would not end by themselves, so each script that starts one also fades it away.
 */
#include "battle/zuAction.h"

// The actor alone: something rises around it, stays for a while, and the marks come.

SKILL(zuSkillS147) {
    setProSpellEffect();
    playEffect('S');
    playAction("spellBig");
    waitAMoment(5);
    const Effect ring = play("zs", {.loops = true});
    waitAMoment(6);
    addBufferAll();
    // Nothing waits for this fade, so it runs beside the last pause; zuSkillS208 waits for its
    // own.
    ring.fadeAway(0.5);
    waitAMoment();
}

SKILL(zuSkillS208) {
    setProSpellEffect();
    playActionAndWait("spell");
    const Effect ring = play("zs", {.loops = true});
    playEffect('S');
    waitAMoment(15);
    addBufferAll();
    wait(ring.fadeAway(0.5));
    waitAMoment();
}

SKILL(zuSkillS426) {
    // Fades take seconds while waitAMoment counts frames, hence the conversion.
    constexpr double five = 5 * FU::_frameTimeDef;
    setProSpellEffect();
    playEffect('S');
    const Effect ring = play("zs", {.at = actor().position() - Vec2{0, 10}, .loops = true});
    ring.fadeIn(five);
    waitAMoment(30);
    addBufferAll();
    waitAMoment(0.5);
    wait(ring.fadeAway(five));
    waitAMoment();
}

SKILL(zuSkillS209) {
    setProSpellEffect();
    playAction("spell");
    waitAMoment(1.5);
    const Effect sign = play("zs");
    playEffect('S');
    wait(sign.ended());
    shake(0.3, 10);
    addBufferAll();
    waitAMoment();
}

// No art but the words of the marks.
SKILL(zuSkillS266) {
    setProSpellEffect();
    addBuffer(actor(), true);
    waitAMoment(7);
}

SKILL(zuSkillS270) {
    setProSpellEffect();
    playEffect('S');
    playActionAndWait("spell");
    addBuffer(actor(), true);
    waitAMoment(5);
}

namespace {

// A stamp of the foot: the actor's own marks first, then everybody's.
class Stamp : public zuAction {
protected:
    // The height is an offset from the actor: -50 sets the art below its position, 50 above it.
    // The actor is marked after 4 frames, everybody after 4 + 5 = 9.
    void stamp(std::string_view movement, double above) {
        setProSpellEffect();
        playAction("jumpHit");
        playEffect('S');
        play(movement, {.at = actor().position() + Vec2{0, above}});
        waitAMoment(4);
        addBuffer(actor());
        waitAMoment(5);
        addBufferAll();
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillS304, Stamp) { stamp("zs", -50); }
SKILL(zuSkillS460, Stamp) { stamp("mb", 50); }

SKILL(zuSkillS324) {
    setProSpellEffect();
    playActionAndWait("start2");
    playAction("jumpHit");
    playEffect('S');
    play("mb");
    waitAMoment(4);
    addBufferAll();
    playEffect('H');
    waitAMoment(6);
}

SKILL(zuSkillS136) { // and the earth shakes
    setProSpellEffect();
    // Goes on at a cue within the art, not at its end, so the first quake comes while it plays.
    wait(play("zs01").cue());
    shake(0.25, 30);
    playEffect('S');
    playActionAndWait("jumpHit");
    addBufferAll();
    shake(0.2, 15);
    // It lies one layer below the acting units, and stays after its art has ended so that there is
    // still something to fade.
    const Effect crack = play("zs02", {.z = FU::Layer::L_ActionUnit - 1, .stays = true});
    wait(crack.ended());
    crack.fadeAway(0.2);
    waitAMoment();
}
