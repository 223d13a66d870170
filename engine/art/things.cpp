/*
 * Draws a set of named pictures (treasure, weapons, food, people, beasts, signs) out of discs,
 * boxes, lines and filled outlines. Each picture is a function working round the origin in a
 * square of about 50 units each way, with y growing downwards and angles in degrees. Later strokes
 * cover earlier ones, so the order of calls inside a function is part of the picture. A table maps
 * names to these functions; draw looks one up and runs it moved and scaled to its place on the
 * sheet. Functions that leave their colour parameter unnamed keep colours of their own.
 */
#include "engine/art/things.h"

#include "engine/art/Pen.h"

#include <array>
#include <map>
#include <tuple>

namespace {

// The tones shared by the figures below. Changing one recolours every figure that uses it,
// together with the shades taken from it through darker, lighter and mixed.
constexpr Color steel = Color::hex(0xC4CCD6), wood = Color::hex(0x8C5A30), brass = Color::hex(0xE6B43C);
constexpr Color silkRed = Color::hex(0xC8362A), jade = Color::hex(0x52B088), bone = Color::hex(0xF0E4C8);
constexpr Color leather = Color::hex(0x7A4A28), night = Color::hex(0x3A3040);

using Draw = void (*)(Pen&, Color);

// ---- money and treasure ---------------------------------------------------------------------------------------------

void coin(Pen& p, Color) { // with a square hole, on a second one
    // The rear coin goes first, so that the front one at (-8, -8) hides most of it.
    p.disc(10, 12, 32, darker(brass, 0.25));
    p.disc(-8, -8, 36, brass);
    p.disc(-8, -8, 28, darker(brass, 0.12));
    // The hole is a dark square painted on, not an opening. A box is given by its top left corner
    // and its size, so -18 with a width of 20 centres it on -8, the middle of the front coin.
    p.box(-18, -18, 20, 20, 2, darker(brass, 0.62));
    // Four strokes on the diagonals, between radius 18 and 23. The corners of the hole lie about
    // 14 from the centre and the inner face ends at 28, so the strokes touch neither.
    for (const double angle : {45.0, 135.0, 225.0, 315.0})
        p.at(-8, -8, angle, [&] { p.line({{0, -23}, {0, -18}}, lighter(brass, 0.5), 4, false); });
    p.shine(-22, -26, 16, 0.7);
}

void ingot(Pen& p, Color) {
    // The mound in the middle is painted before the body, whose front then covers its foot.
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
    // The whole outline comes first in the plain colour, and the facets are laid over it. The
    // middle facet, between x -14 and 14, gets no shape of its own: it is what the others leave
    // bare. gems, gemBag and gemChest reuse this drawing at smaller scales.
    p.shape({{-40, -14}, {-22, -36}, {22, -36}, {40, -14}, {0, 42}}, c);
    p.shape({{-40, -14}, {-14, -14}, {0, 42}}, darker(c, 0.15));
    p.shape({{14, -14}, {40, -14}, {0, 42}}, darker(c, 0.3));
    p.shape({{-22, -36}, {22, -36}, {14, -14}, {-14, -14}}, lighter(c, 0.4));
    p.shine(-12, -24, 16, 0.8);
}

void pearl(Pen& p, Color c) { // on a dish, as the one that lights a room
    p.shine(0, -8, 48, 0.5);
    // The dish is painted before the pearl, so the pearl stands in front of its rear edge.
    p.shape({{-36, 22}, {-22, 46, 22, 46, 36, 22}, {12, 30, -12, 30, -36, 22}}, brass);
    p.disc(0, -6, 30, lighter(c, 0.45));
    p.shine(-10, -16, 14, 0.95);
}

void chest(Pen& p, Color c) {
    p.box(-42, -6, 84, 42, 5, c);
    p.shape({{-44, -6}, {-44, -44, 44, -44, 44, -6}}, lighter(c, 0.08));
    // Drawn after both body and lid, so that one strip 66 high runs over the two, from y -31 to
    // 35. The x values are left edges: -32 to -24 on one side and 24 to 32 on the other, which is
    // symmetrical.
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
    // The outer coins come first and the inner two overlap them. Squaring x picks out the inner
    // ones: 81 and 144 are below 200, so they sit at y -15, while 26 squared is 676 and leaves the
    // outer ones at -8. The body painted next covers the coins below y -6, which makes them seem
    // to lie inside.
    for (const double x : {-26.0, 26.0, -9.0, 12.0}) p.disc(x, -8 - (x * x < 200 ? 7 : 0), 12, lighter(brass, 0.15));
    p.box(-42, -6, 84, 42, 5, c);
    for (const double x : {-32.0, 24.0}) p.box(x, -6, 8, 42, 1, brass);
    p.box(-44, -8, 88, 8, 2, brass);
    p.box(-9, -2, 18, 16, 4, lighter(brass, 0.2));
}

void key(Pen& p, Color) {
    // The key is laid out upright, with its ring above and its teeth below, and the tilt is
    // applied to the whole. The same is done for the long weapons further down, which keeps their
    // numbers easy to change.
    p.at(0, 0, 40, [&] {
        p.box(-4, -14, 8, 58, 2, brass);
        // The teeth start at x 2, inside the stem, which reaches to 4. The overlap keeps a gap
        // from showing between them.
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

void gems(Pen& p, Color c) { // a handful
    // Only the first entry names std::tuple; the element type is deduced from it, and the braced
    // entries after it are converted to that type. Without one named entry the list would not
    // compile. The numbers are whole gems' centres and tilts, and the last gem lies on top.
    for (const auto& [x, y, angle] :
         {std::tuple{-22.0, 10.0, -18.0}, {22.0, 8.0, 16.0}, {0.0, -18.0, 4.0}, {2.0, 24.0, -6.0}})
        p.at(
            x, y, angle, [&] { gem(p, c); }, 0.52);
}

void gemBag(Pen& p, Color c) { // full to the brim
    // The bag has a fixed red, since the colour handed in belongs to the gems. Scales multiply
    // through nested calls: a gem in here is drawn at 0.62 times 0.52, about 0.32 of its full
    // size.
    p.at(
        0, 8, 0, [&] { bag(p, Color::hex(0xB8402E)); }, 0.92);
    p.at(
        0, -22, 0, [&] { gems(p, c); }, 0.62);
}

void gemChest(Pen& p, Color c) { // the lid stands open
    // The lid and its dark inside are painted first, then the gems, then the body over them. The
    // wood keeps its own browns; the colour handed in reaches only the gems.
    p.shape({{-44, -8}, {-50, -46, 50, -46, 44, -8}}, Color::hex(0x7A3A1E));
    p.shape({{-38, -10}, {-40, -36, 40, -36, 38, -10}}, night);
    // x serves as the position and as the tilt in degrees, so the side gems lean by 24 either way
    // and the middle one stands straight. The middle gem comes last, to lie in front, and is
    // raised to y -20. At half size its point reaches down to y 1, below the body's upper edge at
    // -4, where the body hides it.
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
    // The ribbon is 62 high from y -20, so it crosses the lid and ends with the body at 42.
    p.box(-8, -20, 16, 62, 1, brass);
    // both paints the outline and its mirror image across x 0, so a single loop of the bow is
    // enough. The two meet at (0, -20), and the knot painted next covers the joint.
    p.both({{0, -20}, {-8, -50, -40, -46, -32, -28}, {-26, -20, -10, -20, 0, -20}}, brass);
    p.disc(0, -22, 7, lighter(brass, 0.2));
}

void envelope(Pen& p, Color) { // red, with money in it
    // Everything is inside the one turned frame, so the flap and the coin tilt with the paper.
    p.at(0, 0, -8, [&] {
        p.box(-28, -42, 56, 84, 5, silkRed);
        p.shape({{-28, -40}, {28, -40}, {18, -8, -18, -8, -28, -40}}, darker(silkRed, 0.15));
        p.disc(0, -6, 13, brass);
        p.box(-4, -10, 8, 8, 1, darker(brass, 0.6));
    });
}

// ---- paper ----------------------------------------------------------------------------------------------------------

void letter(Pen& p, Color) {
    p.box(-44, -30, 88, 62, 4, bone);
    p.shape({{-44, -28}, {44, -28}, {0, 12}}, lighter(bone, 0.3));
    p.disc(0, 8, 12, silkRed);
    p.disc(0, 8, 6, lighter(silkRed, 0.15));
}

void writing(Pen& p, double left, double right, std::initializer_list<double> lines) {
    // One stroke for each height in the list, from left to right, in the caller's current frame.
    // An empty list draws nothing. scroll and book use this for their lines of text.
    for (const double y : lines) p.line({{left, y}, {right, y}}, mixed(wood, bone, 0.3), 3.5, false);
}

void scroll(Pen& p, Color c) {
    p.box(-30, -32, 60, 66, 2, bone);
    writing(p, -20, 20, {-14, -3, 8, 19});
    // One roller at each end, painted after the paper to cover its edges. The wooden rod is 88
    // long and the thicker roll over it 68, so 10 units of wood stick out on either side.
    for (const double y : {-34.0, 34.0}) {
        p.box(-44, y - 4, 88, 8, 4, wood);
        p.box(-34, y - 8, 68, 16, 8, c);
    }
}

void list(Pen& p, Color) { // what is to be done, half of it done
    p.box(-34, -42, 68, 86, 5, bone);
    p.box(-18, -48, 36, 14, 4, brass);
    int row = 0;
    for (const double y : {-20.0, 2.0, 24.0}) {
        p.box(-26, y - 7, 14, 14, 2, lighter(bone, 0.4));
        p.line({{-2, y}, {24, y}}, mixed(wood, bone, 0.3), 4, false);
        // The counter goes up on every pass, whether or not a tick is drawn. Rows 0 and 1, at y
        // -20 and 2, are ticked, and row 2 at y 24 keeps an empty box.
        if (row++ < 2) p.line({{-25, y - 1}, {-19, y + 5}, {-9, y - 9}}, silkRed, 5, false);
    }
}

void calendar(Pen& p, Color) {
    p.box(-38, -34, 76, 76, 6, bone);
    p.box(-38, -34, 76, 22, 6, silkRed);
    for (const double x : {-20.0, 20.0}) p.box(x - 4, -46, 8, 20, 4, brass);
    // Twelve days in four columns and three rows. The one at (8, 14) is larger and red. Comparing
    // doubles with == holds here because the values are whole numbers written out in the lists,
    // not results of a calculation; a computed grid would need another test.
    for (const double x : {-24.0, -8.0, 8.0, 24.0})
        for (const double y : {0.0, 14.0, 28.0})
            p.disc(x, y, y == 14 && x == 8 ? 6.5 : 3.2, y == 14 && x == 8 ? silkRed : mixed(wood, bone, 0.4));
}

void book(Pen& p, Color c) { // bound with thread
    p.at(0, 0, -6, [&] {
        // The block of pages goes under the cover, shifted to the right and down. The cover ends
        // at x 30 and y 40 and the pages at 38 and 44, which leaves a strip 8 wide on the right
        // and 4 high below.
        p.box(-30, -40, 68, 84, 3, bone);
        p.box(-36, -44, 66, 84, 3, c);
        p.box(-4, -34, 22, 46, 2, bone);
        writing(p, 2, 12, {-26, -17, -8, 1});
        // The thread: four short stitches from the edge of the cover at x -36 to the long seam at
        // -26, which the next line draws.
        for (const double y : {-34.0, -14.0, 6.0, 26.0}) p.line({{-36, y}, {-26, y}}, bone, 2.6, false);
        p.line({{-26, -43}, {-26, 39}}, bone, 2.6, false);
    });
}

void map(Pen& p, Color) { // unrolled: a river, a road, a flag
    p.shape({{-44, -34}, {-16, -26}, {14, -36}, {44, -28}, {44, 34}, {14, 28}, {-16, 38}, {-44, 30}}, bone);
    // The folds stand at x -16 and 14, where the outline of the paper has its corners. Moving a
    // corner means moving its fold too.
    p.line({{-16, -24}, {-16, 36}}, darker(bone, 0.2), 2, false);
    p.line({{14, -34}, {14, 26}}, darker(bone, 0.2), 2, false);
    p.line({{-40, -12}, {-20, -20, -8, 6, 12, -6}, {24, -14, 34, -6, 42, -10}}, Color::hex(0x4A90B8), 6, false);
    // The dots of the road lie on a sloping line: x -34 gives y 7.8 and x -9 gives 15.3, leading
    // to the foot of the flagpole at (2, 16).
    for (const double x : {-34.0, -26.0, -18.0, -9.0}) p.disc(x, 18 + 0.3 * x, 2, silkRed);
    p.line({{2, 16}, {2, -12}}, wood, 4);
    p.shape({{4, -14}, {26, -7}, {4, 1}}, silkRed);
}

void ticket(Pen& p, Color c) { // a token to be handed in
    p.at(0, 0, 12, [&] {
        p.shape({{-22, -44}, {22, -44}, {30, -34}, {30, 30}, {0, 46}, {-30, 30}, {-30, -34}}, c);
        p.shape({{-15, -24}, {15, -24}, {20, -18}, {20, 20}, {0, 31}, {-20, 20}, {-20, -18}}, lighter(c, 0.25));
        p.disc(0, -35, 4.5, night);
        p.shape({{0, -14}, {13, 4}, {0, 22}, {-13, 4}}, brass);
    });
}

// ---- arms -----------------------------------------------------------------------------------------------------------

void blade(Pen& p, Color c) { // upright, its hilt below
    // Drawn upright, from the tip at y -52 to the pommel's edge at 49, with no tilt of its own:
    // sword and swords turn it. The colour handed in reaches only the grip. This one is a helper
    // and has no entry in the table.
    p.shape({{0, -52}, {7, -40}, {6, 14}, {-6, 14}, {-7, -40}}, steel);
    p.line({{0, -44}, {0, 12}}, darker(steel, 0.35), 1.8, false);
    p.box(-16, 13, 32, 7, 3, brass);
    p.box(-4, 20, 8, 20, 2, c);
    p.disc(0, 43, 6, brass);
}

void sword(Pen& p, Color c) {
    p.at(
        0, 2, 42, [&] { blade(p, c); }, 1.05);
}

void swords(Pen& p, Color c) {
    // The same blade turned by 45 degrees to either side, so that the two cross at a right angle.
    // The second pass lies on top.
    for (const double side : {-1.0, 1.0})
        p.at(
            0, 0, side * 45, [&] { blade(p, c); }, 1.02);
}

void sabre(Pen& p, Color c) {
    p.at(-2, 2, 34, [&] {
        p.shape({{-6, 14}, {-10, -14, -6, -40, 12, -54}, {20, -30, 14, -4, 8, 14}}, steel);
        p.line({{8, -44}, {0, -24, 0, -4, 1, 12}}, darker(steel, 0.35), 2, false);
        p.box(-14, 13, 30, 6, 3, brass);
        p.box(-3, 19, 8, 22, 3, c);
        p.line({{1, 42}, {8, 50, -4, 52, -8, 46}}, silkRed, 5);
    });
}

void halberd(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
        // The shaft begins at y -30, under the point, whose foot is at -24. The tassel comes last
        // and covers the place where the two join.
        p.box(-3.5, -30, 7, 84, 2, wood);
        p.shape({{6, -14}, {28, -10, 32, -36, 20, -48}, {20, -34, 14, -28, 6, -28}}, steel);
        p.shape({{0, -60}, {8, -40}, {5, -24}, {-5, -24}, {-8, -40}}, steel);
        p.shape({{-7, -24}, {7, -24}, {10, -8}, {0, -14}, {-10, -8}}, silkRed);
    });
}

void spear(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
        p.box(-3.5, -26, 7, 82, 2, wood);
        p.shape({{0, -60}, {10, -36}, {5, -20}, {-5, -20}, {-10, -36}}, steel);
        p.line({{0, -52}, {0, -22}}, darker(steel, 0.35), 2, false);
        // The tassel is painted after the point, starting at y -20 where the point ends. The shaft
        // reaches up to -26 beneath it, so no gap opens at the joint.
        p.shape({{-7, -20}, {7, -20}, {13, 4}, {4, -4}, {0, 6}, {-4, -4}, {-13, 4}}, silkRed);
    });
}

