#pragma once

#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"

#include <algorithm>

// What is higher than the place that a short screen leaves it shows smaller, and stays off its neighbours.
inline void fitHeight(Widget& part, double room) { part.setScale(std::min(1.0, room / part.size().height)); }
inline void fitHeight(Widget& part) { fitHeight(part, part.parent()->size().height); }

// The board of a dialog: its sign stands out above it.
inline void fitBoard(Widget& board) {
    constexpr double sign = 36;
    fitHeight(board, director.visibleSize().height - 2 * sign);
}

// An area between two edges that needs so much height: where there is less, it is laid out as if there were enough, and
// shown smaller.
inline void giveHeight(Widget& area, double needed) {
    const Size room = area.size();
    const double scale = room.height / needed;
    if (scale >= 1) return;
    const Place edges = area.place();
    area.place() = {.centreX = (edges.left.value_or(0) - edges.right.value_or(0)) / 2,
                    .centreY = (edges.bottom.value_or(0) - edges.top.value_or(0)) / 2,
                    .width = room.width / scale,
                    .height = needed};
    area.setScale(scale);
}
