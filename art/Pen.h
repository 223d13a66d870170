#pragma once

#include "art/Sheet.h"

#include <functional>
#include <initializer_list>

// Draws the parts of a thing: each a filled outline, light above and dark below, in a rim of its own colour.
class Pen {
public:
    // Points of two numbers are reached by a line, those of six by a curve.
    using Outline = std::initializer_list<std::initializer_list<double>>;

    struct Shade { // how thick the rim is, and how far the colour changes towards both ends
        double rim = 3, light = 0.42, shadow = 0.34;
    };
    explicit Pen(Sheet& sheet) : Pen(sheet, Shade{}) {}
    Pen(Sheet& sheet, Shade shade) : s_(sheet), c_(sheet.cr()), shade_(shade) {}

    void shape(Outline outline, Color colour);
    void both(Outline outline, Color colour); // once more in the mirror
    void line(Outline outline, Color colour, double width, bool hasRim = true);
    void brush(Vec2 from, Vec2 c1, Vec2 c2, Vec2 to, double width, Color colour); // a stroke, thin at both ends
    void disc(double x, double y, double radius, Color colour);
    void box(double x, double y, double width, double height, double radius, Color colour);
    void shine(double x, double y, double radius, double strength = 0.5); // a soft spot of light

    // What `draw` draws is turned and moved.
    void at(double x, double y, double degrees, const std::function<void()>& draw, double scale = 1);
    void mirrored(const std::function<void()>& draw); // as it is, and once more in the mirror

    void trace(Outline outline);                                    // the path alone
    static void add(cairo_t* to, Outline outline, double side = 1); // to a path; a side of -1 mirrors
    void paint(Color colour) { paint(colour, shade_.shadow); }      // the path as it stands
    void paint(Color colour, double shadow);

private:
    Sheet& s_;
    cairo_t* c_;
    Shade shade_;
};
