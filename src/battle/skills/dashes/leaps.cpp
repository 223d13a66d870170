/*
 * Six skills share a crouch at the start and two ways to end. Each works out its goal before
 * anything moves, jumps once the crouch is over, and deals its damage to all targets. One ending
 * waits for the impact's effect and runs home, the other puts the card home at once. The last
 * skill never leaves its place and needs neither.
 */
#include "battle/zuAction.h"

namespace {

// Leaps into the first target's row, and strikes all around.
class Leap : public zuAction {
protected:
    void crouch() { playActionAndWait("start2"); }
    // The caller passes the crater already playing, so the three moments before the damage count
    // from its start. The run home waits until it has ended.
    void strikeAndRunHome(const Effect& crater) {
        playEffect('S');
        waitAMoment(3);
        doDamageAll();
        addBufferAllToTarget();
        wait(crater.ended());
        wait(moveAt(*actor().model, actor().home, 1600));
        playAction("back2");
        waitAMoment();
    }
    void home() {
        standAt(actor().home);
        playAction("back2");
        waitAMoment();
    }
};

} // namespace

SKILL(zuSkillS205, Leap) {
    setProSpellEffect();
    const Vec2 row = findRollPos(target());
    shake(0.2, 2);
    playEffect('S');
    crouch();
    playAction("jumpHit");
    wait(move(*actor().model, row, 4));
    const Effect dust = play("zs01", {.at = row, .z = FU::Layer::L_AttackedEffect});
    doDamageAll();
    shake(0.3, 5);
    // The second effect starts on a cue of the first, which may still be playing. The card stays
    // in the row until the second has ended.
    wait(dust.cue());
    wait(play("zs02", {.at = row, .z = FU::Layer::L_StillUnit - 1}).ended());
    home();
}

SKILL(zuSkillS138, Leap) {
    setProSpellEffect();
    const Vec2 row = findRollPos(target());
    crouch();
    playEffect('S');
    playAction("jumpHit");
    wait(move(*actor().model, row, 4));
    play("zs", {.at = row, .z = FU::Layer::L_AttackedEffect});
    doDamageAll();
    shake(0.3, 2);
    waitAMoment(5);
    home();
}

SKILL(zuSkillS117, Leap) { // heavily
    setProSpellEffect();
    const Vec2 row = findRollPos(target());
    crouch();
    playAction("jumpHit");
    wait(moveAt(*actor().model, row, 1100));
    shake(1, 20);
    // One below the action layer, so that the crater is drawn under what stands there.
    const Effect crater = play("mb", {.at = row, .z = FU::Layer::L_ActionUnit - 1});
    strikeAndRunHome(crater);
}

SKILL(zuSkillS312, Leap) { // where marks have told them that it will land
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    const Effect call = play("zs", {.z = FU::Layer::L_ActionUnit});
    std::vector<Effect> marks;
    for (const cardData* card : targets())
        marks.push_back(play("mb01", {.at = card->position(), .z = FU::Layer::L_ActionUnit, .stays = true}));
    wait(call.ended());
    // The marks were told to stay, so they are taken away by hand before the jump.
    for (const Effect& mark : marks) mark.remove();
    crouch();
    playAction("jumpHit");
    wait(moveAt(*actor().model, middle, 2800));
    shake(0.3, 8);
    const Effect crater = play("mb02", {.at = middle, .z = FU::Layer::L_ActionUnit - 1});
    play("mb03", {.at = middle, .z = FU::Layer::L_ActionUnit - 2});
    strikeAndRunHome(crater);
}

SKILL(zuSkillS269, Leap) { // unseen; some of the life that it takes is its own now
    setProSpellEffect();
    cardModel& card = *actor().model;
    const Vec2 middle = getMidPosWithCardData();
    crouch();
    playAction("jumpHit");
    playEffect('S');
    const Effect smoke = play("zs");
    waitAMoment(3);
    // Hidden while the smoke still plays. The card must be shown again before the second jump, or
    // the strike would have no striker.
    card.setVisible(false);
    wait(smoke.ended());
    const Effect burst = play("mb", {.at = middle});
    waitAMoment(1);
    card.setVisible(true);
    standAt(middle);
    playAction("jumpHit");
    waitAMoment(3);
    doDamageAll();
    updateHp(actor(), true);
    wait(burst.ended());
    home();
}

SKILL(zuSkillS321, Leap) { // on the spot: the blow flies ahead
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    crouch();
    playAction("jumpHit");
    playEffect('S');
    // The distance grows with the card's scale: at 0.5 the blow starts 150 units from the actor,
    // on the line to the middle.
    play("mb", {.at = towards(middle, 300 * actor().model->getAllScales()), .turn = turnTo(middle)});
    waitAMoment(5);
    doDamageAll("attacked2");
    shake(0.2, 3);
    waitAMoment(2);
}
