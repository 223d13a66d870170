#include "engine/draw/ErasableLayer.h"

#include <cmath>
#include <numbers>

namespace {

constexpr double density = 2; // pixels a unit, so that the cover stays sharp on large screens

// What the brush leaves of the picture below it.
constexpr const char* leavesTheRest = R"(
#ifdef GL_ES
precision mediump float;
#endif
uniform sampler2D u_texture;
varying vec2 v_texCoord;
void main() { gl_FragColor = vec4(1.0 - texture2D(u_texture, v_texCoord).a); })";

} // namespace

ErasableLayer::ErasableLayer(Ref<Node> cover, std::string_view brush) {
    const Size pixels = cover->size() * density;
    left_ = make<RenderTexture>(int(pixels.width), int(pixels.height));
    cover->setAnchor({0.5, 0.5});
    cover->setPosition({pixels.width / 2, pixels.height / 2});
    cover->setScale(cover->scale() * density);
    left_->stamp(cover);
    setFrame({.texture = left_->texture(), .source = {0, 0, pixels.width, pixels.height}, .density = density});
    brush_->setPicture(brush);
    brush_->setBlend(Blend::mask);
    brush_->setProgram(make<Program>("", leavesTheRest));
}

// One stamp, drawn out along the way.
void ErasableLayer::rub(Vec2 from, Vec2 to) {
    const Vec2 start = toLocal(from) * density, way = toLocal(to) * density - start;
    const double length = std::hypot(way.x, way.y), width = brush_->size().width * density;
    if (width <= 0) return;
    brush_->setPosition(start + way * 0.5);
    brush_->setScale(Vec2{1 + length / width, 1} * density);
    brush_->setRotation(-std::atan2(way.y, way.x) * 180 / std::numbers::pi);
    left_->stamp(brush_);
}