void axe(Pen& p, Color) {
    p.at(0, 0, 35, [&] {
        p.box(-4, -40, 8, 92, 3, wood);
        p.shape({{4, -38}, {22, -40, 30, -52, 34, -54}, {44, -30, 42, -8, 30, 4}, {26, -6, 18, -12, 4, -14}}, steel);
        p.line({{34, -46}, {40, -30, 39, -14, 31, -4}}, lighter(steel, 0.7), 3, false);
    });
}

void bow(Pen& p, Color c) {
    p.at(2, -2, 40, [&] {
        // The string, the bent wood and the arrow are laid out with the arrow along the x axis,
        // pointing right; the frame then tilts them together.
        p.line({{-16, -44}, {-16, 44}}, bone, 2.2, false);
        p.line({{-16, -44}, {2, -40, 12, -20, 10, 0}, {12, 20, 2, 40, -16, 44}}, c, 8);
        p.line({{-34, 0}, {34, 0}}, wood, 4);
        p.shape({{46, 0}, {30, -8}, {34, 0}, {30, 8}}, steel);
        p.both({{0, 0}, {0, 0}, {0, 0}}, bone);
        p.shape({{-44, -8}, {-34, -8}, {-26, 0}, {-34, 8}, {-44, 8}, {-36, 0}}, silkRed);
    });
}

void mace(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
        p.box(-4, -10, 8, 62, 3, wood);
        // Eight spikes, 45 degrees apart, round the centre of the head. Their feet are 18 from it
        // and the head painted next has a radius of 20, so it covers the feet and lets the points
        // stand out.
        for (int i = 0; i < 8; ++i) p.at(0, -26, i * 45, [&] { p.shape({{-5, -18}, {0, -30}, {5, -18}}, steel); });
        p.disc(0, -26, 20, darker(steel, 0.25));
        p.shine(-7, -33, 10, 0.6);
    });
}

