/*
 * Builds a chain of looping effects and keeps them in chain_ in the order they were laid. A skill
 * sets the first spark itself, then calls link from one target to the next, carrying the last
 * position along. At the end goOut fades the parts, unless the second skill has handed them to the
 * buff.
 */
#include "battle/zuAction.h"

namespace {

// Lightning that stands between its targets, link by link, until the whole chain goes out.
class SparkChain : public zuAction {
protected:
    void spark(Vec2 at, double turn, double scale = 1) {
        chain_.push_back(
            play("mb", {.at = at, .turn = turn, .scale = scale, .z = FU::Layer::L_ActionEffect - 1, .loops = true}));
    }
    // Puts a spark at the far end but none at the near one, so the caller must have lit the start
    // already.
    void link(Vec2 from, Vec2 to) {
        playEffect('P');
        for (const Vec2 at : along(from, to, pieces(from, to, 100)))
            chain_.push_back(play("mb02", {.at = at,
                                           .turn = rotationOf(to - from),
                                           .scale = scaleOf("AT14"_id),
                                           .z = FU::Layer::L_ActionEffect + 1,
                                           .loops = true}));
        spark(to, rotationOf(to - from));
    }
    void goOut() {
        for (const Effect& part : chain_) {
            part.fadeAway(0.1);
            waitAMoment(0.2);
        }
    }
    std::vector<Effect> chain_;
};

} // namespace

SKILL(zuSkillADSH, SparkChain) {
    Vec2 from = target().position();
    const double turn = turnTo(from);
    playEffect('P');
    waitAMoment(3);
    if (centerCardData()) spark(centerCardData()->position(), turn, 1.1);
    spark(from, turn);
    doDamage(target());
    for (cardData* card : targets()) {
        // The first target was sparked and hurt before the loop; without this it would be damaged
        // twice.
        if (card == &target()) continue;
        link(from, card->position());
        doDamage(*card);
        playEffect('H');
        waitAMoment(1);
        from = card->position();
    }
    goOut();
    waitAMoment();
}

SKILL(zuSkillS298, SparkChain) { // it hurts nobody, and stays as long as the buff, faint
    setProSpellEffect();
    const double turn = turnTo(target().position());
    playAction("spell");
    playEffect('S');
    waitAMoment(3);
    // front() below needs at least one hit.
    if (DamageSeqS().empty()) return;
    Vec2 from = DamageSeqS().front().target->position();
    spark(from, turn);
    for (const Hit& hit : DamageSeqS()) {
        const Vec2 to = hit.target->position();
        // A link of no length would have no direction. Hits on A, A, B, A therefore give two
        // links, A to B and B to A.
        if (to == from) continue;
        link(from, to);
        playEffect('H');
        waitAMoment(1);
        from = to;
    }
    // When this succeeds the parts must not be faded here; they are dimmed instead.
    if (addBufEffectToEFM(chain_)) {
        waitAMoment(6);
        for (const Effect& part : chain_) part->setOpacity(50);
    } else {
        goOut();
    }
    waitAMoment();
}
