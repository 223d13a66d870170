/*
 * Draws one picture, or a plain rectangle, at the node's size. The setters only store what to show
 * and adjust the size; draw() then picks one of three ways to put the picture on the canvas.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/Canvas.h"
#include "engine/scene/Director.h"

bool Sprite::setPicture(std::string_view picture) {
    const Frame frame = textures.frame(picture);
    if (!frame) return false;
    setFrame(frame);
    return true;
}

void Sprite::setFrame(const Frame& frame) {
    frame_ = frame;
    // The old part was measured in the old picture; the caps, however, stay.
    source_.reset();
    setSize(frame.size());
}

void Sprite::setSource(Rect source) {
    source_ = source;
    setSize(source.size());
}

Ref<Node> Sprite::makeTwin() const {
    auto twin = make<Sprite>(frame_);
    twin->source_ = source_;
    twin->caps_ = caps_;
    twin->blend_ = blend_;
    twin->program_ = program_;
    return twin;
}

void Sprite::draw(Canvas& canvas) {
    if (!frame_) return;
    canvas.setBlend(blend_);
    canvas.setProgram(program_.get());
    const Rect target{0, 0, size().width, size().height};
    // Caps win over a source part: with both set, the whole frame is drawn as a nine-slice.
    if (caps_)
        canvas.nineSlice(frame_, target, *caps_);
    else if (source_)
        canvas.quad(frame_, *source_, target, {});
    else
        canvas.quad(frame_, target);
    // Blend and program are canvas state, and would otherwise carry over to whatever is drawn
    // next.
    canvas.setBlend(Blend::normal);
    canvas.setProgram(nullptr);
}

ColorLayer::ColorLayer(Color color) : ColorLayer(color, director.visibleSize()) {}

ColorLayer::ColorLayer(Color color, Size size) {
    // Alpha goes into the node's opacity, the rest into its colour, which makeTwin() passes on.
    setColor({color.r, color.g, color.b});
    setOpacity(color.a);
    setAnchor({0, 0});
    setSize(size);
}

void ColorLayer::draw(Canvas& canvas) { canvas.fill({0, 0, size().width, size().height}, colors::white); }
