/*
 * Composes the pictures of people in layers: a background, an optional halo, the figure, shading,
 * and the name last so that it stays readable. somebody() does this for likeness, portrait and
 * risen, which differ only in two flags; head and cutout frame the figure in their own ways. If a
 * painting's figure doesn't exist, the name on plain ground takes its place, except in cutout.
 * Sizes are shares of the sheet, so the layout follows its width and height.
 */
#include "art/portraits.h"

#include "art/Sheet.h"
#include "art/backdrops.h"
#include "art/figures.h"
#include "art/paint.h"
#include "art/vistas.h"
#include "engine/base/utf8.h"

#include <algorithm>
#include <cmath>
#include <random>

void portraits::ground(Sheet& s, const Painting& p, double edge, double radius) {
    s.box(edge, edge, s.w - 2 * edge, s.h - 2 * edge, radius);
    s.fillDown(lighter(p.ground, 0.18), darker(p.ground, 0.45));
    cairo_save(s.cr());
    // The same box is traced again as a clip, which keeps the ridges and the glow inside the
    // rounded corners. Saving and restoring the state around it gives later drawing the whole
    // sheet back.
    s.box(edge, edge, s.w - 2 * edge, s.h - 2 * edge, radius);
    cairo_clip(s.cr());
    std::mt19937 random(p.seed);
    vistas::ridge(s, s.h * 0.95, s.h * 0.3, faint(darker(p.ground, 0.55), 0.55), random);
    vistas::ridge(s, s.h * 1.05, s.h * 0.28, faint(darker(p.ground, 0.7), 0.7), random);
    s.circle(s.w * 0.5, s.h * 0.42, s.h * 0.5);
    s.glow(s.w * 0.5, s.h * 0.42, s.h * 0.5, faint(lighter(p.ground, 0.55), 0.55), faint(p.ground, 0));
    cairo_restore(s.cr());
}

namespace {

// Light behind somebody who has grown beyond others.
void halo(Sheet& s, Vec2 centre, double radius) {
    cairo_t* const c = s.cr();
    for (int ray = 0; ray < 24; ++ray) {
        // Rays stand 15 degrees apart and alternate in length: with a radius of 100 their tips lie
        // 240 and 175 from the centre. The glow that follows softens their roots, and the two gold
        // rings, 5 and 2 wide, go on top.
        const double angle = ray * pi / 12, reach = radius * (ray % 2 ? 1.75 : 2.4);
        cairo_move_to(c, centre.x + std::cos(angle - 0.05) * radius, centre.y + std::sin(angle - 0.05) * radius);
        cairo_line_to(c, centre.x + std::cos(angle) * reach, centre.y + std::sin(angle) * reach);
        cairo_line_to(c, centre.x + std::cos(angle + 0.05) * radius, centre.y + std::sin(angle + 0.05) * radius);
        s.fill(faint(paleGold, 0.6));
    }
    s.circle(centre.x, centre.y, radius * 1.6);
    s.glow(centre.x, centre.y, radius * 1.6, faint(Color::hex(0xFFF2C0), 0.95), faint(paleGold, 0));
    for (const double size : {1.0, 0.9}) {
        s.circle(centre.x, centre.y, radius * size);
        s.strokeGold(radius * (size == 1 ? 0.05 : 0.02));
    }
}

// Somebody before his land, as a card shows him; his name stands at the side of a portrait.
void somebody(Sheet& s, const Painting& p, bool isRisen, bool isNamed) {
    // Without a figure both flags are ignored, so even likeness() shows the label; otherwise
    // nobody could tell who is meant.
    if (!figures::exists(p.figure)) {
        portraits::ground(s, p, 0, 0);
        return s.write(p.label, {s.w * 0.14, s.h * 0.1, s.w * 0.72, s.h * 0.72}, paper, faint(lacquer, 0.75), true);
    }
    const bool isLady = p.figure.starts_with("lady") || p.figure.starts_with("sadLady");
    backdrops::draw(s, p.ground, p.seed, isLady ? backdrops::Mood::Peaceful : backdrops::Mood::Warlike);
    if (isRisen) halo(s, {s.w * 0.53, s.h * 0.38}, s.w * 0.34);
    // The seed also varies the size: seed / 64 % 4 gives 0 to 3, so the width is divided by 250,
    // 262, 274 or 286. A seed of 200 gives 3 and thus 286, the smallest figure.
    figures::draw(p.figure, s, p.ground, {s.w * 0.52, s.h * 0.53}, s.w / (250.0 + p.seed / 64 % 4 * 12),
                  figures::personOf(p.label));
    s.circle(s.w * 0.5, s.h * 1.15, s.h * 0.5);
    s.glow(s.w * 0.5, s.h * 1.15, s.h * 0.5, faint(darker(p.ground, 0.8), 0.8), faint(darker(p.ground, 0.8), 0));
    if (!isNamed || p.label.empty()) return;
    // The column grows by one square per character until it reaches the limit. On a sheet of 200
    // by 300 a square is 40: three characters take 120, five would take 200 and are held to 186.
    // It starts at 0.18 of the height, so it never passes 0.8.
    const double side = s.w * 0.2,
                 length = std::min(double(utf8::length(p.label)) * side, s.h * 0.62); // above a name plate
    s.circle(s.w * 0.1, s.h * 0.18 + length / 2, s.h * 0.34); // so that it can be read before anything
    s.glow(s.w * 0.1, s.h * 0.18 + length / 2, s.h * 0.34, faint(darker(p.ground, 0.75), 0.55), faint(p.ground, 0));
    s.write(p.label, {s.w * 0.03, s.h * 0.18, side, length}, paper, faint(lacquer, 0.9), true);
}

} // namespace

void portraits::likeness(Sheet& s, const Painting& p) { somebody(s, p, false, false); }
void portraits::portrait(Sheet& s, const Painting& p) { somebody(s, p, false, true); }
void portraits::risen(Sheet& s, const Painting& p) { somebody(s, p, true, true); }

// A face alone: the name stands on a plate or beside it.
void portraits::head(Sheet& s, const Painting& p) {
    ground(s, p, 0, 0);
    if (figures::exists(p.figure))
        return figures::draw(p.figure, s, p.ground, {s.w * 0.5, s.h * 0.8}, s.w / 204.0, figures::personOf(p.label));
    s.write(p.label, {s.w * 0.08, s.h * 0.1, s.w * 0.84, s.h * 0.8}, paper, faint(lacquer, 0.9));
}

// Somebody alone, before whatever is there.
void portraits::cutout(Sheet& s, const Painting& p) {
    // Without a figure nothing is drawn, not even the name, and what was on the sheet remains.
    if (figures::exists(p.figure))
        figures::draw(p.figure, s, p.ground, {s.w * 0.5, s.h * 0.43}, s.w / 300.0, figures::personOf(p.label));
}
