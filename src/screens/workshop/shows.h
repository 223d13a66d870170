#pragma once

#include "engine/ui/Widget.h"

#include <functional>
#include <vector>

// The two shows of the workshop. `ended` draws the page anew.

// The parts fly into the hero whom they become.
Ref<Node> makeComposeShow(const std::vector<Weak<Widget>>& parts, Widget& card, std::function<void()> ended);

// What is used up flies into the hero, who slides into the better one.
struct Growth {
    std::vector<Weak<Widget>> materials;
    Weak<Widget> before, after;
    bool isRed = false; // by items
};
Ref<Node> makeEvolveShow(const Growth& growth, std::function<void()> ended);