void armour(Pen& p, Color c) {
    // The shoulder pieces go first, and the breastplate covers their inner edges.
    p.both({{-20, -36}, {-46, -34, -50, -12, -46, 2}, {-30, 2}, {-24, -12}}, darker(c, 0.15));
    p.shape({{-22, -38}, {-10, -28, 10, -28, 22, -38}, {30, -30}, {26, 4}, {32, 42}, {-32, 42}, {-26, 4}, {-30, -30}},
            c);
    for (const double y : {12.0, 22.0, 32.0})
        p.line({{-27, y}, {-9, y + 5, 9, y + 5, 27, y}}, darker(c, 0.4), 2.6, false);
    p.line({{-27, 4}, {-9, 9, 9, 9, 27, 4}}, brass, 6);
    p.disc(0, -10, 11, brass);
    p.disc(0, -10, 5, silkRed);
}

void robe(Pen& p, Color c) {
    p.both({{-18, -38}, {-50, -20}, {-48, 12}, {-30, 12}, {-22, -10}}, darker(c, 0.12));
    p.shape({{-20, -40}, {20, -40}, {26, 0}, {34, 44}, {-34, 44}, {-26, 0}}, c);
    // The left edge of the collar runs on down to the hem, while the right one stops where it
    // meets it at (0, -14). That makes one side of the robe seem to lie over the other.
    p.line({{-14, -39}, {0, -14}, {-6, 42}}, bone, 5, false);
    p.line({{14, -39}, {0, -14}}, bone, 5, false);
    p.line({{-26, 4}, {26, 4}}, brass, 7);
}

void helmet(Pen& p, Color c) {
    p.shape({{0, -36}, {22, -54, 44, -36, 40, -8}, {30, -24, 14, -30, 0, -26}}, silkRed);
    // The outline turns inwards between x -18 and 18 below y 10, so the opening for the face is
    // left unpainted, and whatever lies under the figure shows through it.
    p.shape({{-32, 10},
             {-36, -28, -16, -38, 0, -38},
             {16, -38, 36, -28, 32, 10},
             {40, 40},
             {20, 36},
             {18, 10},
             {-18, 10},
             {-20, 36},
             {-40, 40}},
            c);
    p.shape({{-36, 4}, {-12, -10, 12, -10, 36, 4}, {34, 16}, {12, 4, -12, 4, -34, 16}}, brass);
    p.disc(0, -14, 6, silkRed);
}

void shield(Pen& p, Color c) {
    p.shape({{0, -46},
             {14, -36, 28, -34, 40, -36},
             {42, 6, 24, 34, 0, 48},
             {-24, 34, -42, 6, -40, -36},
             {-28, -34, -14, -36, 0, -46}},
            brass);
    // The outline above, drawn in to a little over three quarters: 40 becomes 31 at the sides and
    // 46 becomes 36 at the top. The brass left showing forms the rim. The two lists are separate,
    // so a change to one has to be carried over to the other by hand.
    p.shape({{0, -36},
             {12, -28, 22, -27, 31, -28},
             {32, 4, 18, 26, 0, 37},
             {-18, 26, -32, 4, -31, -28},
             {-22, -27, -12, -28, 0, -36}},
            c);
    p.shape({{0, -18}, {13, 0}, {0, 18}, {-13, 0}}, lighter(brass, 0.2));
}

void wings(Pen& p, Color c) {
    // One wing is described and painted on both sides. The loop counter lives inside the lambda,
    // so each run of it starts from 0.
    p.mirrored([&] {
        for (int i = 0; i < 5; ++i) // the long ones first
            p.at(6 + i * 2, 2 + i * 5, 62 + i * 17, [&] {
                // From feather to feather the frame turns 17 degrees further, from 62 to 130, and
                // the tip draws in by 5, from -46 to -26, while the share of white passed to mixed
                // goes from 0 to 0.48. Later, shorter feathers overlap the longer ones.
                p.shape({{0, 6}, {-9, -10, -8, -34, 2, -46.0 + i * 5}, {9, -32, 9, -8, 0, 6}},
                        mixed(c, colors::white, 0.12 * i));
            });
        // Covers the roots of the feathers, and so has to follow the loop.
        p.shape({{2, 8}, {4, -22, 22, -34, 40, -34}, {30, -20, 24, -4, 10, 14}}, lighter(c, 0.25));
    });
    p.disc(0, 6, 9, brass);
}

void horse(Pen& p, Color c) { // its head, with bridle
    p.shape({{-30, 46},
             {-34, 14, -26, -18, -4, -34},
             {0, -50},
             {8, -36},
             {22, -32, 30, -12, 40, 8},
             {42, 18, 34, 26, 26, 22},
             {18, 14, 12, 10, 6, 10},
             {10, 24, 14, 34, 20, 46}},
            c);
    p.shape({{-4, -36}, {-22, -34, -44, -6, -42, 40}, {-34, 30, -32, 20, -30, 10}, {-26, -4, -20, -14, -8, -22}},
            darker(c, 0.55));
    // The two straps meet at (16, -8); both have to be changed if that point moves.
    p.line({{4, -30}, {16, -8}, {8, 12}}, silkRed, 4, false);
    p.line({{16, -8}, {32, -6}}, silkRed, 4, false);
    p.disc(13, -18, 3.4, night);
    p.disc(35, 12, 2.2, night);
}

void fan(Pen& p, Color c) { // of feathers
    // Nine feathers from -64 to 64 degrees, all turning about (0, 26). The handle and the disc
    // painted afterwards hide their common root.
    for (int i = -4; i <= 4; ++i)
        p.at(0, 26, i * 16, [&] {
            // The shades alternate. For odd negative numbers i % 2 is -1, which counts as true
            // just as 1 does, so both halves of the fan follow the same pattern.
            p.shape({{0, 0}, {-11, -25, -10, -52, 0, -66}, {10, -52, 11, -25, 0, 0}},
                    mixed(bone, c, i % 2 ? 0.35 : 0.1));
        });
    p.shape({{-5, 24}, {5, 24}, {4, 48}, {-4, 48}}, wood);
    p.disc(0, 24, 8, brass);
}

void roundFan(Pen& p, Color c) { // of silk, embroidered
    p.box(-3.5, 18, 7, 34, 3, wood);
    p.disc(0, -12, 36, wood);
    // The silk is 5 smaller in radius than the wooden disc beneath it, and the difference is the
    // frame.
    p.disc(0, -12, 31, lighter(c, 0.45));
    // Five petals 72 degrees apart, their centres 9 from the middle of the flower. Neighbours are
    // about 10.6 apart and each is 13 across, so they overlap into one blossom.
    for (int i = 0; i < 5; ++i) p.at(4, -16, i * 72, [&] { p.disc(0, -9, 6.5, silkRed); });
    p.disc(4, -16, 4.5, brass);
    p.line({{-20, 8}, {-14, -4, -6, -10, 0, -12}}, jade, 3.5, false);
}

// ---- food, flowers, adornment ---------------------------------------------------------------------------------------

void gourd(Pen& p, Color c) { // with an elixir
    p.disc(0, 20, 27, c);
    p.disc(0, -14, 18, c);
    p.disc(0, 19, 24, c);
    p.box(-5, -44, 10, 14, 3, wood);
    // The cord lies over the waist, where the two round bodies overlap between y -7 and 4.
    p.line({{-14, 0}, {-6, 4, 6, 4, 14, 0}}, silkRed, 6);
    p.line({{10, 2}, {18, 10}, {14, 24}}, silkRed, 4);
    p.shine(-10, 10, 13, 0.6);
    p.shine(-7, -20, 9, 0.6);
}

void bun(Pen& p, Color) { // two, steaming
    // both gives one bun on the left and one on the right; the large one is painted next and
    // stands before them.
    p.both({{6, 30}, {2, 2, 30, -4, 40, 14}, {46, 22, 44, 32, 36, 32}}, bone);
    p.shape({{-30, 34}, {-38, -4, -8, -18, 0, -20}, {8, -18, 38, -4, 30, 34}}, lighter(bone, 0.25));
    for (const double x : {-8.0, 0.0, 8.0}) p.line({{0, -16}, {x, -4}}, darker(bone, 0.25), 2.6, false);
    p.box(-46, 32, 92, 10, 4, wood);
    // Each thread of steam bends left and then right, in a partly transparent white, so that the
    // ground shows through.
    for (const double x : {-14.0, 14.0})
        p.line({{x, -24}, {x - 8, -32, x + 8, -38, x, -46}}, faint(colors::white, 0.7), 4, false);
}

