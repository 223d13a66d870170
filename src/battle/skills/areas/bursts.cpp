/*
 * Plays an effect on a row or in the middle of the targets and, but for S478, strikes all of them
 * at a set point of it. The skills differ in whether a count of frames or the effect's cue brings
 * the damage, and in whether marks come with it, after it or not at all. Burst holds the two
 * common courses; the other skills write out their steps.
 */
#include "battle/zuAction.h"

namespace {

// One burst at a place, and everybody is hit a few frames into it.
class Burst : public zuAction {
protected:
    // The hit comes after the given frames, whatever the length of the effect. A scale of 0 stands
    // for artScale().
    void burst(Vec2 at, double frames, double scale = 0) {
        const Effect blow = play("mb", {.at = at, .scale = scale ? scale : artScale()});
        waitAMoment(frames);
        doDamageAll();
        wait(blow.ended());
    }
    // The effect itself times the hit here. strike runs right after the damage and before the wait
    // for the end, so shaking or marks fall together with the blow.
    void burstAtCue(Vec2 at, double scale, const std::function<void()>& strike) {
        const Effect blow = play("mb", {.at = at, .scale = scale});
        wait(blow.cue());
        doDamageAll();
        strike();
        wait(blow.ended());
        waitAMoment();
    }
    Vec2 row(double above, bool byPlace = true) const { return findRollPos(target(), byPlace) + Vec2{0, above}; }
};

} // namespace

SKILL(zuSkillS230, Burst) {
    setProSpellEffect();
    playAction("spell");
    play("mb", {.at = row(-20, false)});
    playEffect('S');
    waitAMoment(4);
    doDamageAll();
    shake();
    addBufferAll();
    // The effect is not kept, so the skill ends 12 frames after the hit, however long the picture
    // runs.
    waitAMoment(12);
}

SKILL(zuSkillS241, Burst) {
    setProSpellEffect();
    target();
    playAction("spell");
    playEffect('S');
    waitAMoment(5);
    const Effect blow = play("mb", {.at = getMidPosWithCardData()});
    waitAMoment(5);
    playEffect('H');
    doDamageAll();
    wait(blow.ended());
    addBufferAll();
    waitAMoment();
}

SKILL(zuSkillS257, Burst) { // its echo in the actor's own row
    setProSpellEffect();
    target();
    playAction("spell");
    playEffect('S');
    play("mb", {.at = getMidPosWithCardData()});
    // The damage goes by this second burst, 4 frames into it; the first is not waited for.
    burst(findRollPos(actor(), true), 4);
    waitAMoment(2);
    addBufferAll();
}

SKILL(zuSkillS273, Burst) {
    setProSpellEffect();
    const Vec2 middle = row(0);
    playAction("spellBig");
    playEffect('S');
    burst(middle, 6);
    waitAMoment(2);
}

SKILL(zuSkillS409, Burst) {
    setProSpellEffect();
    const Vec2 middle = row(20);
    playActionAndWait("spell", 2);
    playEffect('S');
    play("mb_add", {.at = middle});
    waitAMoment(5);
    doDamageAll();
    waitAMoment(2);
}

SKILL(zuSkillS425, Burst) {
    setProSpellEffect();
    const Vec2 middle = row(20);
    playActionAndWait("spell", 2);
    playEffect('S');
    // Nothing but the damage falls at the cue.
    burstAtCue(middle, artScale(), [] {});
}

SKILL(zuSkillS422, Burst) {
    setProSpellEffect();
    target();
    playEffect('S');
    burstAtCue(getMidPosWithCardData() - Vec2{0, 20}, getSkillSrcScale(), [this] {
        shake();
        addBufferAll();
    });
}

SKILL(zuSkillS478, Burst) { // it hurts nobody: the marks say what it does
    setProSpellEffect();
    const Effect blow = play("mb", {.at = row(-50, false), .scale = getSkillSrcScale()});
    playEffect('S');
    addBufferAll();
    wait(blow.ended());
    waitAMoment();
}
