#include "widgets/iconPlaces.h"

Widget& gameUtil::addCentred(Node& place, const Ref<Widget>& icon, double scale) {
    place.add(icon);
    icon->setAnchor({0.5, 0.5});
    icon->setScale(scale);
    icon->place() = {.centreX = 0, .centreY = 0};
    return *icon;
}

Ref<Widget> gameUtil::iconCell(const Ref<Widget>& icon, double side) {
    constexpr double whole = 94;
    Ref<Panel> cell = make<Panel>();
    cell->setSize({side, side});
    addCentred(*cell, icon, side / whole);
    return cell;
}
