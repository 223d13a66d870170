// Letters, books, maps: what is written or drawn on.
#include "art/things/kinds.h"

#include <initializer_list>

namespace things {
namespace {

void letter(Pen& p, Color) {
    p.box(-44, -30, 88, 62, 4, bone);
    p.shape({{-44, -28}, {44, -28}, {0, 12}}, lighter(bone, 0.3));
    // The seal spans y -4 to 20 and so covers the tip of the flap at y 12; it has to come after
    // the flap.
    p.disc(0, 8, 12, silkRed);
    p.disc(0, 8, 6, lighter(silkRed, 0.15));
}

// Shared by scroll and book. Each value in `lines` is the height of one stroke, and an empty list
// paints nothing.
void writing(Pen& p, double left, double right, std::initializer_list<double> lines) {
    for (const double y : lines) p.line({{left, y}, {right, y}}, mixed(wood, bone, 0.3), 3.5, false);
}

void scroll(Pen& p, Color c) {
    p.box(-30, -32, 60, 66, 2, bone);
    writing(p, -20, 20, {-14, -3, 8, 19});
    // The rollers follow the sheet to hide its cut ends at y -32 and 34. The rod reaches 44 to
    // either side and the coloured roll only 34, which leaves a knob of 10 at each end.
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
        // The test sees `row` before it is raised, so rows 0 and 1 get a tick and row 2 stays
        // open.
        if (row++ < 2) p.line({{-25, y - 1}, {-19, y + 5}, {-9, y - 9}}, silkRed, 5, false);
    }
}

void calendar(Pen& p, Color) {
    p.box(-38, -34, 76, 76, 6, bone);
    p.box(-38, -34, 76, 22, 6, silkRed);
    for (const double x : {-20.0, 20.0}) p.box(x - 4, -46, 8, 20, 4, brass);
    // Comparing doubles is exact here, as x and y come straight from these lists. If 8 or 14 is
    // dropped from them, no day is marked.
    for (const double x : {-24.0, -8.0, 8.0, 24.0})
        for (const double y : {0.0, 14.0, 28.0})
            p.disc(x, y, y == 14 && x == 8 ? 6.5 : 3.2, y == 14 && x == 8 ? silkRed : mixed(wood, bone, 0.4));
}

void book(Pen& p, Color c) { // bound with thread
    p.at(0, 0, -6, [&] {
        p.box(-30, -40, 68, 84, 3, bone);
        // The cover lies 6 to 8 left of the pages and 4 higher, so the paper shows along the right
        // and lower edges.
        p.box(-36, -44, 66, 84, 3, c);
        p.box(-4, -34, 22, 46, 2, bone);
        writing(p, 2, 12, {-26, -17, -8, 1});
        for (const double y : {-34.0, -14.0, 6.0, 26.0}) p.line({{-36, y}, {-26, y}}, bone, 2.6, false);
        p.line({{-26, -43}, {-26, 39}}, bone, 2.6, false);
    });
}

void map(Pen& p, Color) { // unrolled: a river, a road, a flag
    p.shape({{-44, -34}, {-16, -26}, {14, -36}, {44, -28}, {44, 34}, {14, 28}, {-16, 38}, {-44, 30}}, bone);
    p.line({{-16, -24}, {-16, 36}}, darker(bone, 0.2), 2, false);
    p.line({{14, -34}, {14, 26}}, darker(bone, 0.2), 2, false);
    p.line({{-40, -12}, {-20, -20, -8, 6, 12, -6}, {24, -14, 34, -6, 42, -10}}, Color::hex(0x4A90B8), 6, false);
    // The road's height follows from x: -34 gives 7.8 and -9 gives 15.3, climbing down towards the
    // foot of the flag at (2, 16).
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

} // namespace

Kind papers() {
    return {{"letter", letter}, {"scroll", scroll}, {"list", list},    {"calendar", calendar},
            {"book", book},     {"map", map},       {"ticket", ticket}};
}

} // namespace things
