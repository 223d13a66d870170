#pragma once

#include "engine/ui/Widget.h"

#include <algorithm>

// What is higher than the place that a short screen leaves it shows smaller, and stays off its neighbours. Gives its
// scale.
inline double fitHeight(Widget& part, double room) {
    const double scale = std::min(1.0, room / part.size().height);
    part.setScale(scale);
    return scale;
}
inline double fitHeight(Widget& part) { return fitHeight(part, part.parent()->size().height); }
