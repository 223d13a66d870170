/*
 * Draws cards, locks, items and round signs as layers of cairo paths, with nearly all measures
 * taken as shares of the sheet so that they fit different sizes. A path is used up by the fill,
 * glow or stroke that follows it, which is why a shape that needs both a face and an edge is laid
 * twice. Two helpers carry the common parts: one draws the metal border, the other shows the
 * painting's figure or writes a word in its place. Changes of clip, transform and fill rule are
 * undone by the painter that made them, since lockedCard and tag build on other painters.
 */
#include "art/icons.h"

#include "art/Sheet.h"
#include "art/boards.h"
#include "art/figures.h"
#include "art/paint.h"
#include "art/things.h"
#include "art/vistas.h"
#include "engine/base/utf8.h"

#include <algorithm>
#include <random>

namespace {

// Enamel between two edges of metal, with a stud in each corner.
void cardFrame(Sheet& s, Color colour, double width, double radius) {
    cairo_t* const c = s.cr();
    // Lays two nested boxes, inset by `from` and `to`. The inner corners are rounded less, but at
    // least by 1: on a card 200 wide the frame is 11 and the radius 7, and 7 - 8.8 would be
    // negative.
    const auto ring = [&](double from, double to) {
        s.box(from, from, s.w - 2 * from, s.h - 2 * from, radius);
        s.box(to, to, s.w - 2 * to, s.h - 2 * to, std::max(radius - to * 0.8, 1.0));
    };
    // Under this rule only the band between the two boxes is filled. With the winding rule both
    // boxes would count and the fills would cover the card's whole face, so it is switched back
    // only after the last ring.
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_EVEN_ODD);
    ring(0, width);
    s.fill(darker(colour, 0.72));
    ring(width * 0.09, width * 0.91);
    s.fillDown(lighter(colour, 0.62), mixed(colour, darkGold, 0.5));
    ring(width * 0.22, width * 0.78);
    s.fill(darker(colour, 0.5));
    ring(width * 0.28, width * 0.72);
    s.fillDown(lighter(colour, 0.12), darker(colour, 0.34));
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_WINDING);
    // Each stud is a diamond, drawn from its top over right, bottom and left. The dark one comes
    // first and the smaller light one leaves it as a rim.
    for (const double x : {width * 0.62, s.w - width * 0.62})
        for (const double y : {width * 0.62, s.h - width * 0.62})
            for (const auto& [size, shade] : {std::pair{0.62, darker(colour, 0.7)}, {0.48, lighter(colour, 0.55)}}) {
                cairo_move_to(c, x, y - width * size);
                for (const auto& [dx, dy] : {std::pair{1, 0}, {0, 1}, {-1, 0}})
                    cairo_line_to(c, x + dx * width * size, y + dy * width * size);
                cairo_close_path(c);
                s.fill(shade);
            }
}

// Shows a thing, or says its word where nobody has drawn it.
void thing(Sheet& s, const Painting& p, Vec2 centre, double side, const std::string& word) {
    // Things are scaled in units of a hundredth of their side, so a side of 78 gives a scale of
    // 0.78.
    if (things::exists(p.figure)) return things::draw(p.figure, s, p.frame, centre, side / 100);
    s.write(word, {centre.x - side / 2, centre.y - side / 2, side, side}, paper, faint(lacquer, 0.7));
}

} // namespace

// ---- cards and things -----------------------------------------------------------------------------------------------

void icons::frame(Sheet& s, const Painting& p) { cardFrame(s, p.frame, std::max(6.0, s.w * 0.055), s.w * 0.035); }

// Light along a card's frame, and none over its face: a card of 250 by 350 on a sheet of 390.
void icons::edge(Sheet& s, const Painting& p) {
    const double u = s.w / 390.0;
    // Fourteen faint strokes on the same line, from 44 wide down to 5, each lighter than the one
    // before. Near the line all of them overlap and their 0.07 adds up to about 0.64; further out
    // fewer reach, and the light fades.
    for (double width = 44; width > 2; width -= 3) {
        s.box(s.w / 2.0 - 121 * u, s.h / 2.0 - 171 * u, 242 * u, 342 * u, 12 * u);
        s.stroke(faint(lighter(p.ground, 0.4 - width / 110), 0.07), width * u);
    }
}

