/*
 * Moves the line-up between floors and onto the table. dealOrder() fixes one random order, and
 * both fly() and deal() walk through it, raising the z of each card above the one before.
 * Movements are started without waiting so that they overlap, and are waited for at the end.
 */
#include "battle/actions/Arrival.h"

#include "engine/base/random.h"

using namespace FU;

// The fifth place is appended, but a card visited after it could still land behind it, so it comes
// last only if the side lists it last. The pointers are borrowed from the side.
std::vector<cardData*> Arrival::dealOrder(const Battlefield::Side& side) {
    std::vector<cardData*> order;
    for (const Ref<cardData>& card : side) {
        if (!card) continue;
        const bool isLast = card->posIndex == 5;
        order.insert(order.begin() + (isLast ? int(order.size()) : chance::between(0, int(order.size()))), card.get());
    }
    return order;
}

// Everybody shoots up and off the screen, and the map follows.
void Arrival::fly(const std::vector<cardData*>& order) {
    // The map moves at 800 units a second: a span of 960 takes 1.2 s, while a card dips for 0.25 s
    // and then rises for 0.92 s.
    Battlefield& field = currentScene().field;
    const double seconds = field.flySpan() / 800;
    currentScene().lasting.leaveBehind(field.uiLayoutMap());
    std::vector<Moment> flights;
    int z = Layer::L_StillUnit;
    for (cardData* card : order) {
        const Vec2 from = card->model->position();
        card->model->setZ(++z);
        flights.push_back(
            runOn(card->model.get(), {easeIn(moveTo(3 * _frameTimeDef, from - Vec2{0, 40}), 3),
                                      easeIn(moveTo(seconds / 1.3, from + Vec2{0, 3 * field.flySpan()}), 4.5)}));
        later(inFrames(0.7), [] { playFightSound("fly_up"); });
        waitAMoment();
    }
    if (isLastOfWave()) field.climbTo(field.floor() + 1);
    // The resting place is read only after the climb, so it belongs to the new floor.
    field.view.setShakeCenter(field.mapRest());
    wait(runOn(&field.uiLayoutMap(), {moveTo(seconds, field.mapRest())}));
    for (const Moment& flight : flights) wait(flight);
    waitAMoment(3);
}

void Arrival::deal(const std::vector<cardData*>& order) {
    for (cardData* card : order) card->model->setVisible(false);
    int z = Layer::L_StillUnit;
    Moment landed;
    for (cardData* card : order) {
        cardModel& model = *card->model;
        const double size = model.getAllScales();
        model.setPosition(card->home);
        model.setScale(size * 2.4);
        model.setOpacityToArm(150);
        model.setZ(++z);
        card->show();
        later(inFrames(0.15), [card = Weak<cardModel>(&model)] {
            if (card) card->playFadeIn(2.6 * _frameTimeDef);
            playFightSound("fly_down");
        });
        // A card lands about 0.4 s after its turn begins and the next starts after 4.5 frames,
        // 0.375 s. The last one dealt is therefore the last to land, and waiting for it alone is
        // enough; with an empty order there is nothing to wait for.
        landed = runOn(&model, {delay(0.15), easeIn(scaleTo(0.8 * _frameTimeDef, size * 0.95), 7.5),
                                easeOut(scaleTo(1.2 * _frameTimeDef, size * 1.03), 3),
                                easeIn(scaleTo(_frameTimeDef, size), 2)});
        waitAMoment(4.5);
    }
    if (landed) wait(landed);
    waitAMoment();
}
