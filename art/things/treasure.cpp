// What is worth money, and what it is kept in.
#include "art/things/kinds.h"

#include <tuple>

namespace things {
namespace {

void coin(Pen& p, Color) { // with a square hole, on a second one
    p.disc(10, 12, 32, darker(brass, 0.25));
    p.disc(-8, -8, 36, brass);
    p.disc(-8, -8, 28, darker(brass, 0.12));
    // The hole is a dark square painted on the coin, not a real opening, so the second coin
    // doesn't show through. It runs from -18 to 2 both ways, centred on the front coin at (-8,
    // -8).
    p.box(-18, -18, 20, 20, 2, darker(brass, 0.62));
    for (const double angle : {45.0, 135.0, 225.0, 315.0})
        p.at(-8, -8, angle, [&] { p.line({{0, -23}, {0, -18}}, lighter(brass, 0.5), 4, false); });
    p.shine(-22, -26, 16, 0.7);
}

void ingot(Pen& p, Color) {
    p.shape({{-26, 4}, {-28, -38, 28, -38, 26, 4}}, lighter(brass, 0.15));
    p.shape({{-50, -20},
             {-40, -2, -24, 4, 0, 4},
             {24, 4, 40, -2, 50, -20},
             {46, 26, 28, 36, 0, 36},
             {-28, 36, -46, 26, -50, -20}},
            brass);
    p.line({{-42, -4}, {-30, 8, -14, 12, 0, 12}, {14, 12, 30, 8, 42, -4}}, lighter(brass, 0.55), 3, false);
    p.shine(-8, -16, 13, 0.9);
}

void gem(Pen& p, Color c) {
    // This base shows only as the middle facet, between the two darker sides and the light top
    // painted over it. The facets share its corners, so moving one corner means moving it in each
    // shape that uses it.
    p.shape({{-40, -14}, {-22, -36}, {22, -36}, {40, -14}, {0, 42}}, c);
    p.shape({{-40, -14}, {-14, -14}, {0, 42}}, darker(c, 0.15));
    p.shape({{14, -14}, {40, -14}, {0, 42}}, darker(c, 0.3));
    p.shape({{-22, -36}, {22, -36}, {14, -14}, {-14, -14}}, lighter(c, 0.4));
    p.shine(-12, -24, 16, 0.8);
}

void pearl(Pen& p, Color c) { // on a dish, as the one that lights a room
    // The glow goes down first so that dish and pearl stand in front of it.
    p.shine(0, -8, 48, 0.5);
    p.shape({{-36, 22}, {-22, 46, 22, 46, 36, 22}, {12, 30, -12, 30, -36, 22}}, brass);
    p.disc(0, -6, 30, lighter(c, 0.45));
    p.shine(-10, -16, 14, 0.95);
}

void chest(Pen& p, Color c) {
    p.box(-42, -6, 84, 42, 5, c);
    p.shape({{-44, -6}, {-44, -44, 44, -44, 44, -6}}, lighter(c, 0.08));
    // x is the left edge of a strap 8 wide, so -32 and 24 are symmetrical: the straps cover -32 to
    // -24 and 24 to 32. The band and the lock come later and lie across them.
    for (const double x : {-32.0, 24.0}) p.box(x, -31, 8, 66, 1, brass);
    p.box(-44, -10, 88, 8, 2, brass);
    p.box(-11, -16, 22, 26, 5, lighter(brass, 0.2));
    p.disc(0, -5, 3.5, night);
    p.line({{0, -4}, {0, 3}}, night, 3, false);
}

void openChest(Pen& p, Color c) { // the lid thrown back, gold to the brim
    p.shape({{-40, -8}, {-46, -46, 46, -46, 40, -8}}, darker(c, 0.35));
    p.line({{-43, -24}, {-44, -40, 44, -40, 43, -24}}, brass, 5, false);
    p.shine(0, -14, 42, 0.8);
    // The square of x picks the inner coins: 81 and 144 are under 200 and raise the coin by 7,
    // while 676 for the outer two does not. The outer ones come first, so the raised ones lie in
    // front.
    for (const double x : {-26.0, 26.0, -9.0, 12.0}) p.disc(x, -8 - (x * x < 200 ? 7 : 0), 12, lighter(brass, 0.15));
    // Painted after the coins, the body hides whatever of them lies below y -6 and makes them look
    // heaped inside.
    p.box(-42, -6, 84, 42, 5, c);
    for (const double x : {-32.0, 24.0}) p.box(x, -6, 8, 42, 1, brass);
    p.box(-44, -8, 88, 8, 2, brass);
    p.box(-9, -2, 18, 16, 4, lighter(brass, 0.2));
}

void key(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
        p.box(-4, -14, 8, 58, 2, brass);
        p.box(2, 26, 16, 7, 1, brass);
        p.box(2, 38, 12, 7, 1, brass);
        p.disc(0, -26, 19, brass);
        p.disc(0, -26, 8, darker(brass, 0.6));
    });
}

