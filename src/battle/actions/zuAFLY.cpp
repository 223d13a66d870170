#include "battle/actions/Arrival.h"

// The line-up arrives: at the start it is dealt onto the table, card by card; after a won wave it shoots up first, and
// the map scrolls down by a floor.
SKILL(zuAFLY, Arrival) {
    Battlefield& field = currentScene().field;
    field.view.stopShake();
    const std::vector<cardData*> order = dealOrder(field.friendCardData);
    for (cardData* card : order) {
        card->resetHp();
        card->model->playAction("idle", Armature::Loop::byFile);
    }
    if (field.flyTimes++ > 1)
        fly(order);
    else
        field.uiLayoutMap().setPosition(field.mapRest()); // wherever the battle begins
    deal(order);
}
