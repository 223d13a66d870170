#pragma once

#include "engine/ui/Widget.h"
#include "tables/GuideData.h"

// Covers the whole screen but for the one widget that the player is to press, and points at it. It rests while that
// widget can't be pressed: hidden, or below a page or a dialog, which then takes its own touches.
class GuideCover : public Widget {
public:
    GuideCover(Widget& target, const GuideDataRow& step);
    Widget* target() const { return rests_ ? nullptr : target_.get(); } // that can be pressed now

private:
    void follow(); // the widget may move
    const Widget* topmostAt(const Node& node, Vec2 point) const;
    bool isBelow(const Node& node) const;
    bool takesAnyTouch() const; // the step goes on without a press of the widget itself
    void guard();
    void aim(const Rect& box);
    void pointWithHand();
    void speak();
    double heightFor(const Widget& bubble) const;
    void goOn(Vec2 point); // to the next step, if this touch may
    void pressed();

    Weak<Widget> target_;
    const GuideDataRow& step_;
    Panel *hole_ = nullptr, *frame_ = nullptr;
    Node* signs_ = nullptr; // frame, hand and words: not while a dialog lies above
    Node* aim_ = nullptr;   // where the hand points
    bool isTouch_ = false;  // the player has had time to see it
    bool rests_ = false, isPressed_ = false;
    int vainPresses_ = 0;
};
