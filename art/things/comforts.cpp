// Food, flowers, jewels, music: what is given and enjoyed.
#include "art/things/kinds.h"

namespace things {
namespace {

// Each call paints over the ones before it, and y grows downwards. The upper disc ends at y 4 and
// the lower one begins at y -7; the third, from -5 to 43 in the same colour, covers the foot of
// the upper disc and joins the two into one body.
void gourd(Pen& p, Color c) { // with an elixir
    p.disc(0, 20, 27, c);
    p.disc(0, -14, 18, c);
    p.disc(0, 19, 24, c);
    p.box(-5, -44, 10, 14, 3, wood);
    p.line({{-14, 0}, {-6, 4, 6, 4, 14, 0}}, silkRed, 6);
    p.line({{10, 2}, {18, 10}, {14, 24}}, silkRed, 4);
    p.shine(-10, 10, 13, 0.6);
    p.shine(-7, -20, 9, 0.6);
}

// The caller's colour is ignored, yet the parameter has to stay, since the table below takes only
// functions that fit Draw.
void bun(Pen& p, Color) { // two, steaming
    p.both({{6, 30}, {2, 2, 30, -4, 40, 14}, {46, 22, 44, 32, 36, 32}}, bone);
    p.shape({{-30, 34}, {-38, -4, -8, -18, 0, -20}, {8, -18, 38, -4, 30, 34}}, lighter(bone, 0.25));
    for (const double x : {-8.0, 0.0, 8.0}) p.line({{0, -16}, {x, -4}}, darker(bone, 0.25), 2.6, false);
    // The board starts at y 32 and the front bun ends at y 34; painted later, the board covers
    // that edge and leaves no gap under the bun.
    p.box(-46, 32, 92, 10, 4, wood);
    for (const double x : {-14.0, 14.0})
        p.line({{x, -24}, {x - 8, -32, x + 8, -38, x, -46}}, faint(colors::white, 0.7), 4, false);
}

void mooncake(Pen& p, Color c) {
    // Twelve steps of 30 close the ring. Neighbouring discs lie 2 * 33 * sin 15 degrees, about 17,
    // apart and are 20 across, so they overlap into an unbroken scalloped rim; the disc of radius
    // 35 then hides their inner parts.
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
    // The dumplings reach from y -18 to 6 and must come before the bowl, whose rim at y -2 cuts
    // them off so that they seem to float.
    for (const double x : {-20.0, 0.0, 20.0}) p.disc(x, -6, 12, lighter(bone, 0.4));
    p.shape({{-46, -2}, {46, -2}, {42, 34, 20, 42, 0, 42}, {-20, 42, -42, 34, -46, -2}}, silkRed);
    p.line({{-44, 4}, {44, 4}}, brass, 5, false);
    p.line({{28, -12}, {44, -44}}, wood, 5);
}

void flower(Pen& p, Color c) {
    p.line({{0, 46}, {-4, 30, -4, 20, 0, 8}}, jade, 5);
    p.shape({{-3, 30}, {-14, 14, -34, 18, -38, 26}, {-24, 36, -12, 36, -3, 30}}, jade);
    for (int i = 0; i < 5; ++i)
        p.at(0, -10, i * 72, [&] {
            p.shape({{0, 0}, {-20, -12, -16, -34, 0, -32}, {16, -34, 20, -12, 0, 0}}, lighter(c, 0.3));
        });
    // Comes last to hide the point where all five petals start.
    p.disc(0, -10, 8, brass);
}

void heart(Pen& p, Color c) {
    // Runs from the lower tip up the left side to the notch at (0, -20) and down the right. The
    // right half is the left with x negated, so a change on one side needs its twin on the other.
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
    for (const double x : {-22.0, 0.0, 22.0}) p.disc(x, 24, 4, x == 0 ? jade : silkRed);
    for (const double x : {-32.0, 32.0}) p.line({{x, 32}, {x, 46}}, lighter(bone, 0.5), 4, false);
}

void hairpin(Pen& p, Color c) {
    p.at(0, 0, 45, [&] {
        p.box(-3.5, -18, 7, 70, 3, lighter(c, 0.25));
        for (int i = 0; i < 5; ++i) p.at(0, -28, i * 72, [&] { p.disc(0, -11, 9, lighter(c, 0.35)); });
        p.disc(0, -28, 7, silkRed);
    });
    // The pendant stays outside the slanted block so that it hangs straight down; it has to be
    // moved by hand if the pin's slant changes.
    p.line({{22, -12}, {24, 6}}, brass, 3, false);
    p.disc(24, 12, 5, silkRed);
}

void rouge(Pen& p, Color c) { // a small round box, open
    p.shape({{-34, 6}, {-30, 40, 30, 40, 34, 6}}, bone);
    p.at(0, 6, 0, [&] {
        p.shape({{-34, 0}, {-34, -16, 34, -16, 34, 0}, {34, 16, -34, 16, -34, 0}}, lighter(bone, 0.3));
    });
    p.shape({{-25, 5}, {-25, -6, 25, -6, 25, 5}, {25, 16, -25, 16, -25, 5}}, c);
    p.at(20, -26, 24, [&] {
        p.shape({{-28, 0}, {-28, -14, 28, -14, 28, 0}, {28, 14, -28, 14, -28, 0}}, lighter(c, 0.1));
    });
}

void cloth(Pen& p, Color c) { // a bale of brocade
    p.box(-40, -16, 80, 46, 8, c);
    p.disc(-40, 7, 14, lighter(c, 0.15));
    p.disc(-40, 7, 6, darker(c, 0.4));
    for (const double x : {-14.0, 8.0, 30.0}) p.shape({{x, -4}, {x + 8, 6}, {x, 16}, {x - 8, 6}}, brass);
    p.shape({{-20, 28}, {44, 28}, {44, 44}, {-8, 44}}, lighter(c, 0.2));
}

void lute(Pen& p, Color) { // laid flat, seven strings
    p.at(0, 0, -32, [&] {
        p.shape({{-50, -12}, {-20, -15}, {20, -13}, {50, -15}, {52, 12}, {20, 11}, {-20, 14}, {-50, 10}},
                darker(wood, 0.15));
        for (const double y : {-8.0, -4.0, 0.0, 4.0, 8.0}) p.line({{-44, y}, {46, y}}, bone, 1.3, false);
        for (const double x : {-30.0, -10.0, 10.0, 30.0}) p.disc(x, -11, 2, brass);
    });
}

void lantern(Pen& p, Color c) {
    p.line({{0, -52}, {0, -36}}, brass, 4);
    p.shape({{-14, -32}, {-50, -22, -50, 20, -14, 28}, {14, 28}, {50, 20, 50, -22, 14, -32}}, c);
    // The ends sit at half of `bend` and the handles at 1.6 times it, so the ribs bulge with the
    // paper: 20 gives (10 + 32 * 3 + 32 * 3 + 10) / 8 = 26.5 in the middle, inside the body's 41.
    for (const double bend : {20.0, 7.0, -7.0, -20.0})
        p.line({{bend * 0.5, -30}, {bend * 1.6, -14, bend * 1.6, 12, bend * 0.5, 27}}, darker(c, 0.25), 2, false);
    p.shine(0, 0, 26, 0.55);
    // Both caps follow the body and ribs because they hide their cut ends.
    p.box(-16, -38, 32, 8, 3, brass);
    p.box(-16, 26, 32, 8, 3, brass);
    for (const double x : {-6.0, 0.0, 6.0}) p.line({{x, 36}, {x, 50}}, brass, 3, false);
}

void firework(Pen& p, Color c) {
    // Long and short rays take turns. The count must stay even, or two long ones would meet where
    // the ring closes.
    for (int i = 0; i < 12; ++i)
        p.at(0, 0, i * 30, [&] {
            p.line({{0, -14}, {0, i % 2 ? -32.0 : -42.0}}, i % 2 ? brass : lighter(c, 0.25), 5);
            p.disc(0, i % 2 ? -38.0 : -48.0, 3.4, lighter(brass, 0.4));
        });
    p.shine(0, 0, 24, 1);
}

} // namespace

// The painters are local to this file, so this table is the only way to reach them. Scenes ask for
// things by string, which means that the compiler won't notice a renamed entry.
Kind comforts() {
    return {{"gourd", gourd},   {"bun", bun},     {"mooncake", mooncake}, {"dumpling", dumpling}, {"bowl", bowl},
            {"flower", flower}, {"heart", heart}, {"crown", crown},       {"hairpin", hairpin},   {"rouge", rouge},
            {"cloth", cloth},   {"lute", lute},   {"lantern", lantern},   {"firework", firework}};
}

} // namespace things
