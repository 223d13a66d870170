#pragma once

#include "engine/ui/Widget.h"
#include "tables/xianling.h"

#include <vector>

// The eight spirits of a camp, which open with its level, and what they add together.
class CampSpirits {
public:
    explicit CampSpirits(Widget& piece);
    void show(int camp);

private:
    Widget& widget(int place) const;
    void tapped(int place) const;
    void showTotals(const std::vector<const xianlingRow*>& spirits) const;

    Widget& piece_;
    int camp_ = 1;
};
