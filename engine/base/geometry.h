/*
 * Small value types for points, sizes, boxes, margins and colours, with their arithmetic. A box is
 * stored as its lower left corner and its size; the right and top edges are computed from these,
 * and both the hit test and the intersection build on them. Nothing checks for negative sizes on
 * construction: they simply count as empty.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

// Points and sizes are in design units: the screen is 640 wide, y grows upwards, the origin is the lower left corner.
struct Vec2 {
    double x = 0, y = 0;

    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator*(Vec2 a, double k) { return {a.x * k, a.y * k}; }
    // Multiplies x by x and y by y, as for a scale that differs by axis; it isn't the dot product.
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    // Compares exactly, so results of arithmetic that differ by rounding are unequal.
    friend bool operator==(Vec2, Vec2) = default;
    double length() const { return std::hypot(x, y); }
};

struct Size {
    double width = 0, height = 0;

    friend Size operator*(Size a, double k) { return {a.width * k, a.height * k}; }
    friend bool operator==(Size, Size) = default;
    bool empty() const { return width <= 0 || height <= 0; }
};

struct Rect {
    double x = 0, y = 0, width = 0, height = 0;

    Vec2 origin() const { return {x, y}; }
    Size size() const { return {width, height}; }
    Vec2 centre() const { return {x + width / 2, y + height / 2}; }
    double right() const { return x + width; }
    double top() const { return y + height; }
    // The left and lower edges belong to the box, the right and top ones don't: from 0 with width
    // 10, it holds 0 but not 10. Boxes side by side thus don't both claim a point on their common
    // edge.
    bool contains(Vec2 p) const { return p.x >= x && p.x < right() && p.y >= y && p.y < top(); }
    bool empty() const { return width <= 0 || height <= 0; }
    // Boxes from 0 to 10 and from 6 to 20 share 6 with width 4. From 0 to 10 and 20 to 30 the
    // width would be -10, so the result is the zero box, the same for all that don't overlap or
    // merely touch.
    Rect intersection(const Rect& o) const {
        const double left = std::max(x, o.x), low = std::max(y, o.y);
        const Rect r{left, low, std::min(right(), o.right()) - left, std::min(top(), o.top()) - low};
        return r.empty() ? Rect{} : r;
    }
    friend bool operator==(const Rect&, const Rect&) = default;
};

// Space kept free at the four sides of a box.
struct Insets {
    // The order is left, top, right, bottom, which matters when the values are listed in braces.
    double left = 0, top = 0, right = 0, bottom = 0;
    friend bool operator==(const Insets&, const Insets&) = default;
};

struct Color {
    std::uint8_t r = 255, g = 255, b = 255, a = 255;

    // 0xRRGGBB
    static constexpr Color hex(std::uint32_t rgb, std::uint8_t alpha = 255) {
        // Each cast keeps the low eight bits: 0xFF8040 gives 255, 128 and 64. Bits above the 24
        // are dropped.
        return {std::uint8_t(rgb >> 16), std::uint8_t(rgb >> 8), std::uint8_t(rgb), alpha};
    }
    friend bool operator==(Color, Color) = default;
};

namespace colors {
// White is the default colour, and black keeps the default opacity of 255.
inline constexpr Color white{}, black{0, 0, 0}, clear{0, 0, 0, 0};
}
