/*
 * A shot has two halves: one turns the actor and plays the bow, the other plays the arrow at the
 * victim, deals the damage on its cue and turns the actor back. Each skill sets the time between
 * them, by cues or by fixed pauses.
 */
#include "battle/zuAction.h"

namespace {

// The actor turns towards its aim and shoots. The art's cues say when the string is let go and when the shot hits.
class AimedShot : public zuAction {
protected:
    // Returns at once with the bow still playing, so that the caller can wait for its cues.
    Effect draw(Vec2 aim) {
        setProSpellEffect();
        face(aim);
        const Effect bow = play("zs", {.turn = facing(aim), .scale = mirrored()});
        playEffect('S');
        return bow;
    }
    // Must come after the release; the recoil, if wanted, starts with the damage and not with the
    // arrow's end.
    void land(bool recoils = false) {
        cardData& victim = target();
        const Vec2 aim = victim.position();
        const Effect arrow =
            play("mb", {.at = aim, .turn = facing(aim), .scale = artScale(victim) * actor().model->isFlip()});
        playEffect('H');
        wait(arrow.cue());
        doDamage(victim);
        if (recoils) playAction("back2");
        wait(arrow.ended());
        waitAMoment();
        faceFront();
    }
};

} // namespace

SKILL(zuSkillS437, AimedShot) {
    const Effect bow = draw(target().position());
    wait(bow.cue());
    shootAndStepBack();
    wait(bow.cue());
    land(true);
}

SKILL(zuSkillS433, AimedShot) {
    draw(target().position());
    waitAMoment(2);
    shootAndStepBack();
    waitAMoment(6);
    land();
}

SKILL(zuSkillS477, AimedShot) {
    wait(draw(target().position()).cue());
    shootAndStepBack();
    waitAMoment(5);
    land();
}

SKILL(zuSkillS449, AimedShot) { // an arrow for each of them, all at once
    const Vec2 aim = target().position();
    const Effect bow = draw(aim);
    wait(bow.cue());
    shootAndStepBack();
    wait(bow.ended());
    // Each arrow overwrites the last one's cue. They start together with the same art, so the
    // final one stands for all.
    Moment hits;
    for (const cardData* card : targets())
        hits = play("mb", {.at = card->position(),
                           .turn = facing(aim),
                           .scale = artScale(target()) * actor().model->isFlip(),
                           .art = "s437"})
                   .cue();
    wait(hits);
    doDamageAll();
    waitAMoment(5);
}
