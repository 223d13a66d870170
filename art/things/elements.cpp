// Wind, water, stone: what strategies and spirits call up.
#include "art/things/kinds.h"

#include <tuple>

namespace things {
namespace {

// Five outer and five inner corners take turns, and the left half is the right with x negated.
// moon paints this same star, so a change here shows there too.
void star(Pen& p, Color c) {
    p.shape({{0, -46}, {13, -16}, {45, -14}, {21, 7}, {28, 39}, {0, 22}, {-28, 39}, {-21, 7}, {-45, -14}, {-13, -16}},
            c);
    p.shine(-10, -16, 16, 0.7);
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
    // The bright core comes second and stays inside the outer flame: its tip is at y -12 against
    // -50.
    p.shape({{2, -12}, {6, 2, 20, 6, 18, 24}, {14, 40, -14, 40, -18, 22}, {-16, 8, -4, 6, 2, -12}},
            Color::hex(0xFFD050));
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
    // The loop takes its element type from the first pair, the only one that names it; the bare
    // braces after it are converted to that type.
    for (const auto& [x, y] : {std::pair{32.0, -26.0}, {42.0, -34.0}, {26.0, 4.0}}) p.disc(x, y, 4, lighter(sea, 0.7));
}

void gust(Pen& p, Color) {
    const Color air = Color::hex(0x8AE0C8);
    p.line({{-44, -12}, {16, -12}, {44, -12, 36, -46, 14, -34}}, air, 8);
    p.line({{-34, 6}, {26, 6}, {52, 6, 46, 34, 26, 26}}, air, 8);
    p.line({{-44, 24}, {0, 24}, {18, 24, 16, 46, 0, 42}}, air, 8);
}

void rock(Pen& p, Color) {
    const Color stone = Color::hex(0x9A7A5A);
    p.shape({{-46, 38}, {-28, -6}, {-14, 4}, {4, -42}, {26, -2}, {34, -8}, {46, 38}}, stone);
    // The lit face shares the summit (4, -42) and the notch (-14, 4) with the outline above, so
    // those points must be moved in both.
    p.shape({{4, -42}, {12, -12}, {-2, 6}, {8, 38}, {-24, 38}, {-14, 4}}, lighter(stone, 0.2));
    p.line({{-44, 42}, {-20, 38}, {0, 44}, {24, 38}, {44, 42}}, Color::hex(0xFFB050), 5);
}

void moon(Pen& p, Color) {
    const Color violet = Color::hex(0x9A70E8);
    p.shape({{10, -44}, {-48, -40, -48, 40, 10, 44}, {-14, 24, -14, -24, 10, -44}}, lighter(violet, 0.35));
    // The third number is the star's size: star reaches 46 up from its middle, so 0.3 leaves about
    // 14.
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

void leaf(Pen& p, Color c) {
    p.shape({{-40, 40}, {-46, -10, -6, -44, 44, -44}, {42, 4, 12, 40, -40, 40}}, c);
    p.line({{-40, 40}, {-10, 10, 10, -12, 34, -34}}, lighter(c, 0.5), 3.5, false);
    // Each pair of veins starts on the diagonal, at (at, -at), and the second is the first
    // mirrored across it: for 2 they run from (2, -2) to (-2, -20) and to (20, 2).
    for (const double at : {-14.0, 2.0, 18.0}) {
        p.line({{at, -at}, {at - 4, -at - 18}}, lighter(c, 0.4), 2.4, false);
        p.line({{at, -at}, {at + 18, -at + 4}}, lighter(c, 0.4), 2.4, false);
    }
}

} // namespace

// The order of the entries carries no meaning in this file, but a painter left out here can't be
// reached from outside.
Kind elements() {
    return {{"star", star}, {"bolt", bolt}, {"flame", flame}, {"wave", wave}, {"gust", gust},
            {"rock", rock}, {"moon", moon}, {"venom", venom}, {"leaf", leaf}};
}

} // namespace things