void mooncake(Pen& p, Color c) {
    // The scalloped edge: twelve discs in the colour of the body, their centres at radius 33. They
    // reach out to 43 and the body to 35, so only their outer curves can be told from it.
    for (int i = 0; i < 12; ++i) p.at(0, 0, i * 30, [&] { p.disc(0, -33, 10, c); });
    p.disc(0, 0, 35, c);
    p.disc(0, 0, 24, lighter(c, 0.15));
    for (int i = 0; i < 6; ++i)
        p.at(0, 0, i * 60, [&] {
            p.shape({{0, 0}, {-7, -8, -5, -17, 0, -20}, {5, -17, 7, -8, 0, 0}}, darker(c, 0.25));
        });
}

void dumpling(Pen& p, Color) { // rice in leaves
    p.shape({{0, -44}, {14, -34, 40, 14, 44, 28}, {40, 42, -40, 42, -44, 28}, {-40, 14, -14, -34, 0, -44}},
            Color::hex(0x5E8A3A));
    p.line({{0, -40}, {-8, -10, -12, 16, -12, 38}}, Color::hex(0x3E6426), 3, false);
    p.line({{-34, 10}, {-12, 20, 12, 20, 34, 10}}, bone, 5);
    p.line({{0, 17}, {6, 26, 14, 28, 18, 36}}, bone, 4, false);
}

void bowl(Pen& p, Color) { // sweet dumplings in soup
    // The dumplings come before the bowl. They reach from y -18 to 6, and the bowl painted over
    // them hides what is below its rim at -2, so they seem to float.
    for (const double x : {-20.0, 0.0, 20.0}) p.disc(x, -6, 12, lighter(bone, 0.4));
    p.shape({{-46, -2}, {46, -2}, {42, 34, 20, 42, 0, 42}, {-20, 42, -42, 34, -46, -2}}, silkRed);
    p.line({{-44, 4}, {44, 4}}, brass, 5, false);
    p.line({{28, -12}, {44, -44}}, wood, 5);
}

void flower(Pen& p, Color c) {
    // The stem and its leaf are painted first, and the blossom covers the stem's upper end.
    p.line({{0, 46}, {-4, 30, -4, 20, 0, 8}}, jade, 5);
    p.shape({{-3, 30}, {-14, 14, -34, 18, -38, 26}, {-24, 36, -12, 36, -3, 30}}, jade);
    for (int i = 0; i < 5; ++i)
        p.at(0, -10, i * 72, [&] {
            p.shape({{0, 0}, {-20, -12, -16, -34, 0, -32}, {16, -34, 20, -12, 0, 0}}, lighter(c, 0.3));
        });
    p.disc(0, -10, 8, brass);
}

void heart(Pen& p, Color c) {
    // One closed path from the lower point round both lobes and back. The lobes meet in the cleft
    // at (0, -20).
    p.shape({{0, 42},
             {-54, 2, -46, -42, -20, -38},
             {-8, -37, 0, -26, 0, -20},
             {0, -26, 8, -37, 20, -38},
             {46, -42, 54, 2, 0, 42}},
            c);
    p.shine(-20, -18, 15, 0.8);
}

void crown(Pen& p, Color) { // a phoenix on it, pearls beside
    p.shape({{-36, 20}, {-44, -20}, {-22, -2}, {0, -40}, {22, -2}, {44, -20}, {36, 20}}, brass);
    p.box(-38, 18, 76, 12, 4, lighter(brass, 0.15));
    for (const double x : {-44.0, 44.0}) p.disc(x, -22, 6, lighter(bone, 0.5));
    p.disc(0, -40, 7, silkRed);
    // The middle stone is jade, the outer two are red.
    for (const double x : {-22.0, 0.0, 22.0}) p.disc(x, 24, 4, x == 0 ? jade : silkRed);
    for (const double x : {-32.0, 32.0}) p.line({{x, 32}, {x, 46}}, lighter(bone, 0.5), 4, false);
}

void hairpin(Pen& p, Color c) {
    p.at(0, 0, 45, [&] {
        p.box(-3.5, -18, 7, 70, 3, lighter(c, 0.25));
        for (int i = 0; i < 5; ++i) p.at(0, -28, i * 72, [&] { p.disc(0, -11, 9, lighter(c, 0.35)); });
        p.disc(0, -28, 7, silkRed);
    });
    // The pendant is drawn outside the tilted frame, so it hangs straight down while the pin
    // leans. Its upper end was set by eye to where the turned flower comes to lie; another tilt or
    // length of the pin needs another position here.
    p.line({{22, -12}, {24, 6}}, brass, 3, false);
    p.disc(24, 12, 5, silkRed);
}

void rouge(Pen& p, Color c) { // a small round box, open
    p.shape({{-34, 6}, {-30, 40, 30, 40, 34, 6}}, bone);
    // This frame only moves its contents down by 6 and does not turn them. Two curves, one above
    // and one below, make the flattened ring that reads as a round opening seen at a slant.
    p.at(0, 6, 0, [&] {
        p.shape({{-34, 0}, {-34, -16, 34, -16, 34, 0}, {34, 16, -34, 16, -34, 0}}, lighter(bone, 0.3));
    });
    p.shape({{-25, 5}, {-25, -6, 25, -6, 25, 5}, {25, 16, -25, 16, -25, 5}}, c);
    // The lid lying beside the box, drawn with the same two curves in a frame of its own, so that
    // it can be tilted by itself.
    p.at(20, -26, 24, [&] {
        p.shape({{-28, 0}, {-28, -14, 28, -14, 28, 0}, {28, 14, -28, 14, -28, 0}}, lighter(c, 0.1));
    });
}

void cloth(Pen& p, Color c) { // a bale of brocade
    p.box(-40, -16, 80, 46, 8, c);
    p.disc(-40, 7, 14, lighter(c, 0.15));
    p.disc(-40, 7, 6, darker(c, 0.4));
    // Diamonds described by their top corner: x is the centre line, and the pattern reaches 8 to
    // either side.
    for (const double x : {-14.0, 8.0, 30.0}) p.shape({{x, -4}, {x + 8, 6}, {x, 16}, {x - 8, 6}}, brass);
    p.shape({{-20, 28}, {44, 28}, {44, 44}, {-8, 44}}, lighter(c, 0.2));
}

void lute(Pen& p, Color) { // laid flat, seven strings
    p.at(0, 0, -32, [&] {
        p.shape({{-50, -12}, {-20, -15}, {20, -13}, {50, -15}, {52, 12}, {20, 11}, {-20, 14}, {-50, 10}},
                darker(wood, 0.15));
        // Five lines, 4 apart, from y -8 to 8.
        for (const double y : {-8.0, -4.0, 0.0, 4.0, 8.0}) p.line({{-44, y}, {46, y}}, bone, 1.3, false);
        for (const double x : {-30.0, -10.0, 10.0, 30.0}) p.disc(x, -11, 2, brass);
    });
}

void lantern(Pen& p, Color c) {
    p.line({{0, -52}, {0, -36}}, brass, 4);
    p.shape({{-14, -32}, {-50, -22, -50, 20, -14, 28}, {14, 28}, {50, 20, 50, -22, 14, -32}}, c);
    // The ribs bow outwards in proportion to their distance from the middle. For 20 the ends are
    // at x 10 and the control points at 32, which puts the rib's middle at about 26.5; for 7 it is
    // about 9.3. Negative values give the other side.
    for (const double bend : {20.0, 7.0, -7.0, -20.0})
        p.line({{bend * 0.5, -30}, {bend * 1.6, -14, bend * 1.6, 12, bend * 0.5, 27}}, darker(c, 0.25), 2, false);
    p.shine(0, 0, 26, 0.55);
    // The brass caps follow the ribs, whose ends they finish off.
    p.box(-16, -38, 32, 8, 3, brass);
    p.box(-16, 26, 32, 8, 3, brass);
    for (const double x : {-6.0, 0.0, 6.0}) p.line({{x, 36}, {x, 50}}, brass, 3, false);
}

void firework(Pen& p, Color c) {
    // Twelve rays, 30 degrees apart. Even ones take the figure's colour and end at 42, odd ones
    // are brass and end at 32. The spark is 6 beyond the end in either case, so the two pairs of
    // numbers belong together.
    for (int i = 0; i < 12; ++i)
        p.at(0, 0, i * 30, [&] {
            p.line({{0, -14}, {0, i % 2 ? -32.0 : -42.0}}, i % 2 ? brass : lighter(c, 0.25), 5);
            p.disc(0, i % 2 ? -38.0 : -48.0, 3.4, lighter(brass, 0.4));
        });
    p.shine(0, 0, 24, 1);
}

// ---- buildings and gear ---------------------------------------------------------------------------------------------

void roof(Pen& p, double y, double half, double high, Color c) { // with lifted eaves
    // y is the line the eaves sag to, half is half the width and high the height of the ridge
    // above y. For (6, 42, 20) the ridge is at y -14 and about 17.6 to either side, the lower edge
    // at 10.4, and the lifted tips at x 47 and y 2. The tips therefore reach 12 percent beyond
    // half, which callers must allow for. Also a helper without an entry in the table.
    p.shape({{-half * 0.42, y - high},
             {half * 0.42, y - high},
             {half * 0.6, y - high * 0.3, half * 0.8, y, half * 1.12, y - high * 0.2},
             {half, y + high * 0.22},
             {-half, y + high * 0.22},
             {-half * 1.12, y - high * 0.2},
             {-half * 0.8, y, -half * 0.6, y - high * 0.3, -half * 0.42, y - high}},
            c);
}

