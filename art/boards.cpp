#include "art/boards.h"

#include "art/Sheet.h"
#include "art/figures.h"
#include "art/paint.h"
#include "art/vistas.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <tuple>

namespace {

// A plaque's outline: its corners are cut out in quarter circles.
void notched(Sheet& s, double inset, double notch) {
    const double l = inset, t = inset, r = s.w - inset, b = s.h - inset;
    cairo_t* const c = s.cr();
    cairo_new_sub_path(c);
    cairo_arc_negative(c, l, t, notch, pi / 2, 0);
    cairo_arc_negative(c, r, t, notch, pi, pi / 2);
    cairo_arc_negative(c, r, b, notch, pi * 1.5, pi);
    cairo_arc_negative(c, l, b, notch, 0, -pi / 2);
    cairo_close_path(c);
}

// A meander in each corner, as on old furniture.
void corners(Sheet& s, double inset, double size) {
    for (const double x : {inset, s.w - inset})
        for (const double y : {inset, s.h - inset}) {
            const double dx = x < s.w / 2.0 ? size : -size, dy = y < s.h / 2.0 ? size : -size;
            cairo_move_to(s.cr(), x + dx, y);
            for (const auto& [right, down] : {std::pair{0.0, 0.0}, {0.0, 1.0}, {0.36, 1.0}, {0.36, 0.36}, {1.0, 0.36}})
                cairo_line_to(s.cr(), x + dx * right, y + dy * down);
            s.strokeGold(1.8);
        }
}

// A band from side to side that fades out at both.
void silk(Sheet& s, double y, double height, Color colour) {
    cairo_rectangle(s.cr(), 0, y, s.w, height);
    s.fillAlong({0, 0}, {double(s.w), 0}, {{0, faint(colour, 0)}, {0.2, colour}, {0.8, colour}, {1, faint(colour, 0)}});
}

} // namespace

// Lacquer in a gold rim, with the light on its upper half and its shadow below: it wants to be pressed.
void boards::button(Sheet& s, const Painting& p) {
    const double notch = std::min(s.w, s.h) * 0.13, shadow = 5;
    cairo_t* const c = s.cr();
    for (int i = 0; i < 4; ++i) { // soft below, nothing above
        cairo_save(c);
        cairo_translate(c, 0, shadow - i);
        notched(s, 2.5 + i * 1.2, notch);
        s.fill(faint(colors::black, 0.12));
        cairo_restore(c);
    }
    cairo_save(c);
    cairo_translate(c, 0, -1);
    cairo_scale(c, 1, (s.h - shadow) / s.h);
    notched(s, 2, notch);
    s.fillDown(mixed(gold, paleGold, 0.6), darkGold); // the rim
    notched(s, 4.5, notch);
    s.fill(darker(p.ground, 0.62)); // the gap that lifts the plate out of it
    notched(s, 6, notch);
    s.fillDown(lighter(p.ground, 0.16), darker(p.ground, 0.34));
    notched(s, 6, notch);
    cairo_clip(c);
    s.circle(s.w / 2.0, -s.h * 0.75, s.h * 1.25);
    s.glow(s.w / 2.0, -s.h * 0.75, s.h * 1.25, faint(colors::white, 0.30), faint(colors::white, 0.10));
    cairo_reset_clip(c);
    notched(s, 9, notch);
    s.stroke(faint(paleGold, 0.42), 1.2);
    cairo_restore(c);
    s.write(p.label, {s.w * 0.12, s.h * 0.16, s.w * 0.76, s.h * 0.6}, paleGold, faint(lacquer, 0.7));
}

// Dark lacquer that fades out to both sides, between two thin lines of gold: where something stands to be chosen.
void boards::plate(Sheet& s, const Painting& p) {
    silk(s, 2, s.h - 4, faint(p.ground, 0.72));
    silk(s, 2, 1.5, faint(gold, 0.95));
    silk(s, s.h - 3.5, 1.5, faint(gold, 0.95));
}

