// Signs that tell what a button does.
#include "art/things/kinds.h"

namespace things {
namespace {

void speech(Pen& p, Color) {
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

void podium(Pen& p, Color) {
    p.box(-44, 12, 30, 30, 2, steel);
    p.box(14, 20, 30, 22, 2, Color::hex(0xC07A40));
    // All three blocks end at y 42 and differ only in where they start. The middle one comes last
    // and covers 2 units of its neighbours on each side, so no gap shows.
    p.box(-16, -6, 32, 48, 2, brass);
    p.shape({{-16, -46}, {16, -46}, {16, -26, 8, -20, 0, -20}, {-8, -20, -16, -26, -16, -46}}, lighter(brass, 0.15));
    p.line({{0, -20}, {0, -9}}, brass, 6);
    p.mirrored([&] { p.line({{17, -42}, {28, -42, 26, -28, 14, -28}}, brass, 4); });
}

// Twelve corners made of two numbers, 11 for half the thickness and 40 for the reach. Each must be
// changed wherever it occurs, or the arms become uneven.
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

// Reuses arrowUp, half a turn round, so that the two buttons cannot drift apart in shape.
void arrowDown(Pen& p, Color c) {
    p.at(0, 0, 180, [&] { arrowUp(p, c); });
}

void back(Pen& p, Color c) { // turns back to the left
    p.shape({{-44, -8}, {-8, -40}, {-8, -20}, {30, -20, 44, 4, 36, 38}, {28, 16, 14, 8, -8, 8}, {-8, 26}}, c);
}

void shardOf(Pen& p, Color c) { // broken off something larger
    p.shape({{-34, -22}, {-4, -44}, {10, -28}, {36, -30}, {28, 2}, {40, 22}, {6, 42}, {-6, 24}, {-38, 28}, {-24, 2}},
            c);
    p.shape({{-20, -14}, {-2, -28}, {6, -6}, {-8, 6}}, lighter(c, 0.35));
    p.shine(-10, -16, 14, 0.6);
}

void mine(Pen& p, Color) { // a pickaxe before ore
    p.shape({{-46, 42}, {-30, 8}, {-8, 0}, {12, 14}, {30, 8}, {46, 42}}, Color::hex(0x6A6460));
    // Each fleck is a diamond 8 units out from its centre in four directions, so one pair of
    // numbers places it.
    for (const auto& [x, y] : {std::pair{-22.0, 24.0}, {2.0, 30.0}, {24.0, 26.0}})
        p.shape({{x - 8, y}, {x, y - 8}, {x + 8, y}, {x, y + 8}}, brass);
    // The pickaxe follows the ore because it lies in front of it, with the handle under its own
    // head.
    p.at(4, -14, 30, [&] {
        p.box(-3.5, -20, 7, 56, 2, wood);
        p.shape({{-40, -8}, {-20, -28, 20, -28, 40, -8}, {16, -16, -16, -16, -40, -8}}, steel);
    });
}

} // namespace

// The names that callers use differ from the functions in places: "up" is arrowUp, "down" is
// arrowDown and "shard" is shardOf.
Kind signs() {
    return {{"speech", speech},  {"podium", podium}, {"plus", plus},     {"dots", dots}, {"up", arrowUp},
            {"down", arrowDown}, {"back", back},     {"shard", shardOf}, {"mine", mine}};
}

} // namespace things
