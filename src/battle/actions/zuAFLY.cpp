#include "battle/fightMainScene.h"
#include "engine/base/random.h"

using namespace FU;

// The line-up arrives: at the start it is dealt onto the table, card by card; after a won wave it shoots up, the map
// scrolls down by a floor, and it is dealt there. The leader comes last.
ACTION(zuAFLY) {
    std::vector<cardData*> order;
    for (const Ref<cardData>& card : currentScene().field.friendCardData)
        if (card)
            order.insert(order.begin() +
                             (card->posIndex == 5 ? int(order.size()) : chance::between(0, int(order.size()))),
                         card.get());
    for (cardData* card : order) card->setCurrentHp(card->totalHP);

    if (isLastOfWave()) {
        forEach(order, 2, [this](cardData* card) {
            wait(move(*card->model, card->home - Vec2{0, 40}, 3));
            wait(moveAt(*card->model, card->home + Vec2{0, 3 * Battlefield::flySpan}, 2600));
        });
        currentScene().field.climb();
        wait(moveAt(currentScene().field.uiLayoutMap(),
                    currentScene().field.uiLayoutMap().position() - Vec2{0, Battlefield::flySpan}, 800));
        for (cardData* card : order) card->home.y += Battlefield::flySpan;
    }

    for (cardData* card : order) card->model->setVisible(false);
    forEach(order, 4.5, [](cardData* card) {
        cardModel& model = *card->model;
        const double size = model.getAllScales();
        model.setPosition(card->home);
        model.setScale(size * 2.4);
        model.setOpacityToArm(150);
        model.setVisible(true);
        model.playFadeIn(0.22);
        model.run(sequence({delay(0.15), easeIn(scaleTo(0.07, size * 0.95), 7.5), easeOut(scaleTo(0.1, size * 1.03), 3),
                            easeIn(scaleTo(0.08, size), 2)}));
    });
    waitAMoment(5);
}
