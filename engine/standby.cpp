// Stands in for the renderer until it lands: whoever lands engine/draw, engine/text and engine/App.cpp deletes this
// file.
#include "engine/App.h"
#include "engine/anim/Armature.h"
#include "engine/art/StandIns.h"
#include "engine/base/files.h"
#include "engine/base/utf8.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/effects.h"
#include "engine/scene/Director.h"
#include "engine/scene/NativeEvents.h"
#include "engine/store/Store.h"
#include "engine/text/Label.h"
#include "engine/text/fonts.h"
struct Canvas::State {};
Canvas::Canvas(int, int) {}
Canvas::~Canvas() = default;
void Canvas::begin(Size, Color) {}
void Canvas::end() {}
void Canvas::draw(Node&) {}
void Canvas::push(const Transform&) {}
void Canvas::pushLook(const Look&) {}
void Canvas::pop() {}
// Keeps the pixels but uploads nothing; the size is what Textures::frame() needs.
Texture::Texture(int w, int h, std::string p) : width_(w), height_(h), pixels_(p) {}
Texture::~Texture() = default;
// Finds no picture, whatever the name, and leaves the sprite as it was.
bool Sprite::setPicture(std::string_view) { return false; }
void Sprite::draw(Canvas&) {}
void resetEngine() {
    director.reset();
    nativeEvents.reset();
    // The stores only close here; each opens again at its next use, under the path that files
    // gives then.
    store.reset();
    credentials.reset();
    armatureFiles.reset();
    standIns.reset();
    files::reset();
}
std::filesystem::path fontFile(std::string_view) { return "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf"; }
void Canvas::quad(const Frame&, Rect, Color) {}
void Canvas::quad(const Frame&, Rect, Rect, Color) {}
void Canvas::nineSlice(const Frame&, Rect, Insets, Color) {}
void Canvas::fill(Rect, Color) {}
void Canvas::setBlend(Blend) {}
void Canvas::pushClip(Rect) {}
// Visits as a plain node does, without a clip.
void ClipNode::visit(Canvas& canvas) { Node::visit(canvas); }
void Sprite::setFrame(const Frame& frame) { frame_ = frame; }
struct Textures::State {};
Textures textures;
bool Textures::exists(std::string_view name) const { return bool(standIns.picture(name)); }
// The frame spans the whole texture, from 0, 0 to its size; without a picture it is a default one.
Frame Textures::frame(std::string_view name) {
    const Ref<Texture> texture = standIns.picture(name);
    return texture ? Frame{texture, {0, 0, texture->size().width, texture->size().height}} : Frame{};
}
struct Label::Layout {};
Label::Label(std::string text, TextStyle style) : text_(text), style_(style) { arrange(); }
Label::~Label() = default;
void Label::draw(Canvas&) {}
void Label::setText(std::string text) {
    text_ = text;
    arrange();
}
// Only the texts are kept, joined into one; the rest of each run is dropped.
void Label::setRuns(const std::vector<TextRun>& runs) {
    text_.clear();
    for (const TextRun& run : runs) text_ += run.text;
    arrange();
}
void Label::setStyle(TextStyle style) {
    style_ = style;
    arrange();
}
void Label::setBox(Size box) {
    box_ = box;
    arrange();
}
Size Label::textSize() const { return measureText(text_, style_); }
// A box that isn't empty wins over the measured text.
void Label::arrange() { setSize(box_.empty() ? textSize() : box_); }
// Takes each character for as wide as the size, whatever the font, and a line for 1.2 times as
// high. Ten characters of size 20 give 200 by 24; wrapped at 120, 200 / 120 rounds up to 2 lines,
// so 120 by 48. Line breaks in the text start no new line.
Size measureText(std::string_view text, const TextStyle& style) {
    const double width = double(utf8::length(text)) * style.size;
    if (style.wrapWidth <= 0 || width <= style.wrapWidth) return {width, style.size * 1.2};
    return {style.wrapWidth, std::ceil(width / style.wrapWidth) * style.size * 1.2};
}
