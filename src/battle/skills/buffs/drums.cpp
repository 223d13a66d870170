#include "battle/zuAction.h"

namespace {

// What puts heart into a whole side. The marks show after some frames, or with the end of the art if that comes first;
// the later of the two may cut short the pause behind them.
class Drums : public zuAction {
protected:
    void beat(Vec2 at, double frames) {
        const Moment ended = play("mb", {.at = at}).ended(), due = after(frames);
        waitAny(ended, due);
        addBufferAll();
        waitAny(ended->hasCome ? due : ended, after(frames));
    }
};

} // namespace

SKILL(zuSkillS114, Drums) {
    setProSpellEffect();
    playAction("spell");
    playEffect('S');
    beat(actor().position(), 7);
}

SKILL(zuSkillS123, Drums) {
    setProSpellEffect();
    playEffect('S');
    beat(findStrokePos(target().camp) - Vec2{0, 20}, 2);
}

SKILL(zuSkillS154) { // the same, larger and calmer
    setProSpellEffect();
    play("mb", {.at = findStrokePos(target().camp), .scale = 1.3 * getSkillSrcScale()});
    playEffect('S');
    waitAMoment(5);
    addBufferAll();
    waitAMoment();
}