void palace(Pen& p, Color c) {
    // Built from below upwards. The lower roof covers the tops of the wall and the pillars. Its
    // ridge is at y -14, and the upper storey, which goes down to -12, is painted over it so that
    // no gap is left.
    p.box(-34, 6, 68, 32, 1, silkRed);
    for (const double x : {-28.0, -11.0, 5.0, 22.0}) p.box(x, 8, 6, 30, 1, lighter(silkRed, 0.25));
    p.box(-44, 36, 88, 10, 2, bone);
    roof(p, 6, 42, 20, c);
    p.box(-18, -24, 36, 12, 1, silkRed);
    roof(p, -22, 28, 16, c);
    p.disc(0, -41, 5, brass);
}

void tower(Pen& p, Color c) { // a pagoda
    p.line({{0, -34}, {0, -48}}, brass, 5);
    const std::array<Vec2, 3> floors{{{18, -24}, {27, -2}, {36, 21}}}; // half a roof, and its height
    // The floors have to go from top to bottom. Each wall is 24 high, and the next roof, whose
    // ridge is 10 above its own y, is painted over the lower part of it: the first wall covers -24
    // to 0 and the second roof begins at -12. In the other order the walls would cover the roofs
    // beneath them.
    for (const auto& [half, y] : floors) {
        // The wall is two thirds as wide as its roof: for a half of 18 it goes from about -11.9 to
        // 11.9.
        p.box(-half * 0.66, y, half * 1.32, 24, 1, bone);
        p.box(-4, y + 8, 8, 14, 3, night);
        roof(p, y, half, 10, c);
    }
    p.box(-38, 43, 76, 6, 2, Color::hex(0x8A8478));
}

void gate(Pen& p, Color c) { // of a city, with its wall
    p.shape({{-48, 44}, {-42, -2}, {42, -2}, {48, 44}}, Color::hex(0x8A8478));
    // The battlements reach down to y 0 and the wall begins at -2, so they join without a seam.
    for (const double x : {-40.0, -24.0, 14.0, 30.0}) p.box(x, -10, 11, 10, 1, Color::hex(0x9A9488));
    p.shape({{-14, 44}, {-14, 14}, {-14, 0, 14, 0, 14, 14}, {14, 44}}, darker(wood, 0.35));
    p.line({{0, 8}, {0, 43}}, night, 2, false);
    p.box(-24, -24, 48, 16, 1, silkRed);
    roof(p, -22, 34, 18, c);
}

void tent(Pen& p, Color c) {
    p.line({{0, -32}, {0, -50}}, wood, 4);
    p.shape({{1, -50}, {22, -44}, {1, -37}}, silkRed);
    p.shape({{0, -34}, {14, -8, 30, 14, 46, 24}, {40, 42}, {-40, 42}, {-46, 24}, {-30, 14, -14, -8, 0, -34}}, c);
    p.shape({{0, -16}, {4, 8, 10, 26, 14, 42}, {-14, 42}, {-10, 26, -4, 8, 0, -16}}, darker(c, 0.65));
    p.line({{-42, 26}, {-14, 32}}, brass, 4, false);
    p.line({{42, 26}, {14, 32}}, brass, 4, false);
}

void banner(Pen& p, Color c) {
    p.line({{-24, -48}, {-24, 50}}, wood, 6);
    p.shape({{-22, -42}, {0, -50, 16, -32, 42, -40}, {36, -22}, {42, -2}, {18, 6, 0, -12, -22, -2}}, c);
    p.disc(6, -22, 9, brass);
    p.disc(-24, -49, 5, brass);
}

void drum(Pen& p, Color) {
    // The feet come first, and the drum hides their upper ends.
    p.both({{16, 36}, {36, 48}, {30, 30}}, wood);
    p.disc(0, 2, 38, silkRed);
    // Twelve studs at radius 34, in the red ring between the skin at 29 and the edge at 38. With a
    // radius of 2.2 they clear both.
    for (int i = 0; i < 12; ++i) p.at(0, 2, i * 30, [&] { p.disc(0, -34, 2.2, brass); });
    p.disc(0, 2, 29, bone);
    p.line({{-24, -18}, {8, 12}}, wood, 6);
    p.line({{24, -18}, {-8, 12}}, wood, 6);
    for (const double x : {-8.0, 8.0}) p.disc(x, 12, 6, silkRed);
}

void anvil(Pen& p, Color) {
    p.shape({{-46, -4},
             {-30, -10},
             {40, -10},
             {40, 2, 22, 8, 14, 10},
             {14, 22},
             {28, 36},
             {-28, 36},
             {-14, 22},
             {-14, 10},
             {-28, 8, -40, 4, -46, -4}},
            darker(steel, 0.35));
    p.at(6, -24, -28, [&] {
        p.box(-3.5, -2, 7, 40, 3, wood);
        p.box(-16, -16, 32, 16, 3, steel);
    });
    // The sparks fly outwards: the far end of each is 1.3 times as far from the middle as the near
    // one, so -26 goes to -33.8 and -34 to -44.2.
    for (const double x : {-26.0, -14.0, -34.0}) p.line({{x, -18}, {x * 1.3, -32}}, Color::hex(0xFFB040), 4, false);
}

void hammer(Pen& p, Color c) {
    p.at(0, 0, 38, [&] {
        p.box(-4.5, -16, 9, 66, 3, wood);
        p.box(-28, -42, 56, 28, 5, c);
        p.box(-28, -42, 10, 28, 3, lighter(c, 0.2));
        p.box(18, -42, 10, 28, 3, lighter(c, 0.2));
    });
}

void gear(Pen& p, Color c) {
    // Eight teeth, reaching inwards to radius 30. The disc of 33 covers their feet and joins them
    // to the wheel.
    for (int i = 0; i < 8; ++i) p.at(0, 0, i * 45, [&] { p.box(-8, -46, 16, 18, 3, c); });
    p.disc(0, 0, 33, c);
    p.disc(0, 0, 14, darker(c, 0.7));
}

void lock(Pen& p, Color c) {
    // The shackle is painted before the body and ends at y 0, behind the body's upper edge at -6,
    // so it looks as if it went in.
    p.line({{-18, 0}, {-18, -18}, {-18, -42, 18, -42, 18, -18}, {18, 0}}, steel, 9);
    p.box(-32, -6, 64, 46, 7, c);
    p.disc(0, 12, 7, night);
    p.line({{0, 14}, {0, 26}}, night, 6, false);
}

void hourglass(Pen& p, Color c) {
    p.shape({{-24, -34},
             {24, -34},
             {24, -14, 6, -8, 6, 0},
             {6, 8, 24, 14, 24, 34},
             {-24, 34},
             {-24, 14, -6, 8, -6, 0},
             {-6, -8, -24, -14, -24, -34}},
            Color::hex(0xBFE0E8));
    // The sand above narrows to the waist at (0, 0), and the heap below lies on the floor of the
    // glass. Glass and sand keep their colours; only the end pieces take the one handed in.
    p.shape({{-16, -20}, {16, -20}, {12, -10, 2, -6, 0, 0}, {-2, -6, -12, -10, -16, -20}}, brass);
    p.shape({{-20, 32}, {-12, 16, 12, 16, 20, 32}}, brass);
    for (const double y : {-42.0, 34.0}) p.box(-32, y, 64, 9, 4, c);
}

void wheel(Pen& p, Color) { // of fortune
    // Four colours, each used twice, so that opposite sectors match. The step of 45 degrees below
    // fits exactly eight entries; another number needs another angle.
    constexpr std::uint32_t sectors[] = {0xC8362A, 0xE6B43C, 0x2F7A9A, 0xF0E4C8,
                                         0xC8362A, 0xE6B43C, 0x2F7A9A, 0xF0E4C8};
    p.disc(0, 4, 42, brass);
    int i = 0;
    // The counter is raised in the argument, before at is entered, so the first sector gets 0
    // degrees and the last 315. A sector spans a little over 44 degrees, which leaves a fine line
    // of brass between neighbours, and the larger disc beneath shows as the rim.
    for (const std::uint32_t colour : sectors)
        p.at(0, 4, 45 * i++, [&] { p.shape({{0, 0}, {-13, -32}, {-6, -36, 6, -36, 13, -32}}, Color::hex(colour)); });
    p.disc(0, 4, 9, brass);
    p.shape({{-8, -50}, {8, -50}, {0, -30}}, silkRed);
}

