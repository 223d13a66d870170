/*
 * Two ways to shoot: a single shot flies to its aim, strikes and goes on beyond it, while a volley
 * is one effect whose cues time the damage. The skills turn the actor, wait for the release and
 * hand over to one of them. The actor faces front again after the shot.
 */
#include "battle/zuAction.h"

namespace {

// Shots that go on behind their aim, and volleys that strike everybody on their way.
class LongShot : public zuAction {
protected:
    // To the aim, and on out of the screen.
    void pierce(Vec2 aim, double scale, double speedBehind, const std::function<void()>& strike) {
        // Starts 200 units out from the actor, on the line to the aim.
        const Effect shot = play("tsw", {.at = towards(aim, 200), .turn = turnTo(aim), .scale = scale, .loops = true});
        // The time comes from the way that is left: an aim 800 away leaves 600, or 0.4 seconds at
        // 1500.
        wait(shot.moveTo(aim, (aim - shot->position()).length() / 1500));
        const Moment gone = shot.flyTo(towards(aim, 1200), speedBehind);
        // Strikes as the shot passes the aim; only then is the rest of its flight waited for.
        strike();
        wait(gone);
    }
    // The whole volley is one picture; its first cue is the hit.
    void volley(const Effect& arrows, double seconds) {
        // The damage falls at once, so the caller must have waited for the hit's cue already.
        doDamageAll("attacked2");
        shake(seconds);
        wait(arrows.ended());
        waitAMoment(3);
        faceFront();
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillS469, LongShot) {
    cardData& victim = target();
    const Vec2 aim = victim.position();
    const Effect bow = play("zs", {.turn = turnTo(aim)});
    playEffect('S');
    face(aim);
    wait(bow.cue());
    shootAndStepBack();
    wait(bow.cue());
    pierce(aim, 1.4 * artScale(), 700, [&] { doDamage(victim); });
    faceFront();
    waitAMoment();
}

SKILL(zuSkillS472, LongShot) { // the bow is tied to the card
    target();
    const Vec2 aim = getMidPosWithCardData();
    raiseTargets();
    setProSpellEffect();
    face(aim);
    // Played on the card and told to stay, the bow is removed by hand after the shot.
    const Effect bow = play(
        "zs",
        {.scale = getSkillSrcScale() * actor().model->isFlip(), .z = 1000, .stays = true, .on = actor().model.get()});
    playEffect('S');
    wait(bow.cue());
    wait(bow.cue());
    playAction("shoot");
    playEffect('H');
    moveScreenForASTK();
    pierce(aim, artScale(), 1500, [&] {
        shake();
        doDamageAll("attacked2");
    });
    bow.remove();
    faceFront();
    waitAMoment(2);
    resetScreen();
}

SKILL(zuSkillS421, LongShot) {
    setProSpellEffect();
    target();
    const Vec2 aim = getMidPosWithCardData();
    raiseTargets();
    face(aim);
    const Effect arrows = play("zs", {.turn = turnTo(aim)});
    playEffect('S');
    wait(arrows.cue());
    playAction("shoot");
    // Here the first cue lets go and the second is the hit, so both must pass before the volley.
    wait(arrows.cue());
    volley(arrows, 0.4);
}

SKILL(zuSkillS473, LongShot) {
    setProSpellEffect();
    target();
    const Vec2 aim = getMidPosWithCardData();
    raiseTargets();
    face(aim);
    waitAMoment(3);
    const Effect arrows = play("zs", {.turn = turnTo(aim), .scale = 1.4 * artScale()});
    playAction("shoot");
    // Here a single cue is the hit, and the buffers go on just before the damage.
    wait(arrows.cue());
    playEffect('S');
    addBufferAll();
    volley(arrows, 0.2);
}
