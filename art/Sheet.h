#pragma once

#include "engine/base/geometry.h"

#include <cairo.h>
#include <initializer_list>
#include <numbers>
#include <string>
#include <utility>

// What all stand-in pictures are drawn with: a sheet, a few colours, a few strokes.

constexpr double pi = std::numbers::pi;
constexpr Color gold = Color::hex(0xD9B25A), paleGold = Color::hex(0xF6E3A8), darkGold = Color::hex(0x8A6424);
constexpr Color lacquer = Color::hex(0x2A1512), paper = Color::hex(0xF0E2C4), sealRed = Color::hex(0xA8281E);

Color mixed(Color a, Color b, double share);
inline Color lighter(Color c, double share) { return mixed(c, {255, 255, 255, c.a}, share); }
inline Color darker(Color c, double share) { return mixed(c, {0, 0, 0, c.a}, share); }
inline Color faint(Color c, double opacity) { return {c.r, c.g, c.b, std::uint8_t(opacity * 255)}; }

void openBrush(); // finds the font that sheets are written with, before any is painted beside the game

// Its origin is the upper left corner.
class Sheet {
public:
    Sheet(int width, int height, int density);
    ~Sheet();
    Sheet(const Sheet&) = delete;
    Sheet& operator=(const Sheet&) = delete;

    // ---- shapes, to be filled or stroked
    void box(double x, double y, double width, double height, double radius);
    void circle(double x, double y, double radius);

    void fill(Color c);
    void fillDown(Color top, Color bottom); // shaded from the sheet's top to its bottom
    // Shaded from one point to the other, each colour at its share of the way; `washAlong` fills all there is.
    using Shades = std::initializer_list<std::pair<double, Color>>;
    void fillAlong(Vec2 from, Vec2 to, Shades shades);
    void washAlong(Vec2 from, Vec2 to, Shades shades);
    void glow(double x, double y, double radius, Color centre, Color edge);
    void stroke(Color c, double width);
    void strokeGold(double width); // as light falls on a metal edge

    // Written with the brush into a box, as large as fits; upright columns for tall boxes.
    void write(const std::string& text, Rect area, Color ink, Color rim = colors::clear, bool column = false);

    std::string pixels() const;
    cairo_t* cr() const { return cr_; } // for everything else

private:
    void source(Color c);
    void fillWith(cairo_pattern_t* pattern);
    void character(const std::string& text, Vec2 centre, Color ink, Color rim, double size);

    cairo_surface_t* surface_;
    cairo_t* cr_;

public:
    const int w, h;
};
