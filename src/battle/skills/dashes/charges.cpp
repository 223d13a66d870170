#include "battle/zuAction.h"

// To one place, where the actor strikes all its targets, and back.

SKILL(zuSkillS224) { // the middle of its own side
    setProSpellEffect();
    target();
    const Vec2 stage = findStrokePos(actor().camp);
    wait(moveAt(*actor().model, stage, 1000));
    playAction("spellBig");
    const Effect flames = play("zs", {.at = stage, .turn = facing(getMidPosWithCardData()), .scale = mirrored()});
    playEffect('S');
    waitAMoment(7);
    for (cardData* card : targets()) {
        doDamage(*card);
        playEffect('H');
    }
    shake();
    wait(flames.ended());
    standAt(actor().home);
    waitAMoment(7);
}

SKILL(zuSkillS253) { // before the first target, all of a sudden
    const Vec2 spot = inFront(target(), 200);
    standAt(spot);
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    wait(play("zs", {.at = spot, .scale = mirrored()}).ended());
    doDamageAll();
    addBufferAll();
    playEffect('H');
    waitAMoment(1);
    standAt(actor().home);
    waitAMoment();
}

SKILL(zuSkillS322) { // before them all; the end of its art may cut the pause short
    const Vec2 spot = getMidPosWithCardData() + inFront(target(), 200) - target().position();
    playActionAndWait("start2");
    const Effect run = play("zs");
    shake(0.2, 3);
    wait(run.ended());
    standAt(spot);
    shake(0.3, 4);
    const Moment ended = play("mb", {.at = spot}).ended();
    doDamageAll();
    addBufferAll();
    playEffect('S');
    waitAMoment(1);
    standAt(actor().home);
    waitAny(ended, after(5));
    playActionAndWait("back2");
}

SKILL(zuSkillS445) { // before the first target's row, in the time of its blade
    setProSpellEffect();
    const Vec2 spot = findRollPos(target()) + inFront(target(), 200) - target().position();
    playEffect('S');
    playAction("start");
    const Effect blade = play("zs", {.scale = mirrored()});
    wait(blade.cue());
    playAction("knifeBig");
    standAt(spot);
    blade->setPosition(spot);
    wait(blade.cue());
    doDamageAll();
    addBufferAllToTarget();
    shake(0.3, 3);
    wait(blade.ended());
    playAction("back");
    standAt(actor().home);
    waitAMoment();
}

SKILL(zuSkillS457) { // among them
    setProSpellEffect();
    const Vec2 stage = findStrokePos(target().camp);
    playActionAndWait("start2");
    playAction("jumpHit");
    playEffect('S');
    waitAMoment(1);
    standAt(stage);
    strikeWith(play("zs", {.at = stage}).ended(), 4, [this] {
        doDamageAll();
        addBufferAll();
    });
    standAt(actor().home);
    playAction("back2");
    waitAMoment();
}