void stall(Pen& p, Color c) { // a shop with its awning
    p.box(-34, -2, 68, 42, 2, wood);
    p.box(-26, 6, 52, 18, 2, night);
    for (const double x : {-17.0, 0.0, 17.0}) p.disc(x, 17, 6.5, x == 0 ? silkRed : brass);
    p.box(-40, 24, 80, 8, 2, lighter(wood, 0.25));
    for (int i = 0; i < 5; ++i) {
        // Five strips of the awning, 18 apart, with left edges from -45 to 27. Each is 18 wide at
        // the hem and meets the next one there, so the whole runs from -45 to 45. Even strips take
        // the figure's colour, which puts it at both ends.
        const double x = -45 + i * 18;
        p.shape({{x + 4, -34}, {x + 16, -34}, {x + 18, -6}, {x + 18, 6, x, 6, x, -6}}, i % 2 ? bone : c);
    }
}

// ---- people and beasts ----------------------------------------------------------------------------------------------

void person(Pen& p, Color c) { // with a topknot
    // The colour handed in reaches only the clothes. friends and card rely on that to tell people
    // apart, and draw this figure smaller.
    p.shape({{-34, 46}, {-34, 14, -14, 8, 0, 8}, {14, 8, 34, 14, 34, 46}}, c);
    p.line({{-9, 10}, {0, 24}, {9, 10}}, bone, 4, false);
    p.disc(0, -10, 19, Color::hex(0xE8C49A));
    p.shape({{-20, -10}, {-22, -34, 22, -34, 20, -10}, {12, -20, -12, -20, -20, -10}}, night);
    p.disc(0, -36, 8, night);
}

void friends(Pen& p, Color c) {
    // The one behind, smaller and in red, has to come first; the one in the given colour overlaps
    // it.
    p.at(
        -18, -4, 0, [&] { person(p, silkRed); }, 0.78);
    p.at(
        16, 6, 0, [&] { person(p, c); }, 0.86);
}

void beauty(Pen& p, Color c) {
    p.shape({{-36, 46}, {-32, 14, -14, 8, 0, 8}, {14, 8, 32, 14, 36, 46}}, c);
    p.line({{-10, 9}, {0, 26}, {10, 9}}, bone, 5, false);
    p.mirrored([&] { p.disc(17, -30, 11, night); });
    // The hair takes three steps: this mass behind the head, then the face over it, and after that
    // the fringe over the forehead. Swapping them would hide the face or lose the fringe.
    p.shape({{-22, 4}, {-30, -40, 30, -40, 22, 4}}, night);
    p.disc(0, -10, 18, Color::hex(0xF2D2B0));
    p.shape({{-19, -10}, {-16, -34, 16, -34, 19, -10}, {12, -18, 4, -22, 0, -26}, {-4, -22, -12, -18, -19, -10}},
            night);
    p.line({{24, -36}, {38, -44}}, brass, 4);
    p.disc(40, -44, 5, silkRed);
}

void beast(Pen& p, Color c) { // the face of a guardian monster
    p.both({{14, -28}, {26, -56, 44, -44, 40, -22}}, bone);
    p.shape({{0, -38},
             {30, -38, 44, -14, 36, 10},
             {32, 34, 16, 44, 0, 44},
             {-16, 44, -32, 34, -36, 10},
             {-44, -14, -30, -38, 0, -38}},
            c);
    p.both({{6, -8}, {16, -20}, {30, -14}, {18, -2}}, Color::hex(0xFFD860));
    // both is given the points of an outline, so a pair of discs goes through mirrored instead.
    p.mirrored([&] { p.disc(17, -10, 3.4, night); });
    p.shape({{-8, 6}, {0, 0}, {8, 6}, {0, 12}}, darker(c, 0.5));
    p.shape({{-24, 18}, {-8, 14, 8, 14, 24, 18}, {16, 34, -16, 34, -24, 18}}, Color::hex(0x6A1410));
    // The fangs come last, over the open mouth.
    p.both({{10, 16}, {20, 17}, {15, 30}}, lighter(bone, 0.4));
}

void soul(Pen& p, Color c) { // a flame with eyes
    p.shine(0, 6, 48, 0.35);
    p.shape({{4, -50},
             {0, -26, 36, -16, 34, 16},
             {32, 38, 14, 46, 0, 46},
             {-14, 46, -32, 38, -34, 14},
             {-34, -4, -22, -12, -20, -26},
             {-12, -18, -6, -30, 4, -50}},
            c);
    // A paler flame within the first, on which the eyes then stand out.
    p.shape({{2, -14}, {6, 0, 20, 4, 18, 20}, {16, 34, -16, 34, -18, 18}, {-18, 6, -4, 2, 2, -14}}, lighter(c, 0.5));
    p.mirrored([&] { p.disc(7, 16, 3.6, night); });
}

void magpie(Pen& p, Color c) { // a magpie on the wing
    p.shape({{-6, 4}, {-30, 10, -44, 30, -48, 44}, {-30, 34, -14, 28, 2, 20}}, night);
    p.shape({{-12, 6},
             {-6, -16, 14, -26, 26, -20},
             {34, -18, 36, -14, 46, -14},
             {36, -8, 30, 12, 8, 20},
             {0, 22, -10, 18, -12, 6}},
            c);
    p.shape({{2, 4}, {-18, -10, -22, -34, -14, -50}, {2, -36, 18, -20, 16, 0}}, lighter(c, 0.2));
    p.shape({{0, 8}, {8, -2, 20, -2, 24, 6}, {16, 18, 4, 18, 0, 8}}, bone);
    p.disc(28, -14, 2.8, bone);
}

void phoenix(Pen& p, Color) {
    int i = 0;
    // Three tail feathers. Less the 120, the angles are -182, -160 and -138 degrees, so they trail
    // downwards. The body is painted afterwards and covers their roots.
    for (const double turn : {-62.0, -40.0, -18.0})
        p.at(-4, 14, turn - 120, [&] {
            p.line({{0, 0}, {10, -22, -8, -34, 2, -50}}, i % 2 ? brass : silkRed, 6);
            // Feather and tip take opposite colours: red with brass, brass with red, and red with
            // brass again. The count must go up here, after the line above has read it. Since this
            // happens inside the lambda, the pattern needs at to run it once, and before the next
            // pass.
            p.disc(2, -50, 6, i++ % 2 ? silkRed : brass);
        });
    p.shape({{-10, 16},
             {-12, -6, 8, -14, 14, -28},
             {18, -40, 34, -38, 34, -28},
             {44, -24},
             {33, -20},
             {30, 2, 14, 22, -10, 16}},
            Color::hex(0xE0602A));
    p.shape({{4, 6}, {-14, -8, -24, -28, -20, -46}, {-4, -40, 16, -20, 18, -2}}, brass);
    p.disc(28, -29, 2.8, night);
    p.line({{22, -40}, {16, -52}}, silkRed, 4);
}

// ---- signs ----------------------------------------------------------------------------------------------------------

void speech(Pen& p, Color) {
    // The tail is part of the same outline as the bubble, so there is no seam between them.
    p.shape({{-34, -34},
             {34, -34},
             {48, -34, 48, 16, 34, 16},
             {-2, 16},
             {-22, 40},
             {-20, 16},
             {-34, 16},
             {-48, 16, -48, -34, -34, -34}},
            bone);
    for (const double x : {-19.0, 0.0, 19.0}) p.disc(x, -9, 5.5, silkRed);
}

void card(Pen& p, Color c) { // a hero's, on others
    // Two darker cards lie behind, fanned out. The tilt also gives the shift: -16 degrees moves
    // one to x -14.4, and 14 degrees the other to 12.6.
    for (const double turn : {-16.0, 14.0})
        p.at(turn * 0.9, 2, turn, [&] { p.box(-24, -36, 48, 72, 4, darker(c, 0.3)); });
    p.box(-27, -42, 54, 84, 5, brass);
    p.box(-21, -36, 42, 72, 3, c);
    // The hero wears a darker shade of the card's colour; in the same one the clothes would vanish
    // against the card.
    p.at(
        0, 0, 0, [&] { person(p, darker(c, 0.35)); }, 0.62);
}

void podium(Pen& p, Color) {
    // The three steps share the ground line at y 42. Their tops are at 12, 20 and -6, so a change
    // of y needs the opposite change of the height.
    p.box(-44, 12, 30, 30, 2, steel);
    p.box(14, 20, 30, 22, 2, Color::hex(0xC07A40));
    p.box(-16, -6, 32, 48, 2, brass);
    p.shape({{-16, -46}, {16, -46}, {16, -26, 8, -20, 0, -20}, {-8, -20, -16, -26, -16, -46}}, lighter(brass, 0.15));
    p.line({{0, -20}, {0, -9}}, brass, 6);
    p.mirrored([&] { p.line({{17, -42}, {28, -42, 26, -28, 14, -28}}, brass, 4); });
}

void star(Pen& p, Color c) {
    // Points and notches in turn, five of each. moon draws this again at a much smaller scale.
    p.shape({{0, -46}, {13, -16}, {45, -14}, {21, 7}, {28, 39}, {0, 22}, {-28, 39}, {-21, 7}, {-45, -14}, {-13, -16}},
            c);
    p.shine(-10, -16, 16, 0.7);
}

