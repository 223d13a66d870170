/*
 * Draws a Painting's label as bright writing in a dark rim. Both entry points lay out an area on
 * the sheet and hand it to one helper, which stamps the rim first and then paints the shaded
 * letters over it. Rims, margins and the arrow are fractions of the sheet's height. Changes to the
 * cairo transform lie between save and restore, so the caller gets its own back.
 */
#include "art/shouts.h"

#include "art/Sheet.h"
#include "art/paint.h"

#include <cmath>

namespace {

// The writing as one shape of its own, with light on its upper half, in a rim of that weight. Words of many strokes
// would run together in bold.
void writeBright(Sheet& s, const std::string& text, Rect area, Color colour, double weight, bool isBold) {
    cairo_t* const c = s.cr();
    const Color rim = darker(colour, 0.86);
    // Eight copies, 45 degrees apart on a circle of radius `weight`, add up to the rim. They must
    // come before the letters, which would otherwise be covered.
    for (int i = 0; i < 8; ++i) {
        const Vec2 away = Vec2{std::cos(i * pi / 4), std::sin(i * pi / 4)} * weight;
        s.write(text, {area.x + away.x, area.y + away.y, area.width, area.height}, rim, rim);
    }
    // The letters get a group to themselves because ATOP colours whatever is already there:
    // straight on the sheet, the wash would tint the rim and the background too.
    cairo_push_group(c);
    s.write(text, area, colour, isBold ? colour : colors::clear);
    cairo_set_operator(c, CAIRO_OPERATOR_ATOP);
    s.washAlong({0, area.y + area.height * 0.12}, {0, area.y + area.height * 0.9},
                {{0, lighter(colour, 0.85)}, {0.55, colour}, {1, darker(colour, 0.12)}});
    cairo_set_operator(c, CAIRO_OPERATOR_OVER);
    cairo_pop_group_to_source(c);
    cairo_paint(c);
}

} // namespace

void shouts::digit(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    cairo_save(c);
    constexpr double lean = -0.2;
    // x becomes x - 0.2 * y + 0.1 * h: the top moves right by a tenth of the height, the bottom
    // left by as much, and the middle stays, so the digit remains centred.
    const cairo_matrix_t skew{1, 0, lean, 1, -lean * s.h / 2, 0};
    cairo_transform(c, &skew);
    const double side = s.h * 0.92;
    writeBright(s, p.label, {(s.w - side) / 2, (s.h - side) / 2, side, side}, p.ground, s.h * 0.055, true);
    cairo_restore(c);
}

void shouts::shout(Sheet& s, const Painting& p) {
    // One byte is enough to look at, since ASCII signs never occur inside a longer UTF-8
    // character. The space spares an empty label the call of back(), which would be undefined.
    const char last = p.label.empty() ? ' ' : p.label.back();
    const bool hasArrow = last == '+' || last == '-';
    const double arrow = hasArrow ? s.h * 0.5 : 0, edge = s.h * 0.1;
    writeBright(s, hasArrow ? p.label.substr(0, p.label.size() - 1) : p.label,
                {edge, edge, s.w - 2 * edge - arrow, s.h - 2 * edge}, p.ground, s.h * 0.035, false);
    if (!hasArrow) return;
    cairo_t* const c = s.cr();
    cairo_save(c);
    cairo_translate(c, s.w - edge - arrow * 0.5, s.h / 2.0);
    if (last == '-') cairo_scale(c, 1, -1);
    const auto shape = [&](double grow) {
        const double u = arrow * 0.4;
        cairo_move_to(c, 0, -u * 1.5 - grow * 1.4);
        for (const auto& [x, y] : {std::pair{u + grow, 0.0},
                                   {u * 0.42 + grow, 0.0},
                                   {u * 0.42 + grow, u * 1.4 + grow},
                                   {-u * 0.42 - grow, u * 1.4 + grow},
                                   {-u * 0.42 - grow, 0.0},
                                   {-u - grow, 0.0}})
            cairo_line_to(c, x, y);
        cairo_close_path(c);
    };
    shape(s.h * 0.055);
    s.fill(darker(p.ground, 0.86));
    shape(0);
    s.fill(lighter(p.ground, 0.25));
    cairo_restore(c);
}