// Darkness that leaves the middle free: laid over a picture, it takes its hard edges.
void icons::vignette(Sheet& s, const Painting& p) {
    const double deep = std::min(s.w, s.h) * 0.34;
    for (const Vec2 inwards : {Vec2{deep, 0}, {0, deep}, {-deep, 0}, {0, -deep}}) { // from each side
        // A wash starts at the side it darkens and runs inwards: for {-deep, 0} that is x = s.w.
        // On a sheet of 400 by 300 `deep` is 102, so the right wash goes from 400 to 298.
        const Vec2 edge{inwards.x < 0 ? double(s.w) : 0, inwards.y < 0 ? double(s.h) : 0};
        s.washAlong(
            edge, edge + inwards,
            {{0, p.ground}, {0.08, faint(p.ground, 0.96)}, {0.45, faint(p.ground, 0.5)}, {1, faint(p.ground, 0)}});
    }
}

void icons::lock(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    const double w = std::min(s.w, s.h) * 0.62, x = (s.w - w) / 2, y = s.h * 0.44, high = w * 0.74;
    for (const auto& [colour, width] : {std::pair{darker(p.frame, 0.6), 0.2}, {lighter(p.frame, 0.2), 0.12}}) {
        // An arc is joined to the current point by a line, so leftovers of an earlier path have to
        // go. The arc from pi to 2 pi is the upper half, as y grows downwards. The dark pass is
        // wider by 0.08 w and leaves a rim of 0.04 w on both sides of the light one.
        cairo_new_path(c);
        cairo_arc(c, s.w / 2.0, y, w * 0.29, pi, 2 * pi);
        cairo_line_to(c, s.w / 2.0 + w * 0.29, y + w * 0.12);
        cairo_move_to(c, s.w / 2.0 - w * 0.29, y);
        cairo_line_to(c, s.w / 2.0 - w * 0.29, y + w * 0.12);
        s.stroke(colour, w * width);
    }
    // The body comes after the shackle, to hide its feet, which reach 0.12 w below the body's top
    // edge.
    s.box(x, y, w, high, w * 0.1);
    s.fillDown(lighter(p.frame, 0.45), darker(p.frame, 0.35));
    s.box(x, y, w, high, w * 0.1);
    s.stroke(darker(p.frame, 0.6), w * 0.04);
    s.circle(s.w / 2.0, y + high * 0.42, w * 0.1);
    s.fill(darker(p.frame, 0.75));
    s.box(s.w / 2.0 - w * 0.04, y + high * 0.42, w * 0.08, high * 0.34, w * 0.03);
    s.fill(darker(p.frame, 0.75));
}

// A place for a card that isn't open yet.
void icons::lockedCard(Sheet& s, const Painting& p) {
    boards::place(s, p);
    cairo_save(s.cr());
    // The lock measures the whole sheet and knows nothing of the shrinking. At 0.4 of the size, an
    // offset of 0.3 leaves 0.3 on the other side too, so it stays in the middle.
    cairo_translate(s.cr(), s.w * 0.3, s.h * 0.3);
    cairo_scale(s.cr(), 0.4, 0.4);
    lock(s, p);
    cairo_restore(s.cr());
    cardFrame(s, p.frame, std::max(6.0, s.w * 0.055), s.w * 0.035);
}

// A thing on a cushion of its colour. A person stands for a part of his soul.
void icons::item(Sheet& s, const Painting& p) {
    const double side = std::min(s.w, s.h), radius = side * 0.1;
    const Vec2 centre{s.w / 2.0, s.h / 2.0};
    s.box(0, 0, s.w, s.h, radius);
    s.fill(darker(p.ground, 0.6));
    s.box(side * 0.02, side * 0.02, s.w - side * 0.04, s.h - side * 0.04, radius * 0.85);
    s.glow(centre.x, centre.y * 0.8, side * 0.72, lighter(p.ground, 0.34), darker(p.ground, 0.42));
    s.box(side * 0.035, side * 0.035, s.w - side * 0.07, s.h - side * 0.07, radius * 0.75);
    s.stroke(faint(paleGold, 0.3), side * 0.018);
    // A figure that is no person ends here, as a thing or as the first character of its label.
    if (!figures::exists(p.figure))
        return thing(s, p, centre, side * 0.78, std::string(utf8::firstCharacters(p.label, 1)));
    cairo_save(s.cr());
    s.box(side * 0.03, side * 0.03, s.w - side * 0.06, s.h - side * 0.06, radius * 0.8);
    // Keeps the person within the cushion's rounded edge. The clip is lifted before the shard is
    // drawn over the lower right corner.
    cairo_clip(s.cr());
    figures::draw(p.figure, s, p.ground, {centre.x, s.h * 0.66}, side / 210, figures::personOf(p.label));
    cairo_restore(s.cr());
    things::draw("shard", s, p.frame, {s.w - side * 0.2, s.h - side * 0.2}, side * 0.0034);
}

