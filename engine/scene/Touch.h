#pragma once

#include "engine/base/geometry.h"

#include <functional>

class Node;

// One finger at a time is enough for this game: a second one is ignored while the first is down.
struct Touch {
    Vec2 point, previous, start; // on the screen, in design units
    bool cancelled = false;      // in `ended`: taken away by a scrolling list, or by a scene change
    bool isQuick = false;        // follows another one at once: one more of a run of quick taps
};

// Whoever can be touched: widgets, and nodes with a TouchListener. The dispatcher asks them in drawing order from the
// top.
class TouchTarget {
public:
    virtual bool touchBegan(const Touch& touch) = 0; // true claims the touch: moved and ended follow
    virtual void touchMoved(const Touch& touch) = 0;
    virtual void touchEnded(const Touch& touch) = 0;
    virtual bool letsPass(const Touch&) const { return false; } // what lies below gets it as well
    virtual bool covers(Vec2) const { return false; }           // whoever looks there sees it, and nothing below

protected:
    ~TouchTarget() = default;
};

// What a node does with touches. Listeners are asked in drawing order from the top, widgets among them, so buttons
// above win; hidden nodes and those off the running scene are left out.
//
//   track.listenTouch({.began = [&](const Touch& t) { return track.worldBox().contains(t.point); },
//                      .moved = [&](const Touch& t) { drag(t.point - t.previous); }});
struct TouchListener {
    std::function<bool(const Touch&)> began; // true claims the touch: moved and ended follow
    std::function<void(const Touch&)> moved;
    std::function<void(const Touch&)> ended; // director.touchCancelled() in it keeps the release from what lies below
    bool swallow = true;  // a claimed touch goes no further down; without it what lies below gets it as well
    bool inFront = false; // asked before all others, wherever its node is drawn

    // In place of `swallow`: whether what lies below gets a claimed touch as well. Asked as it begins, and for moves
    // anew if the listener is in front.
    std::function<bool(const Touch&)> letsPass;
};
