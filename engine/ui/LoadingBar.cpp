#include "engine/draw/Canvas.h"
#include "engine/ui/Widget.h"

#include <algorithm>

void LoadingBar::setPercent(double percent) { percent_ = std::clamp(percent, 0.0, 100.0); }

void LoadingBar::setPicture(std::string_view picture, Insets caps) {
    frame_ = textures.frame(picture);
    caps_ = caps;
    refit();
}

Ref<Node> LoadingBar::makeTwin() const {
    auto twin = make<LoadingBar>();
    twin->percent_ = percent_;
    twin->frame_ = frame_;
    twin->caps_ = caps_;
    return twin;
}

// A picture with caps is stretched to the length, so that its end stays round; any other is cut off.
void LoadingBar::draw(Canvas& canvas) {
    if (percent_ <= 0 || !frame_) return;
    const double share = percent_ / 100;
    const Rect filled{0, 0, size().width * share, size().height};
    if (caps_ != Insets{}) return canvas.nineSlice(frame_, filled, caps_);
    canvas.quad(frame_, {0, 0, frame_.size().width * share, frame_.size().height}, filled, colors::white);
}
