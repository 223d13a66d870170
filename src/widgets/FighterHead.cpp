/*
 * Replaces what a place holds with a leader's small card, scaled to the place's height, and makes
 * it answer taps if a handler is given.
 */
#include "widgets/FighterHead.h"

#include "model/inventory.h"
#include "widgets/iconPlaces.h"
#include "widgets/icons.h"
#include "widgets/popIn.h"

#include <utility>

void showFighter(Widget& place, CharId leader, const std::string& name, std::function<void()> tapped) {
    place.removeChildren();
    if (!leader) return;
    // A place half as high as iconSide gets the card at scale 0.5; an empty name hides the name.
    Widget& head = addCentred(
        place, getMinCardNode(getCardForID(leader), 0, {.showsName = !name.empty(), .name = name, .shines = false}),
        place.size().height / iconSide);
    if (tapped) onLoudPress(head.get<Widget>("Panel_384"), std::move(tapped));
}
