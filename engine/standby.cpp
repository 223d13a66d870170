// Stands in for the renderer until it lands: whoever lands engine/draw, engine/text and engine/App.cpp deletes this
// file.
#include "engine/App.h"
#include "engine/anim/Armature.h"
#include "engine/art/StandIns.h"
#include "engine/base/files.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "engine/scene/NativeEvents.h"
#include "engine/store/Store.h"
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
Texture::Texture(int w, int h, std::string p) : width_(w), height_(h), pixels_(p) {}
Texture::~Texture() = default;
bool Sprite::setPicture(std::string_view) { return false; }
void Sprite::draw(Canvas&) {}
void resetEngine() {
    director.reset();
    nativeEvents.reset();
    store.reset();
    credentials.reset();
    armatureFiles.reset();
    standIns.reset();
    files::reset();
}
std::filesystem::path fontFile(std::string_view) { return "/usr/share/fonts/truetype/lxgw-wenkai/LXGWWenKai-Bold.ttf"; }
