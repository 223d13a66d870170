/*
 * Moves the targets' models as part of the blow: two skills draw them together, one throws them
 * back, one tosses them up and lets them fall. The moves are started for all targets, and the
 * skills then wait by frames or by a cue of the art, so a changed duration needs a look at the
 * wait behind it.
 */
#include "battle/zuAction.h"

#include <algorithm>

namespace {

// Shows that move their targets. The clean-up takes them home.
class Pull : public zuAction {
protected:
    // Draws everybody to the middle of their side; they are small on the way.
    void drawIn(double frames, double small) {
        for (cardData* card : targets()) {
            cardModel& model = *card->model;
            // The scale is read before the shrinking starts, so that the card gets back its own
            // size and not 1. With 9 frames and 0.2, a card at 0.5 shrinks to 0.1 on the way and
            // is back at 0.5 within 0.01 seconds.
            const double size = model.getAllScales(), seconds = frames * FU::_frameTimeDef;
            move(model, card->getModelPos(FU::_cardPosStyle::ExposedAll), frames);
            model.run(sequence({scaleTo(seconds, small * size), scaleTo(0.01, size)}));
        }
    }
};

} // namespace

SKILL(zuSkillS125, Pull) {
    setProSpellEffect();
    play("mb", {.at = findStrokePos(target().camp)});
    playEffect('S');
    playAction("spell");
    waitAMoment(3);
    drawIn(9, 0.2);
    waitAMoment(9);
    addBufferAll();
    doDamageAllSeq();
    waitAMoment();
}

SKILL(zuSkillS176, Pull) {
    setProSpellEffect();
    const Vec2 middle = getMidPosWithCardData();
    playAction("spell");
    playEffect('S');
    wait(play("zs", {.scale = 0.75 * artScale()}).cue());
    drawIn(5, 0.4);
    const Effect vortex = play("mb", {.at = middle, .scale = 0.75 * artScale()});
    // The blow follows the vortex's cue here, not the five frames of the pull.
    wait(vortex.cue());
    playEffect('H');
    doDamageAll();
    addBufferAll();
    shake(0.5, 5);
    wait(vortex.ended());
    waitAMoment();
}

SKILL(zuSkillS102, Pull) { // blows them back, unless a boss holds them
    setProSpellEffect();
    const Vec2 middle = findStrokePos(target().camp);
    face(middle);
    play("zs", {.turn = turnTo(middle)});
    playEffect('S');
    waitAMoment(3);
    playAction("shoot");
    waitAMoment(1);
    shake();
    // The test covers the whole list: a single boss among the targets keeps the others in place
    // too.
    if (std::ranges::none_of(targets(), &cardData::isBoss))
        for (cardData* card : targets()) move(*card->model, card->getModelPos(FU::_cardPosStyle::ExposedBac), 3);
    waitAMoment(2);
    doDamageAll("attacked2");
    addBufferAll();
    waitAMoment(4);
    faceFront();
    waitAMoment(7);
}

SKILL(zuSkillS201, Pull) { // tosses them up, towards the viewer
    setProSpellEffect();
    const Vec2 ground = findStrokePos(target().camp) - Vec2{0, 150};
    playEffect('S');
    waitAMoment(2);
    playEffect('H');
    for (cardData* card : targets()) {
        doDamage(*card, 1, "idle");
        addBuffer(*card);
    }
    play("", {.at = ground, .scale = getSkillSrcScale(), .z = FU::Layer::L_CardBase - 1});
    // Both actions are relative, so the two calls must cancel out: +600 and -600, times 3 and
    // times 1/3. The rise takes 4 frames and the pause after it 5, so the fall doesn't begin while
    // the rise still runs.
    const auto toss = [&](double height, double growth, double frames) {
        for (const cardData* card : targets()) {
            const double seconds = frames * FU::_frameTimeDef;
            card->model->run(spawn({moveBy(seconds, {0, height}), scaleBy(seconds, growth)}));
        }
    };
    toss(600, 3, 4);
    waitAMoment(5);
    toss(-600, 1 / 3.0, 6);
    waitAMoment(7);
}
