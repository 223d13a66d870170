#include "widgets/FighterHead.h"

#include "model/inventory.h"
#include "widgets/Screen.h"
#include "widgets/icons.h"

#include <utility>

void gameUtil::showFighter(Widget& place, CharId leader, const std::string& name, std::function<void()> tapped) {
    constexpr double iconSize = 94;
    place.removeChildren();
    if (!leader) return;
    Widget& head = place.add(getMinCardNode(getCardForID(leader), 0, {.showsName = !name.empty(), .name = name}));
    head.setAnchor({0.5, 0.5});
    head.setScale(place.size().height / iconSize);
    head.place() = {.centreX = 0, .centreY = 0};
    if (tapped) Screen::bind(head, std::move(tapped));
}
