/*
 * Turns a Painting into the pixels of one picture. paint makes a sheet of the wanted size, finds
 * the painter for the painting's kind among the emblems or in the table `kinds`, lets it draw and
 * hands back the pixels. Painters share one signature and measure mostly in shares of the sheet's
 * width and height, so a picture can be made in many sizes; colours, label and figure come from
 * the painting. Those here that need chance seed their generator from the painting, so the same
 * one gives the same picture again. Ask isPaintingKind before paint, which throws for a kind that
 * neither source knows.
 */
#include "engine/art/paint.h"

#include "engine/art/Sheet.h"
#include "engine/art/boards.h"
#include "engine/art/comic.h"
#include "engine/art/company.h"
#include "engine/art/emblems.h"
#include "engine/art/figures.h"
#include "engine/art/fortune.h"
#include "engine/art/giants.h"
#include "engine/art/grounds.h"
#include "engine/art/horseman.h"
#include "engine/art/mapMarks.h"
#include "engine/art/portraits.h"
#include "engine/art/shouts.h"
#include "engine/art/things.h"
#include "engine/art/vistas.h"
#include "engine/base/utf8.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <random>

namespace {

using Paint = void (*)(Sheet&, const Painting&);

// ---- cards and icons ----------------------------------------------------------------------------------------------

// Enamel between two edges of metal, with a stud in each corner.
void cardFrame(Sheet& s, Color colour, double width, double radius) {
    cairo_t* const c = s.cr();
    // Two boxes in one path: under the even-odd rule set below, only the band between them is
    // filled. The inner corner gets rounder by less than the band is wide and never falls under 1:
    // with a radius of 3.5 and `to` at 6 it would be -1.3, and becomes 1.
    const auto ring = [&](double from, double to) {
        s.box(from, from, s.w - 2 * from, s.h - 2 * from, radius);
        s.box(to, to, s.w - 2 * to, s.h - 2 * to, std::max(radius - to * 0.8, 1.0));
    };
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_EVEN_ODD);
    // Four bands, each narrower than the last, so that a rim of the earlier one stays visible on
    // both sides: dark edge, bright metal, dark groove, enamel.
    ring(0, width);
    s.fill(darker(colour, 0.72));
    ring(width * 0.09, width * 0.91);
    s.fillDown(lighter(colour, 0.62), mixed(colour, darkGold, 0.5));
    ring(width * 0.22, width * 0.78);
    s.fill(darker(colour, 0.5));
    ring(width * 0.28, width * 0.72);
    s.fillDown(lighter(colour, 0.12), darker(colour, 0.34));
    // Set back by hand, as nothing here saves the state; later fills on this sheet would otherwise
    // leave holes where boxes overlap.
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_WINDING);
    // A stud is a dark diamond under a smaller light one. Its centre lies 0.62 of the width from
    // both edges, and the dark one reaches just as far, so its tips touch the edge of the sheet.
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

// The band is 5.5% of the sheet's width but at least 6, which counts below a width of about 109.
// The face within stays unpainted.
void frame(Sheet& s, const Painting& p) { cardFrame(s, p.frame, std::max(6.0, s.w * 0.055), s.w * 0.035); }

// Light along a card's frame, and none over its face: a card of 250 by 350 on a sheet of 390.
void edge(Sheet& s, const Painting& p) {
    // One unit of a sheet 390 wide; the measures below are in it.
    const double u = s.w / 390.0;
    // Fourteen faint strokes on the same line, from 44 wide down to 5. They lie over one another,
    // so the light is strongest on the line itself and fades to both sides; the narrow ones are
    // also the lighter.
    for (double width = 44; width > 2; width -= 3) {
        s.box(s.w / 2.0 - 121 * u, s.h / 2.0 - 171 * u, 242 * u, 342 * u, 12 * u);
        s.stroke(faint(lighter(p.ground, 0.4 - width / 110), 0.07), width * u);
    }
}

// Darkness that leaves the middle free: laid over a picture, it takes its hard edges.
void vignette(Sheet& s, const Painting& p) {
    const double deep = std::min(s.w, s.h) * 0.34;
    // Each pair is the way a shade runs, starting from the side it points away from. On a sheet of
    // 400 by 300 it is 102 deep, and the one with a negative x runs from 400 to 298. Beyond its
    // end a gradient keeps its last stop, here clear, so the middle is left alone, while corners
    // are darkened by two sides.
    for (const auto& [x, y] :
         {std::pair{deep, 0.0}, {0.0, deep}, {-deep, 0.0}, {0.0, -deep}}) { // from each side inwards
        const double fromX = x < 0 ? s.w : 0, fromY = y < 0 ? s.h : 0;
        cairo_pattern_t* shade = cairo_pattern_create_linear(fromX, fromY, fromX + x, fromY + y);
        for (const auto& [at, alpha] : {std::pair{0.0, 1.0}, {0.08, 0.96}, {0.45, 0.5}, {1.0, 0.0}})
            cairo_pattern_add_color_stop_rgba(shade, at, p.ground.r / 255.0, p.ground.g / 255.0, p.ground.b / 255.0,
                                              alpha);
        cairo_set_source(s.cr(), shade);
        cairo_paint(s.cr());
        cairo_pattern_destroy(shade);
    }
}