void plus(Pen& p, Color c) {
    p.shape({{-11, -40},
             {11, -40},
             {11, -11},
             {40, -11},
             {40, 11},
             {11, 11},
             {11, 40},
             {-11, 40},
             {-11, 11},
             {-40, 11},
             {-40, -11},
             {-11, -11}},
            c);
}

void dots(Pen& p, Color) {
    for (const double x : {-28.0, 0.0, 28.0}) p.disc(x, 0, 9, bone);
}

void arrowUp(Pen& p, Color c) { p.shape({{0, -42}, {38, -2}, {16, -2}, {16, 40}, {-16, 40}, {-16, -2}, {-38, -2}}, c); }
void arrowDown(Pen& p, Color c) {
    // Half a turn about the origin takes the tip from (0, -42) to (0, 42), so the two arrows
    // cannot drift apart in shape.
    p.at(0, 0, 180, [&] { arrowUp(p, c); });
}
void back(Pen& p, Color c) { // turns back to the left
    p.shape({{-44, -8}, {-8, -40}, {-8, -20}, {30, -20, 44, 4, 36, 38}, {28, 16, 14, 8, -8, 8}, {-8, 26}}, c);
}

void bolt(Pen& p, Color c) { // strength to act
    p.shape({{10, -50}, {-30, 6}, {-6, 6}, {-14, 48}, {30, -12}, {6, -12}, {22, -50}}, c);
}

void flame(Pen& p, Color) {
    p.shape({{2, -50},
             {6, -24, 38, -14, 34, 18},
             {30, 40, 14, 46, 0, 46},
             {-14, 46, -32, 38, -34, 16},
             {-34, -2, -20, -8, -18, -24},
             {-8, -14, -2, -26, 2, -50}},
            Color::hex(0xE8501E));
    p.shape({{2, -12}, {6, 2, 20, 6, 18, 24}, {14, 40, -14, 40, -18, 22}, {-16, 8, -4, 6, 2, -12}},
            Color::hex(0xFFD050));
}

void shardOf(Pen& p, Color c) { // broken off something larger
    p.shape({{-34, -22}, {-4, -44}, {10, -28}, {36, -30}, {28, 2}, {40, 22}, {6, 42}, {-6, 24}, {-38, 28}, {-24, 2}},
            c);
    p.shape({{-20, -14}, {-2, -28}, {6, -6}, {-8, 6}}, lighter(c, 0.35));
    p.shine(-10, -16, 14, 0.6);
}

void mine(Pen& p, Color) { // a pickaxe before ore
    p.shape({{-46, 42}, {-30, 8}, {-8, 0}, {12, 14}, {30, 8}, {46, 42}}, Color::hex(0x6A6460));
    // Lumps of ore, as diamonds reaching 8 from their centres. As in gems, the first entry names
    // the type for the whole list.
    for (const auto& [x, y] : {std::pair{-22.0, 24.0}, {2.0, 30.0}, {24.0, 26.0}})
        p.shape({{x - 8, y}, {x, y - 8}, {x + 8, y}, {x, y + 8}}, brass);
    p.at(4, -14, 30, [&] {
        p.box(-3.5, -20, 7, 56, 2, wood);
        p.shape({{-40, -8}, {-20, -28, 20, -28, 40, -8}, {16, -16, -16, -16, -40, -8}}, steel);
    });
}

// ---- spirits of beasts, and the elements
// ------------------------------------------------------------------------------

void eyes(Pen& p, double x, double y) {
    // x is the distance from the middle line, and the other eye is its mirror image. The caller's
    // face must therefore be centred on x 0. The glint is 1 nearer to the middle in both eyes.
    // Call this after the head has been painted, or the head will cover it.
    p.mirrored([&] {
        p.disc(x, y, 4.2, night);
        p.shine(x - 1, y - 1.5, 2.6, 0.9);
    });
}

void fox(Pen& p, Color c) {
    // Ears and their insides are painted before the head, which then covers their feet.
    p.both({{12, -14}, {22, -50}, {42, -14}}, c);
    p.both({{20, -20}, {24, -38}, {33, -18}}, darker(c, 0.5));
    p.shape({{0, 42}, {-20, 26, -44, 18, -42, -8}, {-34, -30, 34, -30, 42, -8}, {44, 18, 20, 26, 0, 42}}, c);
    p.both({{0, 40}, {16, 24, 36, 16, 40, 2}, {24, 2, 10, 8, 0, 20}}, bone);
    eyes(p, 17, -4);
    p.disc(0, 36, 5, night);
}

void tiger(Pen& p, Color c) {
    p.both({{14, -24}, {18, -46, 42, -46, 40, -18}}, c);
    p.disc(0, 2, 38, c);
    p.shape({{-18, 18}, {-18, 6, 18, 6, 18, 18}, {18, 36, -18, 36, -18, 18}}, bone);
    // The stripes on the forehead draw together downwards: the outer ones go from 9 to 7.2 from
    // the middle.
    for (const double x : {-9.0, 0.0, 9.0}) p.line({{x, -34}, {x * 0.8, -20}}, night, 5, false);
    // Stripes are lines, not filled outlines, so they too are doubled with mirrored.
    p.mirrored([&] {
        p.line({{37, -2}, {26, 2}}, night, 5, false);
        p.line({{35, 14}, {25, 14}}, night, 5, false);
    });
    eyes(p, 14, -4);
    p.shape({{-6, 10}, {6, 10}, {0, 17}}, silkRed);
    p.line({{0, 17}, {0, 25}}, night, 2.5, false);
}

void rabbit(Pen& p, Color c) {
    p.both({{4, -14}, {0, -50, 24, -56, 22, -12}}, c);
    p.both({{9, -18}, {8, -40, 17, -44, 16, -16}}, lighter(silkRed, 0.55));
    p.shape({{0, -22}, {44, -22, 42, 42, 0, 42}, {-42, 42, -44, -22, 0, -22}}, c);
    eyes(p, 14, 6);
    p.shape({{-5, 16}, {5, 16}, {0, 22}}, lighter(silkRed, 0.3));
    p.line({{0, 22}, {0, 29}}, night, 2.5, false);
}

void turtle(Pen& p, Color c) {
    // Legs and head come first, and the shell laid over them hides where they begin. The head is a
    // single shape, since the animal looks to the right.
    p.both({{20, 22}, {44, 26}, {40, 40}, {18, 36}}, jade);
    p.shape({{34, 8}, {38, -14, 56, -8, 50, 12}, {46, 20, 38, 20, 34, 16}}, jade);
    p.disc(45, 2, 2.4, night);
    p.shape({{-44, 26}, {-42, -42, 40, -42, 42, 26}}, c);
    p.shape({{0, -20}, {14, -10}, {14, 6}, {0, 16}, {-14, 6}, {-14, -10}}, lighter(c, 0.3));
    // The seams start at the corners of the middle plate, (14, -10) and (14, 6), and have to move
    // with it.
    p.mirrored([&] {
        p.line({{14, -10}, {28, -18}}, darker(c, 0.5), 3, false);
        p.line({{14, 6}, {34, 14}}, darker(c, 0.5), 3, false);
    });
    p.box(-46, 22, 90, 8, 4, darker(c, 0.2));
}

void deer(Pen& p, Color c) {
    p.mirrored([&] {
        p.line({{8, -20}, {14, -34, 26, -34, 28, -50}}, wood, 5);
        p.line({{19, -34}, {34, -36}}, wood, 5);
    });
    p.both({{12, -10}, {36, -24}, {30, -4}}, c);
    p.shape({{0, -24}, {24, -24, 20, 8, 12, 26}, {10, 44, -10, 44, -12, 26}, {-20, 8, -24, -24, 0, -24}}, c);
    eyes(p, 11, -2);
    p.disc(0, 33, 6, night);
}

void rhino(Pen& p, Color c) {
    p.both({{14, -26}, {30, -44}, {34, -18}}, c);
    p.shape({{0, -30}, {40, -30, 36, 10, 26, 28}, {22, 44, -22, 44, -26, 28}, {-36, 10, -40, -30, 0, -30}}, c);
    p.shape({{-9, 20}, {-4, -8, 0, -18, 2, -28}, {8, -10, 10, 4, 9, 20}}, bone);
    eyes(p, 20, 0);
    p.mirrored([&] { p.disc(13, 32, 3, night); });
}

void carp(Pen& p, Color c) {
    p.shape({{-18, 8}, {-46, -10}, {-38, 14}, {-48, 36}, {-16, 20}}, lighter(c, 0.25));
    p.shape({{-22, 14}, {-10, -22, 26, -32, 46, -6}, {36, 22, 0, 36, -22, 14}}, c);
    p.shape({{-2, -18}, {6, -38}, {24, -22}}, lighter(c, 0.25));
    // Each row of scales is an arc from y -10 to 16 that swells 6 to the right at its middle.
    for (const double x : {-6.0, 6.0, 18.0})
        p.line({{x, -10}, {x + 8, 0, x + 8, 8, x, 16}}, darker(c, 0.4), 2.4, false);
    p.disc(34, -8, 4, bone);
    p.disc(35, -8, 2, night);
}

