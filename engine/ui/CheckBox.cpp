/*
 * A box that switches its tick when a touch ends and draws the tick over its empty picture.
 */
#include "engine/draw/Canvas.h"
#include "engine/ui/Widget.h"

CheckBox::CheckBox() { setTouchable(true); }

void CheckBox::setPictures(std::string_view off, std::string_view on) {
    off_ = textures.frame(off);
    on_ = textures.frame(on);
    refit();
}

void CheckBox::touched(TouchPhase phase) {
    Widget::touched(phase);
    // Switched after Widget::touched, so whatever that calls still finds the old state.
    if (phase == TouchPhase::ended) selected_ = !selected_;
}

Ref<Node> CheckBox::makeTwin() const {
    auto twin = make<CheckBox>();
    twin->off_ = off_;
    twin->on_ = on_;
    twin->selected_ = selected_;
    return twin;
}

// The tick lies on the empty box.
void CheckBox::draw(Canvas& canvas) {
    const Rect area{0, 0, size().width, size().height};
    if (off_) canvas.quad(off_, area);
    if (selected_ && on_) canvas.quad(on_, area);
}