// The gold ring is centred on 0.94 r and 0.12 r wide, so it ends at the disc's rim and begins at
// 0.88 r. A word gets a square of 1.2 r, whose corners lie 0.85 r from the middle and so stay
// inside the ring.
void icons::badge(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) / 2.0 - 1;
    s.circle(s.w / 2.0, s.h / 2.0, r);
    s.glow(s.w / 2.0, s.h * 0.35, r * 1.4, lighter(p.ground, 0.25), darker(p.ground, 0.3));
    s.circle(s.w / 2.0, s.h / 2.0, r - r * 0.06);
    s.strokeGold(r * 0.12);
    thing(s, p, {s.w / 2.0, s.h / 2.0}, r * (things::exists(p.figure) ? 1.36 : 1.2), p.label);
}

void icons::thingAlone(Sheet& s, const Painting& p) {
    thing(s, p, {s.w / 2.0, s.h / 2.0}, std::min(s.w, s.h) * 0.98, p.label);
}

void icons::die(Sheet& s, const Painting& p) { // its label is the number of its eyes
    const double side = std::min(s.w, s.h) * 0.86, left = (s.w - side) / 2, top = (s.h - side) / 2;
    // Only the first byte counts, and the result is held to 1 to 6 so that it can index `places`:
    // an empty label or "0" gives 1, "8" gives 6, "12" gives 1.
    const int eyes = std::clamp(p.label.empty() ? 1 : p.label[0] - '0', 1, 6);
    s.box(left, top + side * 0.06, side, side, side * 0.18);
    s.fill(darker(paper, 0.5));
    s.box(left, top, side, side, side * 0.18);
    s.fillDown(lighter(paper, 0.6), paper);
    // Rows of the three by three places, by the number.
    constexpr const char* places[] = {"000010000", "100000001", "100010001", "101000101", "101010101", "101101101"};
    for (int i = 0; i < 9; ++i) {
        // Column is i % 3 and row i / 3, a quarter of the side apart: place 5 is column 2, row 1,
        // at 0.75 and 0.5 of the side.
        if (places[eyes - 1][i] == '0') continue;
        s.circle(left + side * (0.25 + 0.25 * (i % 3)), top + side * (0.25 + 0.25 * (i / 3)),
                 side * (eyes == 1 ? 0.15 : 0.09));
        s.fill(eyes == 1 || eyes == 4 ? sealRed : lacquer);
    }
}

// What lies face down: a mandala of gold on lacquer.
void icons::cardBack(Sheet& s, const Painting& p) {
    const Vec2 centre{s.w / 2.0, s.h / 2.0};
    s.box(0, 0, s.w, s.h, s.w * 0.05);
    s.fillDown(darker(p.ground, 0.2), darker(p.ground, 0.55));
    s.circle(centre.x, centre.y, s.w * 0.62);
    s.glow(centre.x, centre.y, s.w * 0.62, faint(lighter(p.ground, 0.35), 0.9), faint(p.ground, 0));
    // Sixteen steps of pi / 8 make one full turn. Each circle saves and restores the transform,
    // because its angle is counted from the start and not from the last circle.
    for (int i = 0; i < 16; ++i) {
        cairo_save(s.cr());
        cairo_translate(s.cr(), centre.x, centre.y);
        cairo_rotate(s.cr(), i * pi / 8);
        s.circle(0, -s.w * 0.25, s.w * 0.1);
        s.stroke(faint(gold, 0.55), s.w * 0.006);
        cairo_restore(s.cr());
    }
    for (const double r : {0.2, 0.37}) {
        s.circle(centre.x, centre.y, s.w * r);
        s.strokeGold(s.w * 0.012);
    }
    cardFrame(s, p.frame, std::max(6.0, s.w * 0.05), s.w * 0.035);
    thing(s, p, centre, s.w * 0.28, p.label);
}