void bag(Pen& p, Color c) { // drawn together with a cord
    p.shape({{-16, -22}, {-54, 6, -46, 44, -20, 44}, {20, 44}, {46, 44, 54, 6, 16, -22}}, c);
    p.shape({{-16, -24}, {-28, -44}, {-10, -38}, {0, -46}, {10, -38}, {28, -44}, {16, -24}}, lighter(c, 0.12));
    p.line({{-17, -23}, {-6, -18, 6, -18, 17, -23}}, brass, 6);
    p.disc(0, 14, 13, brass);
    p.box(-4, 10, 8, 8, 1, darker(brass, 0.6));
}

// Reuses gem at 0.52 of its size. The last one listed lies on top.
void gems(Pen& p, Color c) { // a handful
    for (const auto& [x, y, angle] :
         {std::tuple{-22.0, 10.0, -18.0}, {22.0, 8.0, 16.0}, {0.0, -18.0, 4.0}, {2.0, 24.0, -6.0}})
        p.at(
            x, y, angle, [&] { gem(p, c); }, 0.52);
}

// The colour is for the gems alone; the bag keeps its own red. The gems shrink twice, by 0.62 here
// and 0.52 in gems, to about 0.32: a gem 80 wide ends up some 26 wide.
void gemBag(Pen& p, Color c) { // full to the brim
    p.at(
        0, 8, 0, [&] { bag(p, Color::hex(0xB8402E)); }, 0.92);
    p.at(
        0, -22, 0, [&] { gems(p, c); }, 0.62);
}

void gemChest(Pen& p, Color c) { // the lid stands open
    p.shape({{-44, -8}, {-50, -46, 50, -46, 44, -8}}, Color::hex(0x7A3A1E));
    p.shape({{-38, -10}, {-40, -36, 40, -36, 38, -10}}, night);
    // x serves as the tilt as well, so the outer gems lean apart by 24 and the middle one stands
    // upright. That one comes last and 8 higher, in front of both. The body below then hides their
    // lower tips.
    for (const double x : {-24.0, 24.0, 0.0})
        p.at(
            x, x == 0 ? -20 : -12, x, [&] { gem(p, c); }, 0.5);
    p.box(-44, -4, 88, 42, 5, Color::hex(0xA8502A));
    for (const double x : {-32.0, 24.0}) p.box(x, -4, 8, 42, 1, brass);
    p.box(-44, -6, 88, 8, 2, brass);
    p.box(-11, 0, 22, 22, 5, lighter(brass, 0.2));
}

void jar(Pen& p, Color c) {
    p.shape({{-18, -28}, {-50, -10, -44, 40, -20, 44}, {20, 44}, {44, 40, 50, -10, 18, -28}}, c);
    p.box(-20, -38, 40, 12, 4, lighter(c, 0.15));
    p.shape({{-22, -38}, {-16, -50, 16, -50, 22, -38}}, silkRed);
    p.shape({{0, -8}, {16, 9}, {0, 26}, {-16, 9}}, lighter(silkRed, 0.05));
    p.shine(-22, -2, 14, 0.5);
}

void gift(Pen& p, Color c) {
    p.box(-36, -6, 72, 48, 4, c);
    p.box(-42, -20, 84, 18, 4, lighter(c, 0.12));
    // Goes on after box and lid, since it runs across both, from y -20 to 42.
    p.box(-8, -20, 16, 62, 1, brass);
    p.both({{0, -20}, {-8, -50, -40, -46, -32, -28}, {-26, -20, -10, -20, 0, -20}}, brass);
    // The knot hides the point where the loops of the bow meet.
    p.disc(0, -22, 7, lighter(brass, 0.2));
}

void envelope(Pen& p, Color) { // red, with money in it
    p.at(0, 0, -8, [&] {
        p.box(-28, -42, 56, 84, 5, silkRed);
        p.shape({{-28, -40}, {28, -40}, {18, -8, -18, -8, -28, -40}}, darker(silkRed, 0.15));
        p.disc(0, -6, 13, brass);
        p.box(-4, -10, 8, 8, 1, darker(brass, 0.6));
    });
}

} // namespace

// gem, bag and gems are also called directly by other painters above, so a change to one of them
// alters several entries of this table.
Kind treasure() {
    return {{"coin", coin},     {"ingot", ingot},       {"gem", gem},     {"pearl", pearl},         {"gems", gems},
            {"gemBag", gemBag}, {"gemChest", gemChest}, {"chest", chest}, {"openChest", openChest}, {"key", key},
            {"bag", bag},       {"jar", jar},           {"gift", gift},   {"envelope", envelope}};
}

} // namespace things