void lock(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    // On a sheet of 100 by 100 the body is 62 wide, starts at 19 from the left and 44 from the
    // top, and is some 46 high.
    const double w = std::min(s.w, s.h) * 0.62, x = (s.w - w) / 2, y = s.h * 0.44, high = w * 0.74;
    // The shackle is stroked twice, dark and wide, then light and narrower, which leaves a dark
    // edge. Its legs end 0.12 of the width inside the body, which is painted afterwards and hides
    // their ends.
    for (const auto& [colour, width] : {std::pair{darker(p.frame, 0.6), 0.2}, {lighter(p.frame, 0.2), 0.12}}) {
        // An arc is joined by a line to any point left in the path, so the path has to start
        // empty.
        cairo_new_path(c);
        cairo_arc(c, s.w / 2.0, y, w * 0.29, pi, 2 * pi);
        cairo_line_to(c, s.w / 2.0 + w * 0.29, y + w * 0.12);
        cairo_move_to(c, s.w / 2.0 - w * 0.29, y);
        cairo_line_to(c, s.w / 2.0 - w * 0.29, y + w * 0.12);
        s.stroke(colour, w * width);
    }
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
void lockedCard(Sheet& s, const Painting& p) {
    boards::place(s, p);
    cairo_save(s.cr());
    // The lock still measures by the whole sheet, but at 0.4 of its size; 0.3 before it and 0.3
    // after it put it in the middle.
    cairo_translate(s.cr(), s.w * 0.3, s.h * 0.3);
    cairo_scale(s.cr(), 0.4, 0.4);
    lock(s, p);
    cairo_restore(s.cr());
    cardFrame(s, p.frame, std::max(6.0, s.w * 0.055), s.w * 0.035);
}

// Shows a thing, or says its word where nobody has drawn it.
void thing(Sheet& s, const Painting& p, Vec2 centre, double side, const std::string& word) {
    // The scale counts in hundreds: a side of 78 gives 0.78. A figure that things doesn't know
    // falls back to the word, in a square of the same side.
    if (things::exists(p.figure)) return things::draw(p.figure, s, p.frame, centre, side / 100);
    s.write(word, {centre.x - side / 2, centre.y - side / 2, side, side}, paper, faint(lacquer, 0.7));
}

// A thing on a cushion of its colour. A person stands for a part of his soul.
void item(Sheet& s, const Painting& p) {
    const double side = std::min(s.w, s.h), radius = side * 0.1;
    const Vec2 centre{s.w / 2.0, s.h / 2.0};
    s.box(0, 0, s.w, s.h, radius);
    s.fill(darker(p.ground, 0.6));
    s.box(side * 0.02, side * 0.02, s.w - side * 0.04, s.h - side * 0.04, radius * 0.85);
    s.glow(centre.x, centre.y * 0.8, side * 0.72, lighter(p.ground, 0.34), darker(p.ground, 0.42));
    s.box(side * 0.035, side * 0.035, s.w - side * 0.07, s.h - side * 0.07, radius * 0.75);
    s.stroke(faint(paleGold, 0.3), side * 0.018);
    // What isn't a figure is shown as a thing, or else by the first character of its label.
    if (!figures::exists(p.figure))
        return thing(s, p, centre, side * 0.78, std::string(utf8::firstCharacters(p.label, 1)));
    cairo_save(s.cr());
    // At this scale the shoulders are wider than the cushion, some 250 units against 210, so they
    // are cut off at its edge. The clip is lifted before the shard goes into the lower right
    // corner.
    s.box(side * 0.03, side * 0.03, s.w - side * 0.06, s.h - side * 0.06, radius * 0.8);
    cairo_clip(s.cr());
    figures::draw(p.figure, s, p.ground, {centre.x, s.h * 0.66}, side / 210, figures::personOf(p.label));
    cairo_restore(s.cr());
    things::draw("shard", s, p.frame, {s.w - side * 0.2, s.h - side * 0.2}, side * 0.0034);
}

void badge(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) / 2.0 - 1;
    s.circle(s.w / 2.0, s.h / 2.0, r);
    s.glow(s.w / 2.0, s.h * 0.35, r * 1.4, lighter(p.ground, 0.25), darker(p.ground, 0.3));
    s.circle(s.w / 2.0, s.h / 2.0, r - r * 0.06);
    s.strokeGold(r * 0.12);
    // A drawn thing may be somewhat larger than a word, whose square has corners nearer to the
    // rim.
    thing(s, p, {s.w / 2.0, s.h / 2.0}, r * (things::exists(p.figure) ? 1.36 : 1.2), p.label);
}

