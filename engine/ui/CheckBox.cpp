#include "engine/draw/Canvas.h"
#include "engine/ui/Widget.h"

CheckBox::CheckBox() { setTouchable(true); }

void CheckBox::setPictures(std::string off, std::string on) {
    off_ = std::move(off);
    on_ = std::move(on);
    offLook_ = textures.frame(off_);
    onLook_ = textures.frame(on_);
    refit();
}

void CheckBox::touched(TouchPhase phase) {
    Widget::touched(phase);
    if (phase == TouchPhase::ended) selected_ = !selected_;
}

Size CheckBox::fitted(std::optional<double> width, std::optional<double> height) const {
    const Size own = offLook_ ? offLook_.size() : Node::size();
    return {width.value_or(own.width), height.value_or(own.height)};
}

Ref<Widget> CheckBox::makeTwin() const {
    auto twin = make<CheckBox>();
    twin->off_ = off_;
    twin->on_ = on_;
    twin->offLook_ = offLook_;
    twin->onLook_ = onLook_;
    twin->selected_ = selected_;
    return twin;
}

// The tick lies on the empty box.
void CheckBox::draw(Canvas& canvas) {
    const Rect area{0, 0, size().width, size().height};
    if (offLook_) canvas.quad(offLook_, area);
    if (selected_ && onLook_) canvas.quad(onLook_, area);
}