// Dark silk between two threads of gold, under a name in bright colours; it runs out to the right.
void boards::ribbon(Sheet& s, const Painting& p) {
    const auto band = [&](double y, double height, Color colour) {
        s.box(0, y, s.w, height, std::min(5.0, height / 2));
        s.fillAlong({0, 0}, {double(s.w), 0},
                    {{0, faint(colour, 0.96)},
                     {0.45, faint(colour, 0.93)},
                     {0.62, faint(colour, 0.79)},
                     {0.76, faint(colour, 0.48)},
                     {0.9, faint(colour, 0.14)},
                     {1, faint(colour, 0)}});
    };
    band(0, s.h, p.ground);
    band(0, 2, gold);
    band(s.h - 2, 2, gold);
}

// Where somebody may stand: his shadow waits for him. With a label, a stranger.
void boards::place(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    const double side = std::min(s.w, s.h);
    s.box(0, 0, s.w, s.h, 8);
    s.fillDown(mixed(p.frame, paleGold, 0.2), darker(p.frame, 0.35));
    s.box(2, 2, s.w - 4, s.h - 4, 7);
    s.fillDown(darker(p.ground, 0.35), lighter(p.ground, 0.06));
    cairo_save(c);
    s.box(2, 2, s.w - 4, s.h - 4, 7);
    cairo_clip(c);
    s.circle(s.w / 2.0, s.h * 0.45, side * 0.62);
    s.glow(s.w / 2.0, s.h * 0.45, side * 0.62, faint(lighter(p.ground, 0.3), 0.75), faint(p.ground, 0));
    cairo_push_group(c);
    figures::draw("warrior shaven wingedHelmet nothing plates", s, p.ground, {s.w / 2.0, s.h * 0.66}, side / 250.0);
    cairo_pattern_t* shadow = cairo_pop_group(c);
    cairo_set_source_rgba(c, p.ground.r / 600.0, p.ground.g / 600.0, p.ground.b / 600.0, 0.85);
    cairo_mask(c, shadow);
    cairo_pattern_destroy(shadow);
    cairo_restore(c);
    s.box(7, 7, s.w - 14, s.h - 14, 4);
    s.stroke(faint(gold, 0.38), 1.2);
    corners(s, 11, 14);
    s.write(p.label, {s.w * 0.3, s.h * 0.28, s.w * 0.4, s.h * 0.4}, paleGold, faint(lacquer, 0.8));
}

// Paper in a lacquered frame that throws a shadow on what lies below.
void boards::panel(Sheet& s, const Painting& p) {
    constexpr double shadow = 7; // around the frame, more of it below
    for (int i = 0; i < 7; ++i) {
        s.box(i, i + 2, s.w - 2 * i, s.h - 2 * i - 2, 16 - i);
        s.fill(faint(colors::black, 0.07));
    }
    const auto sheet = [&](double inset, double radius) {
        s.box(shadow + inset, shadow + inset, s.w - 2 * (shadow + inset), s.h - 2 * (shadow + inset), radius);
    };
    sheet(0, 9);
    s.fillDown(mixed(gold, paleGold, 0.5), darkGold);
    sheet(2, 7.5);
    s.fillDown(lighter(mixed(lacquer, sealRed, 0.35), 0.06), mixed(lacquer, sealRed, 0.12));
    sheet(9, 3);
    s.fill(darkGold);
    sheet(10.5, 2);
    s.fillDown(lighter(p.ground, 0.16), darker(p.ground, 0.05));
    if (s.h > 200) { // room for hills in thin ink along its lower edge
        std::mt19937 random(p.seed);
        cairo_save(s.cr());
        sheet(10.5, 2);
        cairo_clip(s.cr());
        for (int i = 0; i < 3; ++i)
            vistas::ridge(s, s.h - 62.0 + 22 * i, 74,
                          mixed(darker(p.ground, 0.05), Color::hex(0x8A6A42), 0.09 + 0.06 * i), random);
        cairo_restore(s.cr());
    }
    sheet(11, 2); // the frame's own shadow on the paper
    s.stroke(faint(darkGold, 0.35), 3);
    corners(s, shadow + 17, 15);
}

