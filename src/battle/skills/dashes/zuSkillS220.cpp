#include "battle/zuAction.h"

// Charges and hooks its blade into the first target. It may go on turning it there, beside the battle.
SKILL(zuSkillS220) {
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Vec2 spot = inFront(target(), 150);
    const Effect blade = play("mb", {.scale = mirrored()});
    playEffect('S');
    wait(blade.cue());
    moveScreenForASTK();
    blade.moveTo(spot, 2 * FU::_frameTimeDef);
    wait(move(card, spot, 2));
    wait(blade.cue());
    addBuffer(actor());
    playAction("knifeHook");
    addBufferAllToTarget();
    doDamage(target());
    bufHasBeenAdd = true;
    shake();
    wait(blade.cue());
    waitAMoment(6);
    wait(move(card, actor().home, 2));
    resetScreen();
    channel([this] {
        playAction("knifeHook");
        const Effect turning =
            play("mb", {.scale = getSkillSrcScale() * actor().model->isFlip(), .on = actor().model.get()});
        turning->setOpacity(180);
        wait(turning.ended());
    });
}