// A seal pressed on what is done: red, uneven, a little askew.
void icons::stamp(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    // The seal grows with the number of characters, not bytes, up to 0.9 of the sheet. On 300 by
    // 100 it is 66 high: two characters make it 165 wide, four would need 297 and get 270.
    const double high = s.h * 0.66, wide = std::min(s.w * 0.9, high * (0.5 + double(utf8::length(p.label))));
    cairo_save(c);
    // With the origin in the middle, the seal turns about its own centre, by about 8 degrees
    // anticlockwise.
    cairo_translate(c, s.w / 2.0, s.h / 2.0);
    cairo_rotate(c, -0.14);
    s.box(-wide / 2, -high / 2, wide, high, high * 0.14);
    s.fill(faint(paper, 0.72));
    for (const auto& [inset, width] : {std::pair{0.0, 0.07}, {0.11, 0.025}}) {
        s.box(-wide / 2 + inset * high, -high / 2 + inset * high, wide - 2 * inset * high, high * (1 - 2 * inset),
              high * 0.12);
        s.stroke(p.ground, high * width);
    }
    s.write(p.label, {-wide * 0.42, -high * 0.34, wide * 0.84, high * 0.68}, p.ground);
    cairo_restore(c);
}

// ---- signs --------------------------------------------------------------------------------------------------------

// A round sign with a ribbon below, on which a button's title stands.
void icons::medal(Sheet& s, const Painting& p) {
    // The disc's size comes from the height alone, so the sheet must be at least about 0.85 as
    // wide as it is high. At a height of 100 the disc ends at about 84 and the ribbon starts at
    // 72, so they overlap by 12. The ribbon is left bare.
    const double ribbon = s.h * 0.27, r = (s.h - ribbon * 0.55) / 2 - 1, x = s.w / 2.0, y = r + 1;
    s.circle(x, y, r);
    s.glow(x, y * 0.7, r * 1.4, lighter(p.ground, 0.25), darker(p.ground, 0.3));
    s.circle(x, y, r * 0.94);
    s.strokeGold(r * 0.12);
    thing(s, p, {x, y - r * 0.14}, r * 1.24, p.label);
    s.box(1, s.h - ribbon - 1, s.w - 2, ribbon, ribbon * 0.4);
    s.fillDown(lighter(lacquer, 0.1), lacquer);
    s.box(1, s.h - ribbon - 1, s.w - 2, ribbon, ribbon * 0.4);
    s.stroke(darkGold, 1.5);
}

// A medal that says what it is for.
void icons::tag(Sheet& s, const Painting& p) {
    medal(s, p);
    // Must stay the same share as in medal, or the words slip off the ribbon.
    const double ribbon = s.h * 0.27;
    s.write(p.label, {s.w * 0.06, s.h - ribbon, s.w * 0.88, ribbon * 0.9}, paleGold);
}

// The way to a place of its own: its land, its sign, its name.
void icons::entry(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    s.box(2, 3, s.w - 4, s.h - 4, s.h * 0.12);
    s.fill(faint(colors::black, 0.35));
    cairo_save(c);
    s.box(2, 1, s.w - 4, s.h - 5, s.h * 0.12);
    cairo_clip(c);
    cairo_rectangle(c, 0, 0, s.w, s.h);
    s.fillDown(lighter(p.ground, 0.25), darker(p.ground, 0.42));
    // One generator serves all three ridges, so their outlines differ, yet the same seed gives the
    // same land again. They go from the far, pale one to the near, dark one.
    std::mt19937 random(p.seed);
    for (const double depth : {0.0, 0.5, 1.0})
        vistas::ridge(s, s.h * (0.78 + 0.16 * depth), s.h * 0.5, faint(darker(p.ground, 0.3 + 0.35 * depth), 0.75),
                      random);
    const double x = s.h * 0.72;
    s.circle(x, s.h * 0.48, s.h * 0.62);
    s.glow(x, s.h * 0.48, s.h * 0.62, faint(paleGold, 0.6), faint(paleGold, 0));
    // The clip has to end before the gold edge is drawn: that stroke reaches 1.75 beyond its line
    // and would lose its outer part.
    cairo_restore(c);
    s.box(3, 2, s.w - 6, s.h - 7, s.h * 0.11);
    s.strokeGold(3.5);
    thing(s, p, {x, s.h * 0.48}, s.h * 0.8, "");
    // The sign ends at 1.12 s.h and the words start at 1.3 s.h. Their width is positive only on a
    // sheet wider than 1.6 times its height.
    s.write(p.label, {s.h * 1.3, s.h * 0.2, s.w - s.h * 1.6, s.h * 0.56}, paleGold, faint(lacquer, 0.85));
}
