#pragma once

#include "engine/ui/Widget.h"

// Keeps fingers off what shows through it, and is nothing that a player would tap: a tap that comes too early is meant
// for what lies below.
class Glass : public Widget {
public:
    Glass() { setAnchor({0, 0}); }

private:
    bool covers(Vec2) const override { return false; }
};
