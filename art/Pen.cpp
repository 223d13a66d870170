/*
 * Turns lists of points into cairo paths and paints them on the context it shares with the Sheet.
 * Outlines, discs and boxes lay a path and end in paint(), which draws a dark rim and then the
 * shaded body over it. Stroking and filling use up cairo's path, so it is copied or laid anew
 * where it is needed twice.
 */
#include "art/Pen.h"

#include <algorithm>
#include <cmath>

// A new sub-path has no current point, so a first point of two numbers starts the outline and no
// line leads to it.
void Pen::add(cairo_t* to, Outline outline, double side) {
    cairo_new_sub_path(to);
    for (const auto& point : outline) {
        const double* p = point.begin();
        if (point.size() == 2)
            cairo_line_to(to, side * p[0], p[1]);
        else
            cairo_curve_to(to, side * p[0], p[1], side * p[2], p[3], side * p[4], p[5]);
    }
}

void Pen::trace(Outline outline) {
    cairo_new_path(c_);
    add(c_, outline);
}

void Pen::paint(Color colour, double shadow) {
    double left = 0, top = 0, right = 0, low = 0;
    cairo_path_extents(c_, &left, &top, &right, &low);
    cairo_path_t* path = cairo_copy_path(c_);
    cairo_set_line_join(c_, CAIRO_LINE_JOIN_ROUND);
    // The stroke lies half inside the path, where the fill then covers it: a rim of 3 is stroked 6
    // wide and 3 remain outside.
    s_.stroke(darker(colour, 0.78), 2 * shade_.rim);
    cairo_append_path(c_, path);
    cairo_path_destroy(path);
    s_.fillAlong({left, top}, {left + (right - left) * 0.25, low},
                 {{0, lighter(colour, shade_.light)}, {0.45, colour}, {1, darker(colour, shadow)}});
}

void Pen::shape(Outline outline, Color colour) {
    trace(outline);
    cairo_close_path(c_);
    paint(colour);
}

void Pen::both(Outline outline, Color colour) {
    mirrored([&] { shape(outline, colour); });
}

void Pen::line(Outline outline, Color colour, double width, bool hasRim) {
    cairo_set_line_cap(c_, CAIRO_LINE_CAP_ROUND);
    cairo_set_line_join(c_, CAIRO_LINE_JOIN_ROUND);
    if (hasRim) {
        trace(outline);
        s_.stroke(darker(colour, 0.78), width + 5);
    }
    trace(outline);
    s_.stroke(colour, width);
}

void Pen::brush(Vec2 from, Vec2 c1, Vec2 c2, Vec2 to, double width, Color colour) {
    // The lower limit keeps the divisions below from dividing by zero when both ends are the same
    // point.
    const double dx = to.x - from.x, dy = to.y - from.y, length = std::max(std::hypot(dx, dy), 0.01);
    // Both control points move aside by 0.66 of the width, and a cubic curve follows them by three
    // quarters at its middle: about 0.495 to either side, so nearly `width` in all.
    const double nx = -dy / length * width * 0.66, ny = dx / length * width * 0.66;
    cairo_move_to(c_, from.x, from.y);
    cairo_curve_to(c_, c1.x + nx, c1.y + ny, c2.x + nx, c2.y + ny, to.x, to.y);
    cairo_curve_to(c_, c2.x - nx, c2.y - ny, c1.x - nx, c1.y - ny, from.x, from.y);
    s_.fill(colour);
}

void Pen::disc(double x, double y, double radius, Color colour) {
    s_.circle(x, y, radius);
    paint(colour);
}

void Pen::box(double x, double y, double width, double height, double radius, Color colour) {
    s_.box(x, y, width, height, radius);
    paint(colour);
}

void Pen::shine(double x, double y, double radius, double strength) {
    s_.circle(x, y, radius);
    s_.glow(x, y, radius, faint(colors::white, strength), faint(colors::white, 0));
}

// What `draw` paints is scaled first, then turned, then moved, so its own origin lands on x, y.
void Pen::at(double x, double y, double degrees, const std::function<void()>& draw, double scale) {
    cairo_save(c_);
    cairo_translate(c_, x, y);
    cairo_rotate(c_, degrees * pi / 180);
    cairo_scale(c_, scale, scale);
    draw();
    cairo_restore(c_);
}

void Pen::mirrored(const std::function<void()>& draw) {
    draw();
    cairo_save(c_);
    cairo_scale(c_, -1, 1);
    draw();
    cairo_restore(c_);
}
