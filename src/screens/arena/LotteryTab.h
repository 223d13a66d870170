#pragma once

#include "engine/ui/Widget.h"

// The arena's draws for prestige: what lies in the pool, what a draw costs, and how many are left until a free one.
class LotteryTab {
public:
    explicit LotteryTab(Widget& page);

    void refresh(); // by the ladder's state
    void draw();

private:
    void fillPool();

    Widget& page_;
};
