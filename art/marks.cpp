/*
 * Paints signs for buttons and dialogs, and the pieces of light that effects are made of. Most
 * painters lay one path and colour it from the painting's ground, often fading to full
 * transparency so that no edge shows where the picture is laid over another. Where a shape is
 * drawn in several passes, the wide, faint or dark one comes first and the narrow bright one on
 * top. Painters that use chance seed it from the painting, so a picture can be made again exactly.
 */
#include "art/marks.h"

#include "art/Sheet.h"
#include "art/boards.h"
#include "art/icons.h"
#include "art/paint.h"

#include <algorithm>
#include <cmath>
#include <random>
#include <tuple>

void marks::word(Sheet& s, const Painting& p) {
    s.write(p.label, {2, 2, s.w - 4.0, s.h - 4.0}, p.ink, faint(p.frame, 0.95), s.h > s.w);
}

// An ink ring that a brush has drawn in one go.
void marks::ring(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) * 0.4;
    // Sixty short arcs instead of one, because width and strength grow along the way, from 0.06 r
    // to about 0.26 r. Each step is 0.097 and each arc 0.12 long, so neighbours overlap without
    // gaps. The brush stops after about 334 degrees and leaves the ring open.
    for (int i = 0; i < 60; ++i) {
        const double share = i / 60.0, angle = share * 1.85 * pi;
        cairo_arc(s.cr(), s.w / 2.0, s.h / 2.0, r, angle, angle + 0.12);
        s.stroke(faint(p.ground, 0.15 + 0.85 * share), r * (0.06 + 0.2 * share));
    }
}

// The eight trigrams between two circles: it turns under whatever is forged, made or raised.
void marks::wheel(Sheet& s, const Painting& p) {
    constexpr int trigrams = 8, lines = 3, ticks = 64;
    // One bit for each line of a trigram, the lowest for the outermost: 0b011 breaks the two outer
    // lines and leaves the inner one whole.
    constexpr int broken[trigrams] = {0b000, 0b001, 0b101, 0b011, 0b111, 0b110, 0b010, 0b100};
    cairo_t* const c = s.cr();
    const double r = std::min(s.w, s.h) / 2.0;
    const auto circle = [&](double share, double width) {
        s.circle(s.w / 2.0, s.h / 2.0, r * share);
        s.stroke(p.ground, r * width);
    };
    const auto line = [&](double x1, double y1, double x2, double y2, double width) {
        cairo_move_to(c, x1 * r, y1 * r);
        cairo_line_to(c, x2 * r, y2 * r);
        s.stroke(p.ground, r * width);
    };
    // These circles use the sheet's coordinates and must come before the origin moves. The `line`
    // helper measures from the middle and works only after the move.
    for (const auto& [share, width] : {std::pair{0.97, 0.025}, {0.9, 0.01}, {0.56, 0.01}, {0.51, 0.02}})
        circle(share, width);
    cairo_save(c);
    cairo_translate(c, s.w / 2.0, s.h / 2.0);
    // After 64 steps the transform has made one full turn and points up again, which is where the
    // trigrams begin.
    for (int i = 0; i < ticks; ++i, cairo_rotate(c, 2 * pi / ticks)) line(0, -0.96, 0, -0.91, 0.012);
    for (int i = 0; i < trigrams; ++i, cairo_rotate(c, 2 * pi / trigrams))
        for (int row = 0; row < lines; ++row) {
            const double y = -0.83 + 0.09 * row;
            // Every line is drawn as two halves. With a gap of 0 they meet in the middle and look
            // whole; with 0.03 they leave a break of 0.06 r.
            const double gap = broken[i] >> row & 1 ? 0.03 : 0;
            line(-0.16, y, -gap, y, 0.045);
            line(gap, y, 0.16, y, 0.045);
        }
    cairo_restore(c);
}

void marks::glow(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) / 2.0;
    s.circle(s.w / 2.0, s.h / 2.0, r);
    s.glow(s.w / 2.0, s.h / 2.0, r, faint(lighter(p.ground, 0.7), 1), faint(p.ground, 0));
}

void marks::streak(Sheet& s, const Painting& p) { // points up
    cairo_move_to(s.cr(), s.w / 2.0, 0);
    cairo_curve_to(s.cr(), s.w, s.h * 0.3, s.w * 0.62, s.h * 0.7, s.w / 2.0, s.h);
    cairo_curve_to(s.cr(), s.w * 0.38, s.h * 0.7, 0, s.h * 0.3, s.w / 2.0, 0);
    s.fillDown(faint(lighter(p.ground, 0.8), 1), faint(p.ground, 0));
}

