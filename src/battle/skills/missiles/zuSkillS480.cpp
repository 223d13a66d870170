/*
 * The actor turns to a single target and lets go on the bow's cue; marks, damage and both bursts
 * wait until the bolt has arrived, and the pose and screen are reset after the second burst has
 * ended.
 */
#include "battle/zuAction.h"

// A heavy bolt that one can follow with the eyes, and two bursts where it strikes.
SKILL(zuSkillS480) {
    cardData& victim = target();
    setProSpellEffect();
    const Vec2 aim = victim.position();
    const double size = getSkillSrcScale() * actor().model->isFlip();
    face(aim);
    const Effect bow = play("zs", {.turn = facing(aim), .scale = size, .art = "s477"});
    playEffect('S');
    wait(bow.cue());
    shootAndStepBack();
    waitAMoment(5);
    const Effect bolt = play(
        "zs",
        {.at = towards(aim, actor().isEnemy() ? 100 : 150), .turn = facing(aim), .scale = 1.5 * size, .loops = true});
    moveScreenForASTK("s480");
    // The second argument is a speed, so 400 units of way take half a second.
    wait(bolt.flyTo(aim, 800));
    addBufferAll();
    doDamage(victim);
    shake();
    CreateMbEffectOnCard(victim, "ty004");
    const Stand there{.at = aim, .scale = 0.9 * artScale(victim)};
    play("mb01", there);
    waitAMoment(4);
    wait(play("mb02", there).ended());
    faceFront();
    resetScreen();
}