void wave(Pen& p, Color) {
    const Color sea = Color::hex(0x2F86C8);
    p.shape({{-48, 38},
             {-46, -10, -22, -46, 14, -42},
             {40, -38, 46, -14, 30, -6},
             {32, -22, 12, -26, 4, -8},
             {0, 10, 20, 24, 48, 20},
             {48, 38}},
            sea);
    p.line({{-34, 28}, {-30, -6, -14, -30, 10, -31}}, lighter(sea, 0.6), 5, false);
    for (const auto& [x, y] : {std::pair{32.0, -26.0}, {42.0, -34.0}, {26.0, 4.0}}) p.disc(x, y, 4, lighter(sea, 0.7));
}

void gust(Pen& p, Color) {
    const Color air = Color::hex(0x8AE0C8);
    // Each streak starts as a straight line and ends in a curl; the control points lie beyond the
    // end to bring it round.
    p.line({{-44, -12}, {16, -12}, {44, -12, 36, -46, 14, -34}}, air, 8);
    p.line({{-34, 6}, {26, 6}, {52, 6, 46, 34, 26, 26}}, air, 8);
    p.line({{-44, 24}, {0, 24}, {18, 24, 16, 46, 0, 42}}, air, 8);
}

void rock(Pen& p, Color) {
    const Color stone = Color::hex(0x9A7A5A);
    p.shape({{-46, 38}, {-28, -6}, {-14, 4}, {4, -42}, {26, -2}, {34, -8}, {46, 38}}, stone);
    p.shape({{4, -42}, {12, -12}, {-2, 6}, {8, 38}, {-24, 38}, {-14, 4}}, lighter(stone, 0.2));
    p.line({{-44, 42}, {-20, 38}, {0, 44}, {24, 38}, {44, 42}}, Color::hex(0xFFB050), 5);
}

void moon(Pen& p, Color) {
    const Color violet = Color::hex(0x9A70E8);
    // Two curves between the same two ends. At the middle the outer one is at x -33.5 and the
    // inner one at -8, and the difference is the thickness of the crescent.
    p.shape({{10, -44}, {-48, -40, -48, 40, 10, 44}, {-14, 24, -14, -24, 10, -44}}, lighter(violet, 0.35));
    // The third number is the scale: at 0.3 the star's upper point is 13.8 from its centre instead
    // of 46.
    for (const auto& [x, y, size] : {std::tuple{24.0, -18.0, 0.3}, {34.0, 14.0, 0.22}, {12.0, 4.0, 0.18}})
        p.at(
            x, y, 0, [&] { star(p, lighter(violet, 0.5)); }, size);
}

void venom(Pen& p, Color) { // a flask that bubbles over
    const Color green = Color::hex(0x6AC040);
    p.shape({{-9, -34}, {9, -34}, {9, -12}, {40, 14, 34, 44, 0, 44}, {-34, 44, -40, 14, -9, -12}}, green);
    p.box(-14, -42, 28, 10, 4, wood);
    p.mirrored([&] { p.disc(9, 18, 5.5, night); });
    p.shape({{-7, 30}, {7, 30}, {5, 38}, {-5, 38}}, night);
    p.shine(-14, 4, 10, 0.6);
}

void dragonBoat(Pen& p, Color c) { // under way to the right, with its drummer and rowers
    // Oars and crew are painted before the hull, which hides the rowers from the waist down. The
    // oars end at y 26, below the hull's deepest edge at about 18, so their blades show in the
    // water.
    for (const double x : {-22.0, -4.0, 14.0}) {
        p.line({{x + 4, -4}, {x - 12, 26}}, wood, 4);
        p.disc(x, -16, 6, bone);
        p.box(x - 6, -10, 12, 12, 4, silkRed);
    }
    p.shape({{-52, -22}, {-44, 26, 30, 30, 44, -8}, {36, -4, -30, 0, -40, -2}, {-46, -8}}, c);
    p.line({{-40, 6}, {-14, 16, 16, 14, 36, 2}}, brass, 4, false);
    p.shape({{34, -4}, {34, -26, 40, -34, 52, -30}, {58, -24}, {50, -18}, {46, -14, 46, -10, 44, -4}}, brass);
    p.line({{40, -30}, {32, -42}}, brass, 4);
    p.disc(46, -26, 3, night);
    p.shape({{54, -22}, {60, -16}, {52, -18}}, silkRed);
}

void leaf(Pen& p, Color c) {
    p.shape({{-40, 40}, {-46, -10, -6, -44, 44, -44}, {42, 4, 12, 40, -40, 40}}, c);
    p.line({{-40, 40}, {-10, 10, 10, -12, 34, -34}}, lighter(c, 0.5), 3.5, false);
    // Pairs of side veins starting on the diagonal of the leaf. For 2 they run from (2, -2) to
    // (-2, -20) and to (20, 2), which are mirror images across that diagonal.
    for (const double at : {-14.0, 2.0, 18.0}) {
        p.line({{at, -at}, {at - 4, -at - 18}}, lighter(c, 0.4), 2.4, false);
        p.line({{at, -at}, {at + 18, -at + 4}}, lighter(c, 0.4), 2.4, false);
    }
}

// The names callers use, which are case-sensitive and not in every case the function's: "up",
// "down" and "shard" differ. A new figure needs a line here to be found, and a repeated key is
// dropped without an error. The table is built during static initialisation, so code that runs
// before main in another source file must not count on it.
const std::map<std::string, Draw> all{
    {"coin", coin},
    {"ingot", ingot},
    {"gem", gem},
    {"pearl", pearl},
    {"gems", gems},
    {"gemBag", gemBag},
    {"gemChest", gemChest},
    {"chest", chest},
    {"openChest", openChest},
    {"key", key},
    {"bag", bag},
    {"jar", jar},
    {"gift", gift},
    {"envelope", envelope},
    {"letter", letter},
    {"scroll", scroll},
    {"list", list},
    {"calendar", calendar},
    {"book", book},
    {"map", map},
    {"ticket", ticket},
    {"sword", sword},
    {"swords", swords},
    {"sabre", sabre},
    {"halberd", halberd},
    {"spear", spear},
    {"axe", axe},
    {"bow", bow},
    {"mace", mace},
    {"armour", armour},
    {"robe", robe},
    {"helmet", helmet},
    {"shield", shield},
    {"wings", wings},
    {"horse", horse},
    {"fan", fan},
    {"roundFan", roundFan},
    {"gourd", gourd},
    {"bun", bun},
    {"mooncake", mooncake},
    {"dumpling", dumpling},
    {"bowl", bowl},
    {"flower", flower},
    {"heart", heart},
    {"crown", crown},
    {"hairpin", hairpin},
    {"rouge", rouge},
    {"cloth", cloth},
    {"lute", lute},
    {"lantern", lantern},
    {"firework", firework},
    {"palace", palace},
    {"tower", tower},
    {"gate", gate},
    {"tent", tent},
    {"banner", banner},
    {"drum", drum},
    {"anvil", anvil},
    {"hammer", hammer},
    {"gear", gear},
    {"lock", lock},
    {"hourglass", hourglass},
    {"wheel", wheel},
    {"stall", stall},
    {"person", person},
    {"friends", friends},
    {"beauty", beauty},
    {"beast", beast},
    {"soul", soul},
    {"magpie", magpie},
    {"phoenix", phoenix},
    {"speech", speech},
    {"card", card},
    {"podium", podium},
    {"star", star},
    {"plus", plus},
    {"dots", dots},
    {"up", arrowUp},
    {"down", arrowDown},
    {"back", back},
    {"bolt", bolt},
    {"flame", flame},
    {"shard", shardOf},
    {"mine", mine},
    {"fox", fox},
    {"tiger", tiger},
    {"rabbit", rabbit},
    {"turtle", turtle},
    {"deer", deer},
    {"rhino", rhino},
    {"carp", carp},
    {"wave", wave},
    {"gust", gust},
    {"rock", rock},
    {"moon", moon},
    {"venom", venom},
    {"leaf", leaf},
    {"dragonBoat", dragonBoat},
};

} // namespace

// Tells whether draw can be called with this name; ask here first when the name comes from data.
bool things::exists(const std::string& name) { return all.contains(name); }

std::vector<std::string> things::names() {
    // A new list on every call, in the order of the map: sorted by character code, so capitals
    // come before small letters, and "gemBag" before "gems".
    std::vector<std::string> names;
    for (const auto& [name, draw] : all) names.push_back(name);
    return names;
}

void things::draw(const std::string& name, Sheet& sheet, Color colour, Vec2 centre, double scale) {
    Pen pen(sheet);
    // The outermost frame: it moves the figure's origin to centre and multiplies its measures by
    // scale. With centre (200, 100) and scale 2, a point at (-8, -8) lands on (184, 84). The
    // look-up happens inside, and an unknown name makes all.at throw std::out_of_range. The colour
    // has no effect on figures that keep their own.
    pen.at(
        centre.x, centre.y, 0, [&] { all.at(name)(pen, colour); }, scale);
}
