#pragma once

#include "engine/base/Ref.h"
#include "engine/base/ahead.h"
#include "engine/base/geometry.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

// A picture in memory, on its way to the GPU when it is first drawn. Without a graphics context it still
// knows its size. Whoever draws it holds it: removing it from the cache never takes it off the screen.
class Texture : public Object {
public:
    // Four bytes a pixel (red, green, blue, alpha; the colours multiplied by it), rows from the top. While others still
    // make them, the picture is left out of what is drawn.
    Texture(int width, int height, ahead::Bytes pixels);
    Texture(int width, int height) : width_(width), height_(height) {} // all clear
    ~Texture() override;

    Size size() const { return {double(width_), double(height_)}; }
    // Puts other pixels into a part of it, from its top left.
    void update(int x, int y, int width, int height, ahead::Bytes pixels);
    void cancel(Rect part); // nobody needs any more what is still to come there

private:
    friend class Canvas;
    struct Patch {
        int x, y, width, height;
        ahead::Bytes pixels;
        bool isWithin(Rect part) const;
    };
    int width_, height_;
    std::vector<Patch> news_; // let go once the GPU has them
    unsigned id_ = 0;
    int context_ = 0; // the canvas whose GPU holds it
};

// A picture as nodes use it: a whole texture, or the part of one that a sheet names.
struct Frame {
    Ref<Texture> texture;
    Rect source;       // within the texture, in pixels, from the top left
    double density{1}; // pixels a unit: finer pictures stay sharp on large screens

    // Sheets save room: they cut off a picture's clear margins, and lay some pictures on their side.
    Size whole{};          // with its margins; empty: it has none
    Vec2 margin{};         // at the left and the top
    bool isOnSide = false; // lies in the texture turned clockwise by a quarter; the sizes are those of the upright one

    Ref<Object> place{}; // on a page that it shares with others: kept free of them for as long as it is held

    explicit operator bool() const { return bool(texture); }
    bool isShared() const { return place ? place->isShared() : texture && texture->isShared(); }
    Size size() const { return whole.empty() ? source.size() * (1 / density) : whole; }
};

// Finds pictures by name: the frames of the loaded sheets first, then files ("res/icons/coin.png"), then what is made
// in their place. From then on their pixels are made beside the game, by the time they are drawn. A picture that
// doesn't exist gives an empty frame; a broken file is logged once and shows as a marked square.
class Textures {
public:
    Frame frame(std::string_view name);
    bool exists(std::string_view name) const; // without loading it
    void remove(std::string_view name);
    void removeUnused(std::string_view folder = {}); // what nobody shows of it; of all pictures, without one

    // A sheet is base + ".plist" with the frames' names and places, and base + ".png" with the picture.
    bool addSheet(std::string_view base);
    void removeSheet(std::string_view base); // harmless when it was never loaded
    void reset();

private:
    struct State;
    State& state() const;
    mutable std::shared_ptr<State> state_;
};

extern Textures textures;
