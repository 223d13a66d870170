#pragma once

#include "engine/ui/Widget.h"

// The eight spirits of a camp, which open with its level, and what they add together.
class CampSpirits {
public:
    explicit CampSpirits(Widget& piece);
    void show(int camp);

private:
    Widget& widget(int place) const;
    void tapped(int place) const;
    void showTotals() const;

    Widget& piece_;
    int camp_ = 1;
};
