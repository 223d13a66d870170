// What heroes fight with, wear and ride.
#include "art/things/kinds.h"

namespace things {
namespace {

// Stands about the origin, from -52 at the point to 49 under the pommel, so that sword and swords
// can turn it and keep it centred. The colour goes to the grip alone.
void blade(Pen& p, Color c) { // upright, its hilt below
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
    // Turns of -45 and 45 cross the blades; the one turned by 45 is painted later and lies on top.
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

// The colour is not used, but the parameter must stay, since the table takes functions of one
// signature. The shaft comes first, so that the spearhead covers its top and the red tassel then
// covers the joint.
void halberd(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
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
        p.shape({{-7, -20}, {7, -20}, {13, 4}, {4, -4}, {0, 6}, {-4, -4}, {-13, 4}}, silkRed);
    });
}

void axe(Pen& p, Color) {
    p.at(0, 0, 35, [&] {
        p.box(-4, -40, 8, 92, 3, wood);
        p.shape({{4, -38}, {22, -40, 30, -52, 34, -54}, {44, -30, 42, -8, 30, 4}, {26, -6, 18, -12, 4, -14}}, steel);
        // Runs just inside the cutting edge, so it has to move when the blade's outline does.
        p.line({{34, -46}, {40, -30, 39, -14, 31, -4}}, lighter(steel, 0.7), 3, false);
    });
}

// String, stave, then arrow: the stave shares the string's ends at (-16, -44) and (-16, 44) and
// covers them, and the arrow lies across both.
void bow(Pen& p, Color c) {
    p.at(2, -2, 40, [&] {
        p.line({{-16, -44}, {-16, 44}}, bone, 2.2, false);
        p.line({{-16, -44}, {2, -40, 12, -20, 10, 0}, {12, 20, 2, 40, -16, 44}}, c, 8);
        p.line({{-34, 0}, {34, 0}}, wood, 4);
        p.shape({{46, 0}, {30, -8}, {34, 0}, {30, 8}}, steel);
        p.shape({{-44, -8}, {-34, -8}, {-26, 0}, {-34, 8}, {-44, 8}, {-36, 0}}, silkRed);
    });
}

void mace(Pen& p, Color) {
    p.at(0, 0, 40, [&] {
        p.box(-4, -10, 8, 62, 3, wood);
        // Eight spikes, 45 degrees apart, reach from 18 to 30 out from the head's centre. The ball
        // of radius 20 painted next hides their feet, so about 10 of each is seen.
        for (int i = 0; i < 8; ++i) p.at(0, -26, i * 45, [&] { p.shape({{-5, -18}, {0, -30}, {5, -18}}, steel); });
        p.disc(0, -26, 20, darker(steel, 0.25));
        p.shine(-7, -33, 10, 0.6);
    });
}

void armour(Pen& p, Color c) {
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
    // One edge runs from the shoulder through the middle down to the hem; the other stops where
    // they meet, at (0, -14), so one side seems lapped over the other. The belt has to come after
    // both to cross them.
    p.line({{-14, -39}, {0, -14}, {-6, 42}}, bone, 5, false);
    p.line({{14, -39}, {0, -14}}, bone, 5, false);
    p.line({{-26, 4}, {26, 4}}, brass, 7);
}

void helmet(Pen& p, Color c) {
    p.shape({{0, -36}, {22, -54, 44, -36, 40, -8}, {30, -24, 14, -30, 0, -26}}, silkRed);
    // One outline holds the crown, the cheek pieces and the opening for the face, which the points
    // from (20, 36) up to y = 10 and back down to (-20, 36) cut out. The plume is painted earlier,
    // so its root is hidden.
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

// Nearly the same outline twice, the inner at about 0.78 of the outer: the brass left showing is
// the rim, 46 - 36 = 10 wide at the top. Change both together, or the rim turns uneven.
void shield(Pen& p, Color c) {
    p.shape({{0, -46},
             {14, -36, 28, -34, 40, -36},
             {42, 6, 24, 34, 0, 48},
             {-24, 34, -42, 6, -40, -36},
             {-28, -34, -14, -36, 0, -46}},
            brass);
    p.shape({{0, -36},
             {12, -28, 22, -27, 31, -28},
             {32, 4, 18, 26, 0, 37},
             {-18, 26, -32, 4, -31, -28},
             {-22, -27, -12, -28, 0, -36}},
            c);
    p.shape({{0, -18}, {13, 0}, {0, 18}, {-13, 0}}, lighter(brass, 0.2));
}

void wings(Pen& p, Color c) {
    p.mirrored([&] {
        // The turns go from 62 to 62 + 4 * 17 = 130 degrees, while the tips draw in from -46 to
        // -26 and the colour gains up to 48% white. Shorter feathers thus overlap longer ones, and
        // the shape after the loop covers their roots.
        for (int i = 0; i < 5; ++i) // the long ones first
            p.at(6 + i * 2, 2 + i * 5, 62 + i * 17, [&] {
                p.shape({{0, 6}, {-9, -10, -8, -34, 2, -46.0 + i * 5}, {9, -32, 9, -8, 0, 6}},
                        mixed(c, colors::white, 0.12 * i));
            });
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
    p.line({{4, -30}, {16, -8}, {8, 12}}, silkRed, 4, false);
    p.line({{16, -8}, {32, -6}}, silkRed, 4, false);
    p.disc(13, -18, 3.4, night);
    p.disc(35, 12, 2.2, night);
}

void fan(Pen& p, Color c) { // of feathers
    // Nine feathers from -64 to 64 degrees, hinged at (0, 26). For a negative odd i, i % 2 is -1,
    // which still counts as true, so both halves alternate alike. Handle and rivet follow, to
    // cover the hinge.
    for (int i = -4; i <= 4; ++i)
        p.at(0, 26, i * 16, [&] {
            p.shape({{0, 0}, {-11, -25, -10, -52, 0, -66}, {10, -52, 11, -25, 0, 0}},
                    mixed(bone, c, i % 2 ? 0.35 : 0.1));
        });
    p.shape({{-5, 24}, {5, 24}, {4, 48}, {-4, 48}}, wood);
    p.disc(0, 24, 8, brass);
}

void roundFan(Pen& p, Color c) { // of silk, embroidered
    p.box(-3.5, 18, 7, 34, 3, wood);
    p.disc(0, -12, 36, wood);
    p.disc(0, -12, 31, lighter(c, 0.45));
    // Petals of radius 6.5 set 9 out from the centre overlap their neighbours; the brass disc
    // after them closes the gap of 2.5 left in the middle.
    for (int i = 0; i < 5; ++i) p.at(4, -16, i * 72, [&] { p.disc(0, -9, 6.5, silkRed); });
    p.disc(4, -16, 4.5, brass);
    p.line({{-20, 8}, {-14, -4, -6, -10, 0, -12}}, jade, 3.5, false);
}

void dragonBoat(Pen& p, Color c) { // under way to the right, with its drummer and rowers
    // Crew and oars come before the hull, which hides their lower parts; the oars end at y = 26,
    // low enough to show again beneath it.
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

} // namespace

// The keys by which things::draw finds these pictures. A name that treasure() or papers() also
// uses would lose to theirs, as those are merged earlier.
Kind arms() {
    return {{"sword", sword},          {"swords", swords}, {"sabre", sabre},   {"halberd", halberd},
            {"spear", spear},          {"axe", axe},       {"bow", bow},       {"mace", mace},
            {"armour", armour},        {"robe", robe},     {"helmet", helmet}, {"shield", shield},
            {"wings", wings},          {"horse", horse},   {"fan", fan},       {"roundFan", roundFan},
            {"dragonBoat", dragonBoat}};
}

} // namespace things
