/*
 * The attacks here share one course: an effect is started, its cues say when the actor leaps and
 * when the blow lands, and the actor is put back at its home place at the end. Actor and weapon
 * are moved separately, so they have to be kept together. Blows on one victim stop once it is
 * dead, while the attacks on a group deal their damage in one go or run through the whole
 * sequence.
 */
#include "battle/skills/plain/Attack.h"
#include "engine/base/random.h"

namespace {

// In front of the victim, blow by blow, and home. The cues of the art set the pace.
class MeleeAttack : public Attack {
protected:
    // Those who call this end the effect themselves, by remove or fadeAway, once the actor is
    // home.
    Effect swing() { // the blade stays with the actor until it goes home
        return play("", {.scale = mirrored(), .stays = true});
    }
    // standAt moves the actor alone, so the blade is set to the same spot or it would be left
    // behind.
    void stepUp(const Effect& blade, Vec2 spot) const {
        standAt(spot);
        blade->setPosition(spot);
    }
    // The marks go on before the damage, once for each hit.
    void strike(const Hit& hit, std::string_view hurt = "attacked1") {
        mark(*hit.target);
        doDamageSeq(hit, hurt);
    }
    // Call it after the damage: a victim that this very blow has killed then gets no wound.
    void cut(const cardData& victim, double turn) {
        if (!victim.isDead) setAttackedWoundEffect(victim, turn);
    }
};

// Blades, axes, fists.
struct Weapon {
    CharId code;
    const char *strike, *back;
};
// The order matters for the first row, which rowOf hands to any code that has no row here.
constexpr Weapon weapons[] = {{"AT16"_id, "knife1", "back"},
                              {"AT15"_id, "knife1", "back"},
                              {"AT29"_id, "axe", "back"},
                              {"AT31"_id, "knife2", "back3"}};

} // namespace

SKILL(zuSkillAT16, MeleeAttack) {
    const Weapon& weapon = rowOf(weapons);
    cardData& victim = target();
    // Leaves before the blade is started, as nothing further down would remove it.
    if (DamageSeqS().empty()) return playActionAndWait(weapon.back);
    const double wound = chance::between(-15, 15);
    const Effect blade = swing();
    for (const Hit& hit : DamageSeqS()) {
        if (hit.number == 1) {
            playAction("start");
            wait(blade.cue());
            stepUp(blade, inFront(victim, 200));
        } else {
            // The first hit uses three cues: leap, blow, end. Later hits start again behind the
            // leap and wait for two.
            blade.replay(1);
        }
        playAction(weapon.strike);
        playEffect('S');
        wait(blade.cue());
        strike(hit);
        cut(victim, wound);
        playEffect('H');
        if (hit.number > 1 && hit.damage) shake(0.1, 15);
        wait(blade.cue());
        if (victim.isDead) break;
    }
    // Compared as text, since two const char pointers would compare addresses. The back3 movement
    // is played in front of the victim before the actor is moved home, the others after.
    const bool leapsBack = weapon.back == std::string_view("back3");
    if (leapsBack) playActionAndWait(weapon.back);
    waitAMoment();
    standAt(actor().home);
    blade.remove();
    if (!leapsBack) playActionAndWait(weapon.back);
}

// Each hit replays the hammer from its start, so three cues are waited for every time: swing,
// blow, end.
SKILL(zuSkillAT17, MeleeAttack) { // hammers
    cardData& victim = target();
    if (DamageSeqS().empty()) return;
    const Effect hammer = swing();
    for (const Hit& hit : DamageSeqS()) {
        if (hit.number == 1)
            playActionAndWait("start2");
        else
            hammer.replay(0);
        playEffect('S');
        wait(hammer.cue());
        playAction("hammer");
        stepUp(hammer, inFront(victim, 200));
        wait(hammer.cue());
        if (hit.number > 1) shake(0.4, 15);
        strike(hit);
        playEffect('H');
        wait(hammer.cue());
        if (victim.isDead) break;
    }
    standAt(actor().home);
    hammer.fadeAway(0.2);
    playActionAndWait("back2");
    waitAMoment();
}

SKILL(zuSkillAT18, MeleeAttack) { // forks
    cardData& victim = target();
    const double wound = chance::between(-15, 15);
    const Effect forks = swing();
    for (const Hit& hit : DamageSeqS()) {
        if (hit.number > 1) forks.replay(0);
        playAction("forks");
        playEffect('S');
        wait(forks.cue());
        stepUp(forks, inFront(victim, 200));
        wait(forks.cue());
        if (hit.number > 1) shake(0.4, 15);
        strike(hit);
        cut(victim, wound);
        // Crosses the first wound at 75 to 105 degrees: with a wound at 10, the second lies
        // between 85 and 115.
        setAttackedWoundEffect(victim, wound + 90 + chance::between(-15, 15));
        playEffect('H');
        wait(forks.cue());
        if (victim.isDead) break;
    }
    standAt(actor().home);
    forks.fadeAway(0.2);
    waitAMoment(5);
}

