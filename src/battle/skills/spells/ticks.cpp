/*
 * The skills start a looping effect, let tick deal the damage in rounds and take the effect away
 * afterwards. Looping effects don't end by themselves, so each is faded or removed once the ticks
 * are over.
 */
#include "battle/zuAction.h"

#include <algorithm>

namespace {

// Something stays over the targets, and at each tick everybody who has hits left takes one.
class Ticks : public zuAction {
protected:
    void tick(
        double seconds, int least = 1, const std::function<void()>& strike = [] {}) {
        // The target with the most hits sets the number of rounds, up to _skillMaxTimes. With 3
        // hits and 1, there are three rounds; the second target is struck in the first alone,
        // which is also flagged as its last. If nobody has hits, least decides whether a round
        // still passes.
        int rounds = least;
        for (const cardData* card : targets()) rounds = std::max(rounds, hitsOn(*card));
        for (int round = 1; round <= std::min(rounds, FU::_skillMaxTimes); ++round) {
            for (cardData* card : targets())
                if (round <= hitsOn(*card)) doDamage(*card, 1, "attacked1", round == hitsOn(*card));
            strike();
            waitAMoment(seconds / FU::_frameTimeDef);
        }
    }
};

} // namespace

SKILL(zuSkillS216, Ticks) {
    setProSpellEffect();
    // Loops until the idle movement at the end replaces it.
    actor().model->playAction("spellBig", Armature::Loop::forever);
    waitAMoment(7);
    const Effect source = play("zs", {.loops = true});
    waitAMoment(4);
    const Effect storm = play("mb", {.at = getMidPosWithCardData(), .loops = true});
    playEffect('H');
    tick(0.5);
    wait(storm.fadeAway(0.3));
    wait(source.fadeAway(0.3));
    waitAMoment();
    playAction("idle");
}

SKILL(zuSkillS414, Ticks) {
    setProSpellEffect();
    playAction("spellBig");
    waitAMoment(7);
    const Effect storm = play("mb", {.at = getMidPosWithCardData(), .loops = true});
    playEffect('H');
    tick(0.5);
    wait(storm.fadeAway(0.3));
    waitAMoment();
}

SKILL(zuSkillS228, Ticks) { // thrown into their middle, where it burns on
    setProSpellEffect();
    target();
    play("zs", {.at = actor().position() - Vec2{0, 50}, .scale = getSkillSrcScale()});
    playEffect('S');
    waitAMoment(1);
    playAction("throw");
    waitAMoment(4);
    const Vec2 middle = getMidPosWithCardData();
    const Effect fire = play("tsw", {.scale = getSkillSrcScale(), .loops = true}); // flames point up wherever it flies
    // Flies at 1500 units a second, so a way of 750 takes half a second.
    wait(fire.moveTo(middle, (middle - actor().position()).length() / 1500));
    // With a least of 0, no hits means no round and no shake.
    tick(0.3, 0, [this] { shake(); });
    fire.remove();
    waitAMoment();
}