void thingAlone(Sheet& s, const Painting& p) {
    thing(s, p, {s.w / 2.0, s.h / 2.0}, std::min(s.w, s.h) * 0.98, p.label);
}

void die(Sheet& s, const Painting& p) { // its label is the number of its eyes
    const double side = std::min(s.w, s.h) * 0.86, left = (s.w - side) / 2, top = (s.h - side) / 2;
    // Only the first character counts: "4" gives four eyes, none gives one, and whatever lies
    // outside 1 to 6 is brought to the nearer end.
    const int eyes = std::clamp(p.label.empty() ? 1 : p.label[0] - '0', 1, 6);
    // A darker box a little lower shows beneath the face as the thickness of the die.
    s.box(left, top + side * 0.06, side, side, side * 0.18);
    s.fill(darker(paper, 0.5));
    s.box(left, top, side, side, side * 0.18);
    s.fillDown(lighter(paper, 0.6), paper);
    // Rows of the three by three places, by the number.
    constexpr const char* places[] = {"000010000", "100000001", "100010001", "101000101", "101010101", "101101101"};
    // Place i is in column i % 3 and row i / 3, at a quarter, half or three quarters of the side.
    // For two, "100000001" marks places 0 and 8, the upper left and the lower right. A single eye
    // is larger, and one and four are red.
    for (int i = 0; i < 9; ++i) {
        if (places[eyes - 1][i] == '0') continue;
        s.circle(left + side * (0.25 + 0.25 * (i % 3)), top + side * (0.25 + 0.25 * (i / 3)),
                 side * (eyes == 1 ? 0.15 : 0.09));
        s.fill(eyes == 1 || eyes == 4 ? sealRed : lacquer);
    }
}