void marks::ray(Sheet& s, const Painting& p) { // one of them, from below
    cairo_move_to(s.cr(), s.w * 0.47, s.h);
    cairo_line_to(s.cr(), 0, 0);
    cairo_line_to(s.cr(), s.w, 0);
    cairo_line_to(s.cr(), s.w * 0.53, s.h);
    cairo_close_path(s.cr());
    s.glow(s.w / 2.0, s.h, s.h, faint(p.ground, 0.75), faint(p.ground, 0));
}

void marks::rays(Sheet& s, const Painting& p) { // around the middle
    constexpr int count = 12;
    cairo_t* const c = s.cr();
    const double r = std::min(s.w, s.h) / 2.0;
    // A ray takes 0.44 of its share of the circle, about 13 of 30 degrees. All twelve are gathered
    // in one path, so a single glow colours them with the same fade from the middle.
    for (int i = 0; i < count; ++i) {
        const double from = (i - 0.22) * 2 * pi / count, to = (i + 0.22) * 2 * pi / count;
        cairo_move_to(c, s.w / 2.0, s.h / 2.0);
        cairo_line_to(c, s.w / 2.0 + r * std::cos(from), s.h / 2.0 + r * std::sin(from));
        cairo_line_to(c, s.w / 2.0 + r * std::cos(to), s.h / 2.0 + r * std::sin(to));
        cairo_close_path(c);
    }
    s.glow(s.w / 2.0, s.h / 2.0, r, faint(p.ground, 0.7), faint(p.ground, 0));
}

void marks::star(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) * 0.48;
    // Even points are tips and odd ones notches, starting at the top. The first cairo_line_to only
    // sets the starting point, as the path is still empty.
    for (int i = 0; i < 10; ++i) {
        const double angle = -pi / 2 + i * pi / 5, reach = i % 2 ? r * 0.42 : r;
        cairo_line_to(s.cr(), s.w / 2.0 + reach * std::cos(angle), s.h / 2.0 + reach * std::sin(angle));
    }
    cairo_close_path(s.cr());
    // Filling uses up the path, so a copy is kept for the edge. It belongs to this function and
    // has to be destroyed here.
    cairo_path_t* outline = cairo_copy_path(s.cr());
    s.fillDown(lighter(p.ground, 0.5), darker(p.ground, 0.1));
    cairo_append_path(s.cr(), outline);
    s.stroke(darker(p.ground, 0.6), r * 0.08);
    cairo_path_destroy(outline);
}

void marks::arrow(Sheet& s, const Painting& p) { // points right
    cairo_move_to(s.cr(), s.w * 0.15, s.h * 0.12);
    cairo_line_to(s.cr(), s.w * 0.9, s.h * 0.5);
    cairo_line_to(s.cr(), s.w * 0.15, s.h * 0.88);
    cairo_line_to(s.cr(), s.w * 0.36, s.h * 0.5);
    cairo_close_path(s.cr());
    cairo_path_t* outline = cairo_copy_path(s.cr());
    s.fillDown(lighter(p.ground, 0.3), darker(p.ground, 0.2));
    cairo_append_path(s.cr(), outline);
    s.strokeGold(2.5);
    cairo_path_destroy(outline);
}

void marks::cross(Sheet& s, const Painting& p) { // closes a dialog
    // The badge would write the label if its figure can't be drawn, and that word would lie under
    // the cross. The painting is constant, so a copy is cleared.
    Painting empty = p;
    empty.label.clear();
    icons::badge(s, empty);
    // The sign swaps the diagonal: -1 goes from lower left to upper right, 1 from upper left to
    // lower right.
    for (const double sign : {-1.0, 1.0}) {
        cairo_move_to(s.cr(), s.w * 0.34, s.h * (0.5 - 0.16 * sign));
        cairo_line_to(s.cr(), s.w * 0.66, s.h * (0.5 + 0.16 * sign));
        cairo_set_line_cap(s.cr(), CAIRO_LINE_CAP_ROUND);
        s.stroke(paleGold, s.w * 0.08);
    }
}

void marks::check(Sheet& s, const Painting& p) {
    boards::inlay(s, p);
    // Any label at all means ticked, whatever it says; without one only the empty box remains.
    if (p.label.empty()) return;
    cairo_move_to(s.cr(), s.w * 0.22, s.h * 0.52);
    cairo_line_to(s.cr(), s.w * 0.43, s.h * 0.74);
    cairo_line_to(s.cr(), s.w * 0.8, s.h * 0.24);
    cairo_set_line_cap(s.cr(), CAIRO_LINE_CAP_ROUND);
    s.stroke(sealRed, s.w * 0.12);
}

