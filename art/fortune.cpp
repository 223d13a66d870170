/*
 * Draws the wheel, its lights and its needle as separate layers. Each takes centre and radius from
 * its own sheet through Disc, so they fit together when their sheets have the same size.
 */
#include "art/fortune.h"

#include "art/Sheet.h"
#include "art/paint.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr int fields = 8, lamps = 32;
constexpr double rim = 0.885; // where the lamps stand, as a share of the radius

struct Disc {
    double x, y, r;
    explicit Disc(const Sheet& s) : x(s.w / 2.0), y(s.h / 2.0), r(std::min(s.w, s.h) / 2.0 - 2) {}
};

// Leaves the path for the caller to fill or stroke. Field 0 spans -112.5 to -67.5 degrees and so
// is centred at the top; the others follow clockwise.
void field(Sheet& s, const Disc& disc, int index, double reach) {
    const double middle = index * 2 * pi / fields - pi / 2, half = pi / fields;
    cairo_move_to(s.cr(), disc.x, disc.y);
    cairo_arc(s.cr(), disc.x, disc.y, reach, middle - half, middle + half);
    cairo_close_path(s.cr());
}

// Lamp 0 is at the top and the next is 11.25 degrees on. A step of 2 takes the even ones, so a
// turn by one lamp brings them onto the odd ones.
template <class Draw> void eachLamp(const Disc& disc, int step, Draw draw) {
    for (int i = 0; i < lamps; i += step) {
        const double angle = i * 2 * pi / lamps - pi / 2;
        draw(disc.x + disc.r * rim * std::cos(angle), disc.y + disc.r * rim * std::sin(angle), disc.r * 0.034);
    }
}

} // namespace

void fortune::wheel(Sheet& s, const Painting& p) {
    const Disc disc(s);
    s.circle(disc.x, disc.y, disc.r);
    s.glow(disc.x, disc.y * 0.6, disc.r * 1.7, lighter(p.ground, 0.12), darker(p.ground, 0.5));
    s.circle(disc.x, disc.y, disc.r - 3);
    s.strokeGold(6);
    eachLamp(disc, 1, [&](double x, double y, double r) {
        s.circle(x, y, r);
        s.fill(darker(p.ground, 0.6));
        s.circle(x, y, r);
        s.stroke(darkGold, 1.5);
    });
    // Keeps the fields inside the lamps, whose inner edge lies at 0.885 - 0.034 = 0.851 of the
    // radius.
    const double reach = disc.r * 0.79;
    for (int i = 0; i < fields; ++i) {
        // The number of fields must be even, or the last and the first would have the same colour
        // side by side.
        const Color colour = i % 2 ? p.ground : paper;
        field(s, disc, i, reach);
        s.glow(disc.x, disc.y, reach, lighter(colour, 0.3), darker(colour, 0.12));
        field(s, disc, i, reach);
        s.stroke(gold, 3);
    }
    // Comes after the fields to cover the outer ends of their borders.
    s.circle(disc.x, disc.y, reach);
    s.strokeGold(7);
}

void fortune::lights(Sheet& s, const Painting& p) {
    eachLamp(Disc(s), 2, [&](double x, double y, double r) {
        s.circle(x, y, r * 2.2);
        s.glow(x, y, r * 2.2, faint(p.ground, 0.9), faint(p.ground, 0));
        s.circle(x, y, r);
        s.fill(lighter(p.ground, 0.75));
    });
}

void fortune::needle(Sheet& s, const Painting& p) {
    const Disc disc(s);
    const double hub = disc.r * 0.56;
    // First the filling, then the gold edge over it; the path is laid anew for each.
    for (const bool isRim : {false, true}) {
        cairo_move_to(s.cr(), disc.x, disc.y - disc.r + 3);
        cairo_line_to(s.cr(), disc.x + hub * 0.6, disc.y - hub * 0.6);
        cairo_line_to(s.cr(), disc.x - hub * 0.6, disc.y - hub * 0.6);
        cairo_close_path(s.cr());
        if (isRim)
            s.stroke(gold, 4);
        else
            s.fill(p.ground);
    }
    // Covers the base of the pointer: its corners are 0.6 * 1.41 = 0.85 of the hub's radius from
    // the centre.
    s.circle(disc.x, disc.y, hub);
    s.glow(disc.x, disc.y - hub * 0.5, hub * 1.6, lighter(p.ground, 0.3), darker(p.ground, 0.35));
    s.circle(disc.x, disc.y, hub - 2);
    s.strokeGold(6);
}