// Paper from edge to edge of the screen, held by lacquered strips at both sides. What stretches is its upper edge;
// below it somebody has painted a land in thin ink, for screens with room to spare.
void boards::page(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    cairo_rectangle(c, 0, 0, s.w, s.h);
    s.fill(darker(lacquer, 0.1));
    for (const auto& [inset, colour] : {std::pair{6.0, gold}, {7.5, darker(p.ground, 0.12)}, {11.0, p.ground}}) {
        cairo_rectangle(c, inset, 0, s.w - 2 * inset, s.h);
        s.fill(colour);
    }
    cairo_save(c);
    cairo_rectangle(c, 11, 0, s.w - 22, s.h);
    cairo_clip(c);
    vistas::inkLand(s, p.ground, p.seed);
    cairo_restore(c);
}

// A plain inlay: rows of a list, fields to type in. It lies deeper than what is around it.
void boards::inlay(Sheet& s, const Painting& p) {
    s.box(0.5, 0.5, s.w - 1, s.h - 1, 7);
    s.fillDown(darker(p.frame, 0.35), p.frame);
    s.box(2, 2, s.w - 4, s.h - 4, 6);
    s.fillDown(darker(p.ground, 0.12), lighter(p.ground, 0.07));
    s.box(3, 3, s.w - 6, s.h - 6, 5);
    s.stroke(faint(colors::black, 0.10), 2);
}

// Smoked glass in a thin rim: what lies behind it still shows.
void boards::glass(Sheet& s, const Painting& p) {
    s.box(1, 1, s.w - 2, s.h - 2, 8);
    s.fillDown(faint(lighter(p.ground, 0.12), 0.62), faint(darker(p.ground, 0.3), 0.8));
    s.box(1.5, 1.5, s.w - 3, s.h - 3, 7.5);
    s.stroke(faint(gold, 0.85), 1.6);
    s.box(4.5, 4.5, s.w - 9, s.h - 9, 5);
    s.stroke(faint(paleGold, 0.25), 1);
}

// What a view lies in: a gold edge that throws its shadow inwards. The middle is left free.
void boards::rim(Sheet& s, const Painting&) {
    constexpr int deep = 14;
    for (int i = 0; i < deep; ++i) {
        s.box(i + 0.5, i + 0.5, s.w - 2 * i - 1, s.h - 2 * i - 1, 6);
        s.stroke(faint(lacquer, 0.5 * (1 - double(i) / deep) * (1 - double(i) / deep)), 1.4);
    }
    for (const auto& [inset, colour, width] :
         {std::tuple{1.5, darker(lacquer, 0.2), 3.0}, {3.5, gold, 1.8}, {5.0, faint(lacquer, 0.7), 1.2}}) {
        s.box(inset, inset, s.w - 2 * inset, s.h - 2 * inset, 4);
        s.stroke(colour, width);
    }
}

// Half of a silk curtain: its folds, a hem of gold with tassels, a valance above. Whoever stands behind it shows dimly.
void boards::drape(Sheet& s, const Painting& p) {
    constexpr int folds = 9;
    const double hem = s.h - 46, valance = 40;
    for (int i = 0; i < folds * 8; ++i) {
        const double share = (i + 0.5) / (folds * 8), light = 0.5 + 0.5 * std::sin(share * folds * 2 * pi);
        cairo_rectangle(s.cr(), s.w * i / (folds * 8.0), 0, s.w / (folds * 8.0) + 0.6, hem + 6 * light);
        s.fill(
            faint(light > 0.5 ? lighter(p.ground, (light - 0.5) * 0.5) : darker(p.ground, (0.5 - light) * 1.1), 0.9));
    }
    for (const double y : {hem - 14, hem - 3}) {
        cairo_rectangle(s.cr(), 0, y, s.w, y < hem - 5 ? 3 : 9);
        s.fillDown(paleGold, gold);
    }
    for (int i = 0; i < folds; ++i) {
        const double x = s.w * (i + 0.25) / folds;
        s.circle(x, hem + 10, 4.5);
        s.fill(gold);
        for (int thread = -3; thread <= 3; ++thread) {
            cairo_move_to(s.cr(), x, hem + 12);
            cairo_rel_line_to(s.cr(), thread * 1.3, 26);
            s.stroke(thread % 2 ? gold : darkGold, 1.4);
        }
        s.circle(s.w * (i + 0.5) / folds, valance - 8, s.w * 0.56 / folds);
        s.fill(darker(p.ground, 0.3));
        s.circle(s.w * (i + 0.5) / folds, valance - 8, s.w * 0.56 / folds);
        s.strokeGold(2.4);
    }
    cairo_rectangle(s.cr(), 0, 0, s.w, valance - 8);
    s.fill(darker(p.ground, 0.35));
    cairo_rectangle(s.cr(), 0, 0, s.w, 7);
    s.fill(gold);
}