// What lies face down: a mandala of gold on lacquer.
void cardBack(Sheet& s, const Painting& p) {
    const Vec2 centre{s.w / 2.0, s.h / 2.0};
    s.box(0, 0, s.w, s.h, s.w * 0.05);
    s.fillDown(darker(p.ground, 0.2), darker(p.ground, 0.55));
    s.circle(centre.x, centre.y, s.w * 0.62);
    s.glow(centre.x, centre.y, s.w * 0.62, faint(lighter(p.ground, 0.35), 0.9), faint(p.ground, 0));
    // Sixteen circles around the middle, a sixteenth of a turn apart. Each has its centre 0.25 of
    // the width out and a radius of 0.1, so neighbours overlap and the wreath lies from 0.15 to
    // 0.35, within the larger gold ring at 0.37.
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
void stamp(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    // The seal grows with its text, by one height for each character and half a one for the
    // margins, up to 0.9 of the sheet. Two characters on 300 by 100 give a height of 66 and a
    // width of 165.
    const double high = s.h * 0.66, wide = std::min(s.w * 0.9, high * (0.5 + double(utf8::length(p.label))));
    cairo_save(c);
    // The origin goes to the middle first, so that the seal turns about its own centre; box and
    // text are then placed around zero.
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
void medal(Sheet& s, const Painting& p) {
    // The disc reaches behind the ribbon: at a height of 100 the ribbon starts at 72 and the disc
    // ends at about 84. The ribbon must therefore be painted last, and the thing sits a little
    // above the centre to stay clear of it.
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
void tag(Sheet& s, const Painting& p) {
    medal(s, p);
    // The same share as in medal, whose ribbon this text has to meet; change both together.
    const double ribbon = s.h * 0.27;
    s.write(p.label, {s.w * 0.06, s.h - ribbon, s.w * 0.88, ribbon * 0.9}, paleGold);
}

// The way to a place of its own: its land, its sign, its name.
void entry(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    s.box(2, 3, s.w - 4, s.h - 4, s.h * 0.12);
    s.fill(faint(colors::black, 0.35));
    cairo_save(c);
    // Keeps land and glow within the rounded corners. It is lifted again before the gold edge,
    // which would lose its outer part.
    s.box(2, 1, s.w - 4, s.h - 5, s.h * 0.12);
    cairo_clip(c);
    cairo_rectangle(c, 0, 0, s.w, s.h);
    s.fillDown(lighter(p.ground, 0.25), darker(p.ground, 0.42));
    // One generator serves the three ridges in turn, so each gets an outline of its own. They go
    // from far to near, lower and darker each time, and the nearer cover the farther.
    std::mt19937 random(p.seed);
    for (const double depth : {0.0, 0.5, 1.0})
        vistas::ridge(s, s.h * (0.78 + 0.16 * depth), s.h * 0.5, faint(darker(p.ground, 0.3 + 0.35 * depth), 0.75),
                      random);
    const double x = s.h * 0.72;
    s.circle(x, s.h * 0.48, s.h * 0.62);
    s.glow(x, s.h * 0.48, s.h * 0.62, faint(paleGold, 0.6), faint(paleGold, 0));
    cairo_restore(c);
    s.box(3, 2, s.w - 6, s.h - 7, s.h * 0.11);
    s.strokeGold(3.5);
    thing(s, p, {x, s.h * 0.48}, s.h * 0.8, "");
    // The name begins to the right of the sign, so the sheet has to be wider than 1.6 times its
    // height. On 400 by 100 the sign takes 32 to 112 and the name 130 to 370.
    s.write(p.label, {s.h * 1.3, s.h * 0.2, s.w - s.h * 1.6, s.h * 0.56}, paleGold, faint(lacquer, 0.85));
}

void ripples(Sheet& s, const Painting& p) { // a river between green hills, its waves as on old prints
    std::mt19937 random(p.seed);
    cairo_t* const c = s.cr();
    const double shore = s.h * 0.2, r = s.h * 0.075;
    cairo_rectangle(c, 0, 0, s.w, s.h);
    s.fillDown(Color::hex(0xF4E6C0), lighter(p.ground, 0.3));
    for (int i = 0; i < 3; ++i)
        vistas::ridge(s, shore * (0.8 + 0.14 * i), shore * 0.7,
                      mixed(Color::hex(0x9CC0A0), Color::hex(0x2F6A4E), 0.15 + 0.35 * i), random);
    // Rows of discs half a radius apart, from the back to the front: each row covers the lower
    // part of the one before and leaves it as scales. Odd rows are shifted by a radius to sit in
    // the gaps. At a height of 400 the radius is 30, and 24 rows carry the water past the lower
    // edge.
    for (int row = 0; shore + row * r * 0.5 < s.h + r; ++row)
        for (double x = row % 2 * r - r; x < s.w + r; x += 2 * r)
            for (const double part : {1.0, 0.9, 0.62, 0.52, 0.26}) {
                // The discs shrink inwards, and water laid on foam leaves only a thin ring of it.
                // Comparing for equality works because the same literals are in the list.
                const bool isFoam = part == 1.0 || part == 0.62;
                s.circle(x, shore + r + row * r * 0.5, r * part);
                const Color deep = mixed(lighter(p.ground, 0.12), darker(p.ground, 0.5), row * r * 0.5 / s.h);
                s.fill(isFoam ? mixed(deep, colors::white, 0.4) : deep);
            }
}

// A great beast in its lair. Its label is its number.
void idol(Sheet& s, const Painting& p) {
    // The lair takes its colours from a changed copy: a darker ground, with the beast's colour as
    // its frame. The parts of the beast are still painted from p.
    Painting lair = p;
    lair.ground = darker(p.ground, 0.6);
    lair.frame = p.ground;
    vistas::lair(s, lair);
    // Paints a part on a sheet of its own and lays it down with its centre at the given shares of
    // this one. The piece has two pixels to a unit, so half the scale gives the right size and
    // (-width, -height) in pixels is half of it: an arm of 110 by 290 has 220 by 580. Mirroring is
    // a negative scale across.
    const auto part = [&](Paint paint, double width, double height, double x, double y, double scale,
                          bool mirrored = false) {
        Sheet piece(int(width), int(height), 2);
        paint(piece, p);
        cairo_save(s.cr());
        cairo_translate(s.cr(), s.w * x, s.h * y);
        cairo_scale(s.cr(), (mirrored ? -scale : scale) / 2, scale / 2);
        cairo_translate(s.cr(), -width, -height);
        cairo_surface_flush(cairo_get_target(piece.cr()));
        cairo_set_source_surface(s.cr(), cairo_get_target(piece.cr()), 0, 0);
        cairo_paint(s.cr());
        cairo_restore(s.cr());
    };
    const double scale = s.w / 470.0;
    // Arms first, then the torso over their shoulders and the head over the torso. At a sheet
    // width of 470 the parts have their own size.
    part(giants::arm, 110, 290, 0.2, 0.68, scale, true);
    part(giants::arm, 110, 290, 0.8, 0.68, scale);
    part(giants::torso, 360, 400, 0.5, 0.68, scale);
    part(giants::head, 260, 250, 0.5, 0.36, scale);
}

// ---- writing and marks --------------------------------------------------------------------------------------------

void word(Sheet& s, const Painting& p) {
    s.write(p.label, {2, 2, s.w - 4.0, s.h - 4.0}, p.ink, faint(p.frame, 0.95), s.h > s.w);
}

void logo(Sheet& s, const Painting& p) {
    s.write(p.label, {s.w * 0.03, s.h * 0.06, s.w * 0.94, s.h * 0.88}, paleGold, faint(lacquer, 0.95));
    // The seal's side is 0.26 of the height, and it keeps a tenth of that from the lower right
    // corner.
    const double seal = s.h * 0.26;
    s.box(s.w - seal * 1.1, s.h - seal * 1.1, seal, seal, seal * 0.12);
    s.fill(sealRed);
    s.write("印", {s.w - seal * 1.1, s.h - seal * 1.1, seal, seal}, paper);
}

// An ink ring that a brush has drawn in one go.
void ring(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) * 0.4;
    // Sixty short arcs, each fuller and wider than the last, from a thin pale start to a heavy
    // end. A step is about 0.097 radians and an arc 0.12, so they overlap without gaps. The angle
    // stops short of a full turn, and the ring stays open.
    for (int i = 0; i < 60; ++i) {
        const double share = i / 60.0, angle = share * 1.85 * pi;
        cairo_arc(s.cr(), s.w / 2.0, s.h / 2.0, r, angle, angle + 0.12);
        s.stroke(faint(p.ground, 0.15 + 0.85 * share), r * (0.06 + 0.2 * share));
    }
}

// The eight trigrams between two circles: it turns under whatever is forged, made or raised.
void wheel(Sheet& s, const Painting& p) {
    constexpr int trigrams = 8, lines = 3, ticks = 64;
    // One bit for each line of a sign, set where the line is broken; the lowest bit is the
    // outermost line. 0b001 breaks only that one.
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
    // These circles are placed by the sheet's own middle, so they come before the origin is moved
    // there; `line` counts from the moved origin, in shares of the radius.
    for (const auto& [share, width] : {std::pair{0.97, 0.025}, {0.9, 0.01}, {0.56, 0.01}, {0.51, 0.02}})
        circle(share, width);
    cairo_save(c);
    cairo_translate(c, s.w / 2.0, s.h / 2.0);
    // The turn after each tick adds up to a full circle, so the signs below start upright again.
    for (int i = 0; i < ticks; ++i, cairo_rotate(c, 2 * pi / ticks)) line(0, -0.96, 0, -0.91, 0.012);
    for (int i = 0; i < trigrams; ++i, cairo_rotate(c, 2 * pi / trigrams))
        for (int row = 0; row < lines; ++row) {
            const double y = -0.83 + 0.09 * row;
            // Each line is drawn as two halves. With no gap they meet in the middle and look
            // whole.
            const double gap = broken[i] >> row & 1 ? 0.03 : 0;
            line(-0.16, y, -gap, y, 0.045);
            line(gap, y, 0.16, y, 0.045);
        }
    cairo_restore(c);
}

void glow(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) / 2.0;
    s.circle(s.w / 2.0, s.h / 2.0, r);
    // The rim is the ground's own colour without any opacity, so the light keeps its hue while it
    // fades.
    s.glow(s.w / 2.0, s.h / 2.0, r, faint(lighter(p.ground, 0.7), 1), faint(p.ground, 0));
}

void streak(Sheet& s, const Painting& p) { // points up
    cairo_move_to(s.cr(), s.w / 2.0, 0);
    cairo_curve_to(s.cr(), s.w, s.h * 0.3, s.w * 0.62, s.h * 0.7, s.w / 2.0, s.h);
    cairo_curve_to(s.cr(), s.w * 0.38, s.h * 0.7, 0, s.h * 0.3, s.w / 2.0, 0);
    s.fillDown(faint(lighter(p.ground, 0.8), 1), faint(p.ground, 0));
}

void ray(Sheet& s, const Painting& p) { // one of them, from below
    cairo_move_to(s.cr(), s.w * 0.47, s.h);
    cairo_line_to(s.cr(), 0, 0);
    cairo_line_to(s.cr(), s.w, 0);
    cairo_line_to(s.cr(), s.w * 0.53, s.h);
    cairo_close_path(s.cr());
    // The light is centred on the foot and gone at a distance of one height, so the far corners at
    // the top are already clear.
    s.glow(s.w / 2.0, s.h, s.h, faint(p.ground, 0.75), faint(p.ground, 0));
}

void rays(Sheet& s, const Painting& p) { // around the middle
    constexpr int count = 12;
    cairo_t* const c = s.cr();
    const double r = std::min(s.w, s.h) / 2.0;
    for (int i = 0; i < count; ++i) {
        // A ray takes 0.44 of its twelfth of the circle, about 13 degrees, and leaves about 17
        // dark. All twelve go into one path and are filled together, with one light from the
        // middle.
        const double from = (i - 0.22) * 2 * pi / count, to = (i + 0.22) * 2 * pi / count;
        cairo_move_to(c, s.w / 2.0, s.h / 2.0);
        cairo_line_to(c, s.w / 2.0 + r * std::cos(from), s.h / 2.0 + r * std::sin(from));
        cairo_line_to(c, s.w / 2.0 + r * std::cos(to), s.h / 2.0 + r * std::sin(to));
        cairo_close_path(c);
    }
    s.glow(s.w / 2.0, s.h / 2.0, r, faint(p.ground, 0.7), faint(p.ground, 0));
}

void star(Sheet& s, const Painting& p) {
    const double r = std::min(s.w, s.h) * 0.48;
    // Ten corners 36 degrees apart, by turns at the full radius and at 0.42 of it, starting
    // straight up. The first line has no point to come from, and cairo takes it as a move.
    for (int i = 0; i < 10; ++i) {
        const double angle = -pi / 2 + i * pi / 5, reach = i % 2 ? r * 0.42 : r;
        cairo_line_to(s.cr(), s.w / 2.0 + reach * std::cos(angle), s.h / 2.0 + reach * std::sin(angle));
    }
    cairo_close_path(s.cr());
    // Filling uses up the path, so a copy is kept for the outline. The copy is ours to free.
    cairo_path_t* outline = cairo_copy_path(s.cr());
    s.fillDown(lighter(p.ground, 0.5), darker(p.ground, 0.1));
    cairo_append_path(s.cr(), outline);
    s.stroke(darker(p.ground, 0.6), r * 0.08);
    cairo_path_destroy(outline);
}

void arrow(Sheet& s, const Painting& p) { // points right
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

void cross(Sheet& s, const Painting& p) { // closes a dialog
    // The badge is drawn without its label, so that no word stands beneath the cross.
    Painting empty = p;
    empty.label.clear();
    badge(s, empty);
    for (const double sign : {-1.0, 1.0}) {
        // The sign swaps the ends: -1 goes from the lower left to the upper right, 1 from the
        // upper left to the lower right.
        cairo_move_to(s.cr(), s.w * 0.34, s.h * (0.5 - 0.16 * sign));
        cairo_line_to(s.cr(), s.w * 0.66, s.h * (0.5 + 0.16 * sign));
        cairo_set_line_cap(s.cr(), CAIRO_LINE_CAP_ROUND);
        s.stroke(paleGold, s.w * 0.08);
    }
}

void check(Sheet& s, const Painting& p) {
    boards::inlay(s, p);
    // The label only serves as a switch: with none the box stays empty, with any text it gets its
    // tick, and the text itself isn't written.
    if (p.label.empty()) return;
    cairo_move_to(s.cr(), s.w * 0.22, s.h * 0.52);
    cairo_line_to(s.cr(), s.w * 0.43, s.h * 0.74);
    cairo_line_to(s.cr(), s.w * 0.8, s.h * 0.24);
    cairo_set_line_cap(s.cr(), CAIRO_LINE_CAP_ROUND);
    s.stroke(sealRed, s.w * 0.12);
}

void hand(Sheet& s, const Painting& p) { // its finger points to the upper left
    cairo_t* const c = s.cr();
    cairo_save(c);
    cairo_translate(c, s.w * 0.04, s.h * 0.04);
    // The hand is drawn upright from its fingertip and turned about a point near the upper left
    // corner, so the tip stays there, where the pointing happens.
    cairo_rotate(c, -pi / 4);
    const double u = std::min(s.w, s.h) / 10.0;
    const auto shape = [&](double grow) { // finger and fist, pointing up
        s.box(-u * 0.95 - grow, -grow, u * 1.9 + 2 * grow, u * 6 + 2 * grow, u * 0.95 + grow);
        s.box(-u * 1.3 - grow, u * 4.2 - grow, u * 5.4 + 2 * grow, u * 5 + 2 * grow, u * 1.6 + grow);
    };
    cairo_translate(c, 0, u * 0.4);
    // Finger and fist overlap and fill as one shape. First they are drawn larger by 0.35 of a unit
    // in dark ink, then at their own size in paper, which leaves an outline without a line between
    // the two.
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

void outline(Sheet& s, const Painting& p) {
    // The inset of 3 is half the wide stroke, which thus just reaches the edge of the sheet. These
    // widths are fixed and don't grow with the picture.
    s.box(3, 3, s.w - 6, s.h - 6, s.w * 0.16);
    s.stroke(faint(p.ground, 0.45), 6);
    s.box(3, 3, s.w - 6, s.h - 6, s.w * 0.16);
    s.stroke(lighter(p.ground, 0.4), 2.5);
}

void petal(Sheet& s, const Painting& p) { // of a peach blossom
    cairo_move_to(s.cr(), s.w * 0.5, s.h * 0.95);
    cairo_curve_to(s.cr(), s.w * 0.05, s.h * 0.7, s.w * 0.05, s.h * 0.1, s.w * 0.42, s.h * 0.08);
    // Two short lines down to the middle and up again make the notch at the tip.
    cairo_line_to(s.cr(), s.w * 0.5, s.h * 0.2);
    cairo_line_to(s.cr(), s.w * 0.58, s.h * 0.08);
    cairo_curve_to(s.cr(), s.w * 0.95, s.h * 0.1, s.w * 0.95, s.h * 0.7, s.w * 0.5, s.h * 0.95);
    s.fillDown(lighter(p.ground, 0.55), darker(p.ground, 0.1));
}

void plain(Sheet& s, const Painting& p) {
    cairo_rectangle(s.cr(), 0, 0, s.w, s.h);
    s.fill(p.ground);
}

// ---- what blows are made of; all but the clouds are light ----------------------------------------------------------

void slash(Sheet& s, const Painting& p) { // a stroke of the blade, thin at both ends
    cairo_move_to(s.cr(), 0, s.h * 0.62);
    cairo_curve_to(s.cr(), s.w * 0.3, s.h * 0.3, s.w * 0.7, s.h * 0.3, s.w, s.h * 0.62);
    // The way back bends a little less than the way out and ends at the same points. On a height
    // of 100 the stroke is thus 6 thick in the middle and nothing at its ends.
    cairo_curve_to(s.cr(), s.w * 0.66, s.h * 0.38, s.w * 0.34, s.h * 0.38, 0, s.h * 0.62);
    s.glow(s.w * 0.5, s.h * 0.38, s.w * 0.52, faint(lighter(p.ground, 0.7), 1), faint(p.ground, 0.35));
}

void shard(Sheet& s, const Painting& p) {
    cairo_move_to(s.cr(), s.w * 0.5, 0);
    cairo_line_to(s.cr(), s.w * 0.68, s.h * 0.6);
    cairo_line_to(s.cr(), s.w * 0.5, s.h);
    cairo_line_to(s.cr(), s.w * 0.32, s.h * 0.6);
    cairo_close_path(s.cr());
    s.fillDown(lighter(p.ground, 0.4), faint(p.ground, 0.4));
}

void flame(Sheet& s, const Painting& p) {
    // Three flames one in another, the inner ones narrower, lighter and denser. Their tips start
    // at 0, 0.38 and 0.7 of the height, while their feet stay together.
    for (const auto& [width, shade, alpha] : {std::tuple{1.0, 0.0, 0.75}, {0.62, 0.45, 0.9}, {0.3, 0.85, 1.0}}) {
        const double x = s.w / 2.0, w = s.w * 0.5 * width, top = s.h * (1 - width);
        cairo_move_to(s.cr(), x + w * 0.2, top);
        cairo_curve_to(s.cr(), x + w * 0.1, s.h * 0.45, x + w, s.h * 0.55, x + w * 0.7, s.h * 0.85);
        cairo_curve_to(s.cr(), x + w * 0.4, s.h, x - w * 0.4, s.h, x - w * 0.75, s.h * 0.82);
        cairo_curve_to(s.cr(), x - w, s.h * 0.5, x - w * 0.2, s.h * 0.5, x + w * 0.2, top);
        s.fill(faint(lighter(p.ground, shade), alpha));
    }
}

void bolt(Sheet& s, const Painting& p) {
    std::mt19937 random(p.seed);
    for (const auto& [width, shade, alpha] : {std::tuple{0.1, 0.0, 0.45}, {0.045, 0.6, 0.9}, {0.018, 1.0, 1.0}}) {
        // Seeded anew for each pass, so the wide glow, the middle and the bright core follow the
        // same zigzag; otherwise there would be three different bolts.
        random.seed(p.seed + 7);
        cairo_move_to(s.cr(), s.w * 0.5, 0);
        for (int i = 1; i < 7; ++i)
            cairo_line_to(s.cr(), s.w * (0.36 + 0.28 * double(random() % 100) / 100), s.h * i / 7.0);
        cairo_line_to(s.cr(), s.w * 0.5, s.h);
        s.stroke(faint(lighter(p.ground, shade), alpha), s.w * width);
    }
}

void cloud(Sheet& s, const Painting& p) {
    std::mt19937 random(p.seed);
    for (int i = 0; i < 7; ++i) {
        // Seven soft discs in a ring, overlapping. A centre is 0.2 of the width from the middle
        // and a radius stays under 0.28, so on a square sheet no puff is cut off at the edge.
        const double angle = i * 2 * pi / 7, r = s.w * (0.2 + 0.08 * double(random() % 100) / 100);
        const double x = s.w * (0.5 + 0.2 * std::cos(angle)), y = s.h * (0.5 + 0.2 * std::sin(angle));
        s.circle(x, y, r);
        s.glow(x, y, r, faint(p.ground, 0.6), faint(p.ground, 0));
    }
}

void glyph(Sheet& s, const Painting& p) { // a character over the blow
    s.circle(s.w / 2.0, s.h / 2.0, s.w / 2.0);
    // A dark haze behind the light character keeps it readable over bright blows.
    s.glow(s.w / 2.0, s.h / 2.0, s.w / 2.0, faint(darker(p.ground, 0.75), 0.7), faint(darker(p.ground, 0.75), 0));
    s.write(p.label, {s.w * 0.12, s.h * 0.12, s.w * 0.76, s.h * 0.76}, lighter(p.ground, 0.8), darker(p.ground, 0.6));
}

// Kind to painter, for both paint and isPaintingKind. A kind needn't bear its function's name:
// "back" is cardBack, "giant" is giants::head. A kind that emblems also knows is painted there,
// and its entry here isn't used.
const std::map<std::string, Paint> kinds{
    {"scene", vistas::mountains},
    {"company", company},
    {"portrait", portraits::portrait},
    {"likeness", portraits::likeness},
    {"risen", portraits::risen},
    {"head", portraits::head},
    {"frame", frame},
    {"item", item},
    {"badge", badge},
    {"button", boards::button},
    {"plate", boards::plate},
    {"ribbon", boards::ribbon},
    {"place", boards::place},
    {"slip", boards::slip},
    {"glass", boards::glass},
    {"drape", boards::drape},
    {"header", boards::header},
    {"panel", boards::panel},
    {"page", boards::page},
    {"inlay", boards::inlay},
    {"banner", boards::banner},
    {"bar", boards::bar},
    {"word", word},
    {"logo", logo},
    {"ring", ring},
    {"wheel", wheel},
    {"glow", glow},
    {"streak", streak},
    {"star", star},
    {"arrow", arrow},
    {"cross", cross},
    {"check", check},
    {"ray", ray},
    {"petal", petal},
    {"plain", plain},
    {"medal", medal},
    {"hand", hand},
    {"outline", outline},
    {"rays", rays},
    {"slash", slash},
    {"shard", shard},
    {"flame", flame},
    {"bolt", bolt},
    {"cloud", cloud},
    {"cloudlet", mapMarks::cloudlet},
    {"mirror", mapMarks::mirror},
    {"dart", mapMarks::dart},
    {"comic", comic::page},
    {"horseman", paintHorseman},
    {"glyph", glyph},
    {"earth", grounds::earth},
    {"wasteland", grounds::wasteland},
    {"meadow", grounds::meadow},
    {"flagstones", grounds::flagstones},
    {"planks", grounds::planks},
    {"palace", grounds::palace},
    {"lava", grounds::lava},
    {"altar", grounds::altar},
    {"digit", shouts::digit},
    {"shout", shouts::shout},
    {"torso", giants::torso},
    {"arm", giants::arm},
    {"giant", giants::head},
    {"thing", thingAlone},
    {"back", cardBack},
    {"cutout", portraits::cutout},
    {"die", die},
    {"stamp", stamp},
    {"entry", entry},
    {"tag", tag},
    {"title", boards::title},
    {"ripples", ripples},
    {"idol", idol},
    {"garden", vistas::garden},
    {"pagoda", vistas::pagoda},
    {"storey", vistas::storey},
    {"court", vistas::court},
    {"treasury", vistas::treasury},
    {"feast", vistas::feast},
    {"lair", vistas::lair},
    {"chart", vistas::chart},
    {"range", vistas::range},
    {"clouds", vistas::clouds},
    {"edge", edge},
    {"vignette", vignette},
    {"lock", lock},
    {"lockedCard", lockedCard},
    {"mist", grounds::mist},
    {"water", grounds::water},
    {"shade", grounds::shade},
    {"giantPortrait", giants::portrait},
    {"fortune", fortune::wheel},
    {"lamps", fortune::lights},
    {"needle", fortune::needle},
};

} // namespace

std::string paint(const Painting& painting, int density) {
    // A size of zero or less becomes 1, so there is always a sheet to draw on. Emblems are asked
    // first; for other kinds `at` throws std::out_of_range if the table has no entry.
    Sheet sheet(std::max(painting.width, 1), std::max(painting.height, 1), density);
    (emblems::exists(painting.kind) ? emblems::paint : kinds.at(painting.kind))(sheet, painting);
    return sheet.pixels();
}

bool isPaintingKind(const std::string& kind) { return kinds.contains(kind) || emblems::exists(kind); }
