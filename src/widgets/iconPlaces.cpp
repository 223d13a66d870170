/*
 * Sets icons in the middle of a place, in square cells, or side by side.
 */
#include "widgets/iconPlaces.h"

#include "widgets/icons.h"

#include <algorithm>

Widget& addCentred(Node& place, const Ref<Widget>& icon, double scale) {
    place.add(icon);
    icon->setAnchor({0.5, 0.5});
    icon->setScale(scale);
    icon->place() = {.centreX = 0, .centreY = 0};
    return *icon;
}

// The scale is relative to iconSide: a cell of half that side shows the icon at 0.5.
Ref<Widget> iconCell(const Ref<Widget>& icon, double side) {
    Ref<Panel> cell = make<Panel>();
    cell->setSize({side, side});
    addCentred(*cell, icon, side / iconSide);
    return cell;
}

// Rewards beyond `most` are left out without a sign.
void addRewards(Panel& row, const Rewards& rewards, std::size_t most) {
    for (std::size_t i = 0; i < std::min(rewards.size(), most); ++i) row.add(getRewardNode(rewards[i]));
}
