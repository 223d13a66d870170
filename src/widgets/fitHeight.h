#pragma once

#include "engine/scene/Director.h"
#include "engine/ui/Widget.h"

#include <algorithm>

// What is higher than the place that a short screen leaves it shows smaller, and stays off its neighbours.
inline void fitHeight(Widget& part, double room) { part.setScale(std::min(1.0, room / part.size().height)); }
inline void fitHeight(Widget& part) { fitHeight(part, part.parent()->size().height); }

// For the board of a dialog, whose sign stands out above it. One with a list loses rows instead.
inline double roomForBoard() {
    constexpr double sign = 36;
    return director.visibleSize().height - 2 * sign;
}
inline void fitBoard(Widget& board) { fitHeight(board, roomForBoard()); }
inline void lowerBoard(Widget& board) { board.place().height = std::min(board.size().height, roomForBoard()); }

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
