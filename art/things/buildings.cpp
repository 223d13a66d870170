// Buildings, and the gear that stands in and before them.
#include "art/things/kinds.h"

#include <array>

namespace things {
namespace {

// y is the line of the eaves, half the nominal half width, high the rise to the ridge. The tips go
// beyond half: for the palace's lower roof (6, 42, 20) the ridge is at 6 - 20 = -14 and the tips
// at 42 * 1.12 = 47 to either side. Paint walls first, as the roof is meant to cover their tops.
void roof(Pen& p, double y, double half, double high, Color c) { // with lifted eaves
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
    p.box(-34, 6, 68, 32, 1, silkRed);
    for (const double x : {-28.0, -11.0, 5.0, 22.0}) p.box(x, 8, 6, 30, 1, lighter(silkRed, 0.25));
    p.box(-44, 36, 88, 10, 2, bone);
    roof(p, 6, 42, 20, c);
    // The upper wall ends at -12, two units below the lower ridge at -14, so no gap opens between
    // the storeys. Moving either roof needs the same check.
    p.box(-18, -24, 36, 12, 1, silkRed);
    roof(p, -22, 28, 16, c);
    p.disc(0, -41, 5, brass);
}

void tower(Pen& p, Color c) { // a pagoda
    p.line({{0, -34}, {0, -48}}, brass, 5);
    const std::array<Vec2, 3> floors{{{18, -24}, {27, -2}, {36, 21}}}; // half a roof, and its height
    // From the top down, so that a lower roof covers the foot of the wall above: the first wall
    // ends at -24 + 24 = 0, and the next ridge is at -2 - 10 = -12. In reverse order the walls
    // would lie over the roofs.
    for (const auto& [half, y] : floors) {
        p.box(-half * 0.66, y, half * 1.32, 24, 1, bone);
        p.box(-4, y + 8, 8, 14, 3, night);
        roof(p, y, half, 10, c);
    }
    p.box(-38, 43, 76, 6, 2, Color::hex(0x8A8478));
}

void gate(Pen& p, Color c) { // of a city, with its wall
    p.shape({{-48, 44}, {-42, -2}, {42, -2}, {48, 44}}, Color::hex(0x8A8478));
    // The wide gap between the second and third battlement is the place of the gatehouse.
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
    // Painted over the canvas in a much darker shade of it, which makes it read as an opening.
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
    p.both({{16, 36}, {36, 48}, {30, 30}}, wood);
    p.disc(0, 2, 38, silkRed);
    // The red disc of 38 and the skin of 29 leave a ring 9 wide. Studs at 34 with a radius of 2.2
    // take up 31.8 to 36.2, so they sit inside it; 12 * 30 degrees close the circle.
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
    // The upper end is at 1.3 times the lower x, so the sparks spread: -14 goes to -18.2, but -34
    // to -44.2.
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
    // The teeth reach from 28 to 46 out from the centre. The disc of 33 hides their inner ends and
    // leaves 13 standing out.
    for (int i = 0; i < 8; ++i) p.at(0, 0, i * 45, [&] { p.box(-8, -46, 16, 18, 3, c); });
    p.disc(0, 0, 33, c);
    p.disc(0, 0, 14, darker(c, 0.7));
}

void lock(Pen& p, Color c) {
    // The shackle's ends run down to y = 0, under the body that starts at -6, so no gap shows.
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
    // The sand has to keep within the glass, which narrows to 6 on either side at the middle.
    p.shape({{-16, -20}, {16, -20}, {12, -10, 2, -6, 0, 0}, {-2, -6, -12, -10, -16, -20}}, brass);
    p.shape({{-20, 32}, {-12, 16, 12, 16, 20, 32}}, brass);
    for (const double y : {-42.0, 34.0}) p.box(-32, y, 64, 9, 4, c);
}

void wheel(Pen& p, Color) { // of fortune
    constexpr std::uint32_t sectors[] = {0xC8362A, 0xE6B43C, 0x2F7A9A, 0xF0E4C8,
                                         0xC8362A, 0xE6B43C, 0x2F7A9A, 0xF0E4C8};
    p.disc(0, 4, 42, brass);
    int i = 0;
    // Eight colours at 45 degrees fill the circle; another number of them needs another angle. A
    // sector is 2 * atan(13 / 32) = 44 degrees wide, so neighbours nearly touch. i++ is an
    // argument of p.at, outside the lambda, and so moves on once per sector.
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
    // Strips 18 wide at the hem run from -45 to 45. With an odd number of them, both outer ones
    // take the stall's colour.
    for (int i = 0; i < 5; ++i) {
        const double x = -45 + i * 18;
        p.shape({{x + 4, -34}, {x + 16, -34}, {x + 18, -6}, {x + 18, 6, x, 6, x, -6}}, i % 2 ? bone : c);
    }
}

} // namespace

// drum is also a kind of Tune, but pictures and sounds are looked up in separate tables, so the
// two names do not clash.
Kind buildings() {
    return {{"palace", palace},       {"tower", tower}, {"gate", gate},     {"tent", tent}, {"banner", banner},
            {"drum", drum},           {"anvil", anvil}, {"hammer", hammer}, {"gear", gear}, {"lock", lock},
            {"hourglass", hourglass}, {"wheel", wheel}, {"stall", stall}};
}

} // namespace things
