#include "battle/zuAction.h"

// The actor turns towards its target and shoots; the art's cues say when the string is let go and when the shot hits.
class AimedShot : public zuAction {
protected:
    Effect draw() { // until the string is let go
        setProSpellEffect();
        actor().model->setRotation(facing(target().position()));
        const Effect bow = play("zs", {.turn = facing(target().position()), .scale = mirrored()});
        playEffect('S');
        return bow;
    }
    void loose(double frames) {
        playAction("shoot2");
        wait(after(frames));
    }
    void land() {
        const Vec2 aim = target().position();
        const Effect arrow = play("mb", {.at = aim, .turn = facing(aim), .scale = mirrored()});
        playEffect('H');
        wait(arrow.cue());
        doDamage(target());
        wait(arrow.ended());
        waitAMoment();
        actor().model->setRotation(0);
    }
};

SKILL(zuSkillS437, AimedShot) {
    const Effect bow = draw();
    wait(bow.cue());
    playAction("shoot2");
    wait(bow.cue());
    land();
}

SKILL(zuSkillS433, AimedShot) {
    draw();
    waitAMoment();
    loose(6);
    land();
}

SKILL(zuSkillS477, AimedShot) {
    wait(draw().cue());
    loose(5);
    land();
}
