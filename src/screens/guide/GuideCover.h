#pragma once

#include "engine/ui/Widget.h"
#include "tables/GuideData.h"

// Covers the whole screen but for the one widget that the player is to press, and points at it.
class GuideCover : public Widget {
public:
    GuideCover(Widget& target, const GuideDataRow& step);

private:
    void follow(); // the widget may move
    void guard();
    void pointWithHand();
    void speak();
    void goOn(Vec2 point); // to the next step, if this touch may

    Weak<Widget> target_;
    const GuideDataRow& step_;
    Panel *hole_ = nullptr, *frame_ = nullptr;
    bool isTouch_ = false; // the player has had time to see it
};