void marks::hand(Sheet& s, const Painting& p) { // its finger points to the upper left
    cairo_t* const c = s.cr();
    cairo_save(c);
    // Puts the origin near the upper left corner and turns about it, so that a hand drawn upright
    // points there.
    cairo_translate(c, s.w * 0.04, s.h * 0.04);
    cairo_rotate(c, -pi / 4);
    const double u = std::min(s.w, s.h) / 10.0;
    // Finger and fist form one path and are filled as one shape. Grown by 0.35 u and filled dark,
    // then drawn again at its true size in paper, it gets an even rim without a line where the two
    // parts meet.
    const auto shape = [&](double grow) { // finger and fist, pointing up
        s.box(-u * 0.95 - grow, -grow, u * 1.9 + 2 * grow, u * 6 + 2 * grow, u * 0.95 + grow);
        s.box(-u * 1.3 - grow, u * 4.2 - grow, u * 5.4 + 2 * grow, u * 5 + 2 * grow, u * 1.6 + grow);
    };
    // Moves along the turned hand, away from the corner, to make room for the rim at the
    // fingertip.
    cairo_translate(c, 0, u * 0.4);
    shape(u * 0.35);
    s.fill(darker(p.ink, 0.2));
    shape(0);
    s.fill(paper);
    for (const double knuckle : {1.3, 2.6}) {
        cairo_move_to(c, u * knuckle, u * 4.8);
        cairo_line_to(c, u * knuckle, u * 6.6);
        s.stroke(faint(lacquer, 0.45), u * 0.25);
    }
    cairo_restore(c);
}

void marks::outline(Sheet& s, const Painting& p) {
    s.box(3, 3, s.w - 6, s.h - 6, s.w * 0.16);
    s.stroke(faint(p.ground, 0.45), 6);
    s.box(3, 3, s.w - 6, s.h - 6, s.w * 0.16);
    s.stroke(lighter(p.ground, 0.4), 2.5);
}

void marks::lightning(Sheet& s, const Painting& p) { // around whatever lies below
    constexpr int corners = 36;
    // Both passes compute the same points, so the thin bright line runs along the middle of the
    // wide faint one.
    for (const auto& [color, width] : {std::pair{faint(p.ground, 0.5), 7.0}, {lighter(p.ground, 0.8), 2.0}}) {
        for (int i = 0; i < corners; ++i) {
            // Every second corner is pulled inwards by an uneven but fixed amount: 0.86 for i = 1,
            // 0.88 for i = 3, 0.82 for i = 7.
            const double angle = i * 2 * pi / corners, jolt = i % 2 ? 0.9 - 0.02 * (i * 7 % 5) : 1;
            // Dividing by the larger of the two turns the circle into a rectangle. At 45 degrees
            // the reach is 0.47 / 0.707, which puts the corner at 0.97 of width and height, just
            // as far out as the middle of a side.
            const double reach = 0.47 * jolt / std::max(std::abs(std::cos(angle)), std::abs(std::sin(angle)));
            cairo_line_to(s.cr(), s.w * (0.5 + reach * std::cos(angle)), s.h * (0.5 + reach * std::sin(angle)));
        }
        cairo_close_path(s.cr());
        s.stroke(color, width);
    }
}

void marks::petal(Sheet& s, const Painting& p) { // of a peach blossom
    cairo_move_to(s.cr(), s.w * 0.5, s.h * 0.95);
    cairo_curve_to(s.cr(), s.w * 0.05, s.h * 0.7, s.w * 0.05, s.h * 0.1, s.w * 0.42, s.h * 0.08);
    cairo_line_to(s.cr(), s.w * 0.5, s.h * 0.2);
    cairo_line_to(s.cr(), s.w * 0.58, s.h * 0.08);
    cairo_curve_to(s.cr(), s.w * 0.95, s.h * 0.1, s.w * 0.95, s.h * 0.7, s.w * 0.5, s.h * 0.95);
    s.fillDown(lighter(p.ground, 0.55), darker(p.ground, 0.1));
}

void marks::plain(Sheet& s, const Painting& p) {
    cairo_rectangle(s.cr(), 0, 0, s.w, s.h);
    s.fill(p.ground);
}

// ---- what blows are made of; all but the clouds are light -----------------------------------------------------------

