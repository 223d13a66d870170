/*
 * Frames the action of a helper: assistComes() clears the stage and brings him in, assistGoes()
 * undoes it. The two must run as a pair on the same action, since the veil is kept in assistVeil_
 * between them and onAssist is told true and then false.
 */
#include "battle/fightMainScene.h"
#include "engine/scene/Director.h"
#include "model/messages/GroupRecord.h"

using namespace FU;

// Who comes to help has the field for himself: everybody else makes way, a word sweeps across the screen, and he flies
// in from its edge. After his action he is gone again.

void zuAction::assistComes() {
    Battlefield& field = scene_->field;
    cardData& helper = actor();
    cardModel& card = *helper.model;
    const Size screen = director.visibleSize();
    for (const Ref<cardData>& friendly : field.friendCardData)
        if (friendly) friendly->model->setVisible(false);
    // A boss gets no veil, so each later use of the pointer checks it first.
    if (!helper.isBoss) assistVeil_ = &field.uiLayoutMap().add(field.veil(0), Layer::L_AssistBg);
    if (assistVeil_) assistVeil_->run(fadeTo(0.35, 230));
    field.showMapTopItems(helper.isBoss);

    Label& word = field.base7().add(brushWord("援助", 120));
    word.setPosition({1.5 * screen.width, screen.height / 2});
    word.run(sequence({easeIn(moveTo(0.2, {screen.width / 2, screen.height / 2}), 2.5), delay(0.5),
                       easeIn(moveTo(0.2, {-0.5 * screen.width, screen.height / 2}), 2.5), removeSelf()}));
    // The word needs 0.9 s to cross and remove itself; 20 frames are about 1.67 s, so it is gone
    // before the helper appears.
    waitAMoment(20);

    const double size = card.getAllScales();
    const Vec2 start{100, field.getCenterPosY() - (helper.isBoss ? 0.1 * screen.height : 0)};
    play("", {.at = start, .scale = size, .z = Layer::L_Top3, .art = "ty010"});
    waitAMoment(5);
    if (field.onAssist) field.onAssist(true);
    card.setPosition(start);
    card.setZ(Layer::L_Blood + 10000);
    helper.show();
    card.setOpacityToArm(0);
    card.playFadeIn(0.5);
    waitAMoment(5);
    playFightSound("assist");
    // He grows to 2.8 times his size on the way home, hangs there for 0.3 s and then drops. The
    // shaking has to follow this wait to meet the landing.
    wait(
        runOn(&card, {spawn({moveTo(0.2, helper.home), scaleTo(0.2, 2.8 * size)}), delay(0.3),
                      easeIn(scaleTo(2 * _frameTimeDef, 0.96 * size), 6.5),
                      easeOut(scaleTo(1.5 * _frameTimeDef, 1.03 * size), 3), easeIn(scaleTo(_frameTimeDef, size), 2)}));
    shake(0.4, 30);
    playFightSound("appear");
    waitAMoment(inFrames(0.3));
    // Back from above everything to the usual layer of an acting card.
    card.setZ(Layer::L_ActionUnit);
}

void zuAction::assistGoes() {
    constexpr double seconds = 0.35;
    actor().model->playFadeOut(seconds);
    if (assistVeil_) assistVeil_->run(sequence({fadeOut(seconds), removeSelf()}));
    // Only those who are still there return; the others stay hidden.
    for (const Ref<cardData>& friendly : scene_->field.friendCardData)
        if (friendly) friendly->model->setVisible(friendly->isThere());
    scene_->field.showMapTopItems(true);
    if (scene_->field.onAssist) scene_->field.onAssist(false);
    // The fade must be over before show(false), or he would vanish at once.
    waitAMoment(inFrames(seconds));
    actor().show(false);
}
