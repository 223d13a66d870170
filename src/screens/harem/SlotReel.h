#pragma once

#include "engine/ui/Widget.h"
#include "tables/CharId.h"

#include <vector>

// A reel of the slot game: the beauties pass by from below, in a ring, and stop with one of them in the middle.
class SlotReel {
public:
    SlotReel(Widget& window, const std::vector<CharId>& cards);
    void spinTo(CharId card, double seconds); // past everybody three times
    const Widget& window() const { return window_; }

private:
    double ring() const;
    void turnTo(double way);

    Widget& window_;
    Panel& strip_;
    std::vector<CharId> cards_;
    double way_ = 0; // how far it has turned, below one round
};
