/*
 * A picture stretched over the widget's area; if a new one can't be had, the old one stays.
 */
#include "engine/draw/Canvas.h"
#include "engine/ui/Widget.h"

bool Image::setPicture(std::string_view picture) {
    const Frame frame = textures.frame(picture);
    if (!frame) return false;
    picture_ = picture;
    frame_ = frame;
    refit();
    return true;
}

// One side alone keeps the picture's proportions.
Size Image::fitted(std::optional<double> width, std::optional<double> height) const {
    const Size own = frame_.size();
    // An empty picture has no proportions and would divide by zero. One of 200 by 100 that is
    // given a width of 50 becomes 50 by 25.
    if (own.empty() || (width && height)) return Widget::fitted(width, height);
    if (width) return {*width, own.height * *width / own.width};
    if (height) return {own.width * *height / own.height, *height};
    return own;
}

Ref<Node> Image::makeTwin() const {
    auto twin = make<Image>();
    twin->picture_ = picture_;
    twin->frame_ = frame_;
    twin->caps_ = caps_;
    twin->blend_ = blend_;
    return twin;
}

void Image::draw(Canvas& canvas) {
    if (!frame_) return;
    canvas.setBlend(blend_);
    canvas.nineSlice(frame_, {0, 0, size().width, size().height}, caps_);
    // Set back, so that what is drawn next isn't blended too.
    canvas.setBlend(Blend::normal);
}