void marks::slash(Sheet& s, const Painting& p) { // a stroke of the blade, thin at both ends
    // Both curves share their ends, so the stroke has no width there. In the middle they pass at
    // 0.38 and 0.44 of the height, which makes it 0.06 thick.
    cairo_move_to(s.cr(), 0, s.h * 0.62);
    cairo_curve_to(s.cr(), s.w * 0.3, s.h * 0.3, s.w * 0.7, s.h * 0.3, s.w, s.h * 0.62);
    cairo_curve_to(s.cr(), s.w * 0.66, s.h * 0.38, s.w * 0.34, s.h * 0.38, 0, s.h * 0.62);
    s.glow(s.w * 0.5, s.h * 0.38, s.w * 0.52, faint(lighter(p.ground, 0.7), 1), faint(p.ground, 0.35));
}

void marks::shard(Sheet& s, const Painting& p) {
    cairo_move_to(s.cr(), s.w * 0.5, 0);
    cairo_line_to(s.cr(), s.w * 0.68, s.h * 0.6);
    cairo_line_to(s.cr(), s.w * 0.5, s.h);
    cairo_line_to(s.cr(), s.w * 0.32, s.h * 0.6);
    cairo_close_path(s.cr());
    s.fillDown(lighter(p.ground, 0.4), faint(p.ground, 0.4));
}

void marks::flame(Sheet& s, const Painting& p) {
    // Three tongues on the same foot, each smaller, paler and less transparent than the one
    // behind. Their tips start at 0, 0.38 and 0.7 of the height.
    for (const auto& [width, shade, alpha] : {std::tuple{1.0, 0.0, 0.75}, {0.62, 0.45, 0.9}, {0.3, 0.85, 1.0}}) {
        const double x = s.w / 2.0, w = s.w * 0.5 * width, top = s.h * (1 - width);
        cairo_move_to(s.cr(), x + w * 0.2, top);
        cairo_curve_to(s.cr(), x + w * 0.1, s.h * 0.45, x + w, s.h * 0.55, x + w * 0.7, s.h * 0.85);
        cairo_curve_to(s.cr(), x + w * 0.4, s.h, x - w * 0.4, s.h, x - w * 0.75, s.h * 0.82);
        cairo_curve_to(s.cr(), x - w, s.h * 0.5, x - w * 0.2, s.h * 0.5, x + w * 0.2, top);
        s.fill(faint(lighter(p.ground, shade), alpha));
    }
}

void marks::bolt(Sheet& s, const Painting& p) {
    std::mt19937 random(p.seed);
    for (const auto& [width, shade, alpha] : {std::tuple{0.1, 0.0, 0.45}, {0.045, 0.6, 0.9}, {0.018, 1.0, 1.0}}) {
        // Starting again from the same seed makes each pass follow the same zigzag. Without it the
        // bright core would run beside its own glow.
        random.seed(p.seed + 7);
        cairo_move_to(s.cr(), s.w * 0.5, 0);
        // Six bends at even heights, each between 0.36 and 0.64 of the width. The first and last
        // points are fixed in the middle.
        for (int i = 1; i < 7; ++i)
            cairo_line_to(s.cr(), s.w * (0.36 + 0.28 * double(random() % 100) / 100), s.h * i / 7.0);
        cairo_line_to(s.cr(), s.w * 0.5, s.h);
        s.stroke(faint(lighter(p.ground, shade), alpha), s.w * width);
    }
}

void marks::cloud(Sheet& s, const Painting& p) {
    std::mt19937 random(p.seed);
    for (int i = 0; i < 7; ++i) {
        // Seven puffs stand on a circle of 0.2 of the sheet, each with a radius below 0.28 of the
        // width. On a square sheet the furthest reaches 0.48 from the middle, so no puff is cut
        // off at the edge.
        const double angle = i * 2 * pi / 7, r = s.w * (0.2 + 0.08 * double(random() % 100) / 100);
        const double x = s.w * (0.5 + 0.2 * std::cos(angle)), y = s.h * (0.5 + 0.2 * std::sin(angle));
        s.circle(x, y, r);
        s.glow(x, y, r, faint(p.ground, 0.6), faint(p.ground, 0));
    }
}

void marks::glyph(Sheet& s, const Painting& p) { // a character over the blow
    // The halo is a dark tone of the ground, so that the pale character stands out even over
    // bright light. Its radius is half the width, which suits a square sheet.
    s.circle(s.w / 2.0, s.h / 2.0, s.w / 2.0);
    s.glow(s.w / 2.0, s.h / 2.0, s.w / 2.0, faint(darker(p.ground, 0.75), 0.7), faint(darker(p.ground, 0.75), 0));
    s.write(p.label, {s.w * 0.12, s.h * 0.12, s.w * 0.76, s.h * 0.76}, lighter(p.ground, 0.8), darker(p.ground, 0.6));
}
