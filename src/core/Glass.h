#pragma once

#include "engine/ui/Widget.h"

// Keeps fingers off what shows through it, and is nothing that a player would tap: a tap that comes too early is meant
// for what lies below.
class Glass : public Widget {
public:
    Glass() { setAnchor({0, 0}); }

    // Goes by itself after a while, but not from under a finger, which may drag a list by it.
    void melt(double seconds) {
        after(seconds, [this] {
            setTouchable(false);
            onUpdate([this](double) {
                if (!touchTarget()) removeFromParent();
            });
        });
    }

private:
    bool covers(Vec2) const override { return false; }
};