// The spot is 200 units from the middle of the targets along y, less for an enemy victim and more
// otherwise. Damage goes to all, marks and wounds to the first target.
SKILL(zuSkillS165, MeleeAttack) { // one thrust of the forks for all
    cardData& victim = target();
    const double wound = chance::between(-15, 15), forwards = victim.isEnemy() ? -200 : 200;
    const Effect forks = swing();
    playEffect('S');
    wait(forks.cue());
    playAction("forks");
    stepUp(forks, getMidPosWithCardData() + Vec2{0, forwards});
    wait(forks.cue());
    mark(victim);
    doDamageAllSeq();
    shake(0.2, 3);
    cut(victim, wound);
    setAttackedWoundEffect(victim, wound + 90 + chance::between(-15, 15));
    playEffect('H');
    wait(forks.cue());
    standAt(actor().home);
    forks.fadeAway(0.2);
    waitAMoment(5);
}

namespace {

// Lances: back a long way, then through.
class Lancer : public MeleeAttack {
protected:
    Effect lower(std::string_view movement) {
        return play(movement,
                    {.scale = getSkillSrcScale() * actor().model->isFlip(), .z = 1000, .on = actor().model.get()});
    }
    // Halfway to the target, then 500 back along y: with the actor at 0, the target at 400 and a
    // flip factor of 1, this gives -300, behind the actor.
    Vec2 runUp() const {
        return (actor().position() + target().position()) * 0.5 - Vec2{0, 500.0 * actor().model->isFlip()};
    }
};

} // namespace

SKILL(zuSkillAT30, Lancer) {
    cardData& victim = target();
    const double wound = chance::between(-15, 5);
    const Effect lance = lower("");
    playAction("lance");
    playEffect('S');
    move(*actor().model, runUp(), 2);
    wait(lance.cue());
    // The run was not waited for; the cue cuts it short, and a run still going would pull the
    // actor away from the victim again.
    actor().model->stopActions();
    standAt(inFront(victim, 200));
    for (const Hit& hit : DamageSeqS()) {
        if (hit.number > 1) {
            // Later thrusts skip the charge: the lance resumes behind its first cue and the rider
            // at frame 2.
            lance.replay(1);
            actor().model->cardArmatureNode().jumpToFrame(2);
        }
        strike(hit, "attacked2");
        playEffect('H');
        cut(victim, wound);
        // Depends on how many hits the victim takes, so with two or more the first one shakes as
        // well.
        if (hitsOn(victim) > 1) shake(0.4, 10);
        wait(lance.cue());
        waitAMoment();
        if (victim.isDead) break;
    }
    wait(lance.cue());
    standAt(actor().home);
    playActionAndWait("back");
}

SKILL(zuSkillS103, Lancer) { // grows before it charges
    setProSpellEffect();
    cardData& victim = target();
    cardModel& rider = *actor().model;
    victim.model->setZ(FU::Layer::L_StillUnit + 1);
    const Effect lance = lower("zs");
    playEffect('S');
    wait(lance.cue());
    playAction("lance");
    // Read before the rider grows, to give back the exact size after the run-up: 0.8 becomes 1.2
    // and then 0.8 again.
    const double size = rider.getAllScales();
    rider.setScale(size * 1.5);
    shake(1, 0.3);
    wait(lance.cue());
    wait(move(rider, runUp(), 1));
    rider.setScale(size);
    standAt(inFront(victim, 200));
    addBufferAll();
    doDamage(victim, 1, "attacked2");
    shake(0.5, 10);
    wait(lance.ended());
    waitAMoment(4);
    standAt(actor().home);
    playActionAndWait("back");
    waitAMoment();
}

SKILL(zuSkillS309, MeleeAttack) { // a hammer that makes the ground burst under all of them
    const Vec2 middle = getMidPosWithCardData(), spot = middle + Vec2{0, target().isEnemy() ? -200.0 : 200};
    // Without hits nothing is shown; the check comes before the hammer, which is started with
    // stays.
    if (DamageSeqS().empty()) return;
    const Effect hammer = play("zs", {.scale = mirrored(), .stays = true});
    playEffect('S');
    waitAMoment(1);
    playAction("hammer");
    waitAMoment(2);
    stepUp(hammer, spot);
    shake(0.4, 8);
    addBufferAll();
    doDamageAll();
    playEffect('H');
    // Both bursts lie below the action effects, the second beneath the first.
    play("mb01", {.at = middle, .scale = mirrored(), .z = FU::Layer::L_ActionEffect - 1});
    play("mb02", {.at = middle, .scale = mirrored(), .z = FU::Layer::L_ActionEffect - 2});
    waitAMoment(2);
    standAt(actor().home);
    playActionAndWait("back2");
}

SKILL(zuSkillS490, MeleeAttack) { // a flurry of knives
    const Vec2 prey = target().position(), spot = inFront(target(), 200);
    playActionAndWait("start2");
    playAction("knifes");
    // Both sets of knives pass through stepUp, which puts the actor on the same spot twice; the
    // second set lies one layer higher.
    stepUp(play("zs01", {.scale = mirrored()}), spot);
    stepUp(play("zs02", {.scale = mirrored(), .z = FU::Layer::L_ActionEffect + 1}), spot);
    playEffect('S');
    play("mb", {.at = prey, .scale = mirrored(), .z = FU::Layer::L_StillUnit - 1});
    shake(0.3, 4);
    // A blow every two frames, so five take ten. They go straight to doDamageSeq, without the
    // marks that strike would add.
    for (const Hit& hit : DamageSeqS()) {
        waitAMoment(2);
        doDamageSeq(hit);
    }
    waitAMoment(2);
    standAt(actor().home);
    playAction("back2");
}