// A row that can be chosen: a slip of paper that lies on what is around it.
void boards::slip(Sheet& s, const Painting& p) {
    for (int i = 0; i < 3; ++i) {
        s.box(0.5 + i * 0.5, 2.5 - i * 0.5, s.w - 1.0 - i, s.h - 3, 7);
        s.fill(faint(lacquer, 0.16));
    }
    s.box(1.5, 0.5, s.w - 3, s.h - 4, 6);
    s.fillDown(lighter(p.ground, 0.45), p.ground);
    s.box(2, 1, s.w - 4, s.h - 5, 6);
    s.stroke(faint(p.frame, 0.85), 1.4);
}

// The sign with a dialog's title: a red plaque before the ends of a ribbon.
void boards::header(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    for (const double side : {0.0, 1.0}) {
        cairo_save(c);
        cairo_translate(c, side * s.w, 0);
        cairo_scale(c, side == 0 ? 1 : -1, 1);
        cairo_move_to(c, 1, s.h * 0.34);
        for (const auto& [x, y] : {std::pair{46.0, 0.34}, {46.0, 0.96}, {1.0, 0.96}, {13.0, 0.65}})
            cairo_line_to(c, x, s.h * y);
        cairo_close_path(c);
        s.fillDown(darker(p.ground, 0.35), darker(p.ground, 0.62));
        cairo_restore(c);
    }
    const auto plaque = [&](double inset) {
        s.box(24 + inset, 1 + inset, s.w - 48 - 2 * inset, s.h * 0.84 - 2 * inset, 8 - inset * 0.5);
    };
    cairo_save(c);
    cairo_translate(c, 0, 3);
    plaque(0);
    s.fill(faint(colors::black, 0.35));
    cairo_restore(c);
    plaque(0);
    s.fillDown(paleGold, darkGold);
    plaque(2.2);
    s.fill(darker(p.ground, 0.6));
    plaque(3.2);
    s.fillDown(lighter(p.ground, 0.14), darker(p.ground, 0.3));
    plaque(6.5);
    s.stroke(faint(paleGold, 0.45), 1.2);
}

void boards::title(Sheet& s, const Painting& p) {
    header(s, p);
    s.write(p.label, {s.w * 0.14, s.h * 0.14, s.w * 0.72, s.h * 0.58}, paleGold, faint(lacquer, 0.8));
}

// A banner for a title, thin at its ends.
void boards::banner(Sheet& s, const Painting& p) {
    silk(s, s.h * 0.08, s.h * 0.84, faint(p.ground, 0.95));
    for (const double y : {s.h * 0.08, s.h * 0.92}) {
        cairo_move_to(s.cr(), s.w * 0.12, y);
        cairo_line_to(s.cr(), s.w * 0.88, y);
        s.strokeGold(1.5);
    }
    s.write(p.label, {s.w * 0.2, s.h * 0.14, s.w * 0.6, s.h * 0.72}, paleGold, faint(lacquer, 0.7));
}

void boards::bar(Sheet& s, const Painting& p) {
    s.box(0, 0, s.w, s.h, s.h / 2.0);
    s.fillDown(lighter(p.ground, 0.12), darker(p.ground, 0.32));
    s.box(s.h * 0.3, s.h * 0.18, s.w - s.h * 0.6, s.h * 0.24, s.h * 0.12);
    s.fill(faint(colors::white, 0.2)); // words may stand on it
}
