// People, beasts and their spirits.
#include "art/things/kinds.h"

namespace things {
namespace {

// friends and card reuse this figure at a smaller scale. It is built from the back forwards: the
// head overlaps the shoulders, and the hair, painted after the face, leaves its lower part free.
void person(Pen& p, Color c) { // with a topknot
    p.shape({{-34, 46}, {-34, 14, -14, 8, 0, 8}, {14, 8, 34, 14, 34, 46}}, c);
    p.line({{-9, 10}, {0, 24}, {9, 10}}, bone, 4, false);
    p.disc(0, -10, 19, Color::hex(0xE8C49A));
    p.shape({{-20, -10}, {-22, -34, 22, -34, 20, -10}, {12, -20, -12, -20, -20, -10}}, night);
    p.disc(0, -36, 8, night);
}

// The one behind is painted first, smaller and higher, and is red whatever the colour; c dresses
// the one in front. Their lower edges, at about 32 and 46, set them at different depths.
void friends(Pen& p, Color c) {
    p.at(
        -18, -4, 0, [&] { person(p, silkRed); }, 0.78);
    p.at(
        16, 6, 0, [&] { person(p, c); }, 0.86);
}

void beauty(Pen& p, Color c) {
    p.shape({{-36, 46}, {-32, 14, -14, 8, 0, 8}, {14, 8, 32, 14, 36, 46}}, c);
    p.line({{-10, 9}, {0, 26}, {10, 9}}, bone, 5, false);
    p.mirrored([&] { p.disc(17, -30, 11, night); });
    // The hair is in two parts with the face between them: this mass has to come before the face,
    // and the fringe parted at (0, -26) after it. Merged into one, it would either hide the face
    // or lie wholly behind it.
    p.shape({{-22, 4}, {-30, -40, 30, -40, 22, 4}}, night);
    p.disc(0, -10, 18, Color::hex(0xF2D2B0));
    p.shape({{-19, -10}, {-16, -34, 16, -34, 19, -10}, {12, -18, 4, -22, 0, -26}, {-4, -22, -12, -18, -19, -10}},
            night);
    p.line({{24, -36}, {38, -44}}, brass, 4);
    p.disc(40, -44, 5, silkRed);
}

void beast(Pen& p, Color c) { // the face of a guardian monster
    // Horns go first, so that the head covers their roots. They, the eyes and the fangs are given
    // for one side and doubled, but the head's outline spells out both halves and must be changed
    // in both.
    p.both({{14, -28}, {26, -56, 44, -44, 40, -22}}, bone);
    p.shape({{0, -38},
             {30, -38, 44, -14, 36, 10},
             {32, 34, 16, 44, 0, 44},
             {-16, 44, -32, 34, -36, 10},
             {-44, -14, -30, -38, 0, -38}},
            c);
    p.both({{6, -8}, {16, -20}, {30, -14}, {18, -2}}, Color::hex(0xFFD860));
    p.mirrored([&] { p.disc(17, -10, 3.4, night); });
    p.shape({{-8, 6}, {0, 0}, {8, 6}, {0, 12}}, darker(c, 0.5));
    p.shape({{-24, 18}, {-8, 14, 8, 14, 24, 18}, {16, 34, -16, 34, -24, 18}}, Color::hex(0x6A1410));
    p.both({{10, 16}, {20, 17}, {15, 30}}, lighter(bone, 0.4));
}

void soul(Pen& p, Color c) { // a flame with eyes
    // The glow has to lie under the flame. The paler inner flame then gives the dark eyes a light
    // ground.
    p.shine(0, 6, 48, 0.35);
    p.shape({{4, -50},
             {0, -26, 36, -16, 34, 16},
             {32, 38, 14, 46, 0, 46},
             {-14, 46, -32, 38, -34, 14},
             {-34, -4, -22, -12, -20, -26},
             {-12, -18, -6, -30, 4, -50}},
            c);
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
    // The wing is painted after the body, as it is the nearer; tail and body come out from under
    // it.
    p.shape({{2, 4}, {-18, -10, -22, -34, -14, -50}, {2, -36, 18, -20, 16, 0}}, lighter(c, 0.2));
    p.shape({{0, 8}, {8, -2, 20, -2, 24, 6}, {16, 18, 4, 18, 0, 8}}, bone);
    p.disc(28, -14, 2.8, bone);
}

void phoenix(Pen& p, Color) {
    // Shared by the three feathers. The line reads it and the disc then reads and raises it, so a
    // tip has the other colour than its feather: red with brass, brass with red, red with brass.
    // This relies on the disc coming second and on p.at running its lambda once.
    int i = 0;
    // Less 120, the turns are -182, -160 and -138 degrees, so feathers drawn pointing up hang down
    // behind the body, which is painted over their roots.
    for (const double turn : {-62.0, -40.0, -18.0})
        p.at(-4, 14, turn - 120, [&] {
            p.line({{0, 0}, {10, -22, -8, -34, 2, -50}}, i % 2 ? brass : silkRed, 6);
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

void card(Pen& p, Color c) { // a hero's, on others
    for (const double turn : {-16.0, 14.0})
        p.at(turn * 0.9, 2, turn, [&] { p.box(-24, -36, 48, 72, 4, darker(c, 0.3)); });
    // The brass box is 6 larger on each side than the coloured one, which leaves a frame.
    p.box(-27, -42, 54, 84, 5, brass);
    p.box(-21, -36, 42, 72, 3, c);
    // At 0.62 the figure's shoulders, 34 to either side, reach 34 * 0.62 = 21.1, the half width of
    // the coloured field. A larger scale would spill over the frame.
    p.at(
        0, 0, 0, [&] { person(p, darker(c, 0.35)); }, 0.62);
}

// x is the distance from the middle line: 17 puts eyes at 17 and -17. The glint is mirrored along
// with them, so it sits towards the nose in both. Call it after the face is painted, or the face
// hides them.
void eyes(Pen& p, double x, double y) {
    p.mirrored([&] {
        p.disc(x, y, 4.2, night);
        p.shine(x - 1, y - 1.5, 2.6, 0.9);
    });
}

void fox(Pen& p, Color c) {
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
    // The lower end is at 0.8 of the upper x, so the outer stripes lean inwards, from 9 to 7.2,
    // and the middle one stays upright.
    for (const double x : {-9.0, 0.0, 9.0}) p.line({{x, -34}, {x * 0.8, -20}}, night, 5, false);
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
    // Feet and head come before the shell, which covers where they join it.
    p.both({{20, 22}, {44, 26}, {40, 40}, {18, 36}}, jade);
    p.shape({{34, 8}, {38, -14, 56, -8, 50, 12}, {46, 20, 38, 20, 34, 16}}, jade);
    p.disc(45, 2, 2.4, night);
    p.shape({{-44, 26}, {-42, -42, 40, -42, 42, 26}}, c);
    p.shape({{0, -20}, {14, -10}, {14, 6}, {0, 16}, {-14, 6}, {-14, -10}}, lighter(c, 0.3));
    p.mirrored([&] {
        // These seams start at corners of the plate above, (14, -10) and (14, 6), and must move
        // with it.
        p.line({{14, -10}, {28, -18}}, darker(c, 0.5), 3, false);
        p.line({{14, 6}, {34, 14}}, darker(c, 0.5), 3, false);
    });
    p.box(-46, 22, 90, 8, 4, darker(c, 0.2));
}

void deer(Pen& p, Color c) {
    p.mirrored([&] {
        p.line({{8, -20}, {14, -34, 26, -34, 28, -50}}, wood, 5);
        // The side branch starts at (19, -34) because the curve of the antler passes there:
        // halfway along it is at about (19.5, -34.3). Reshape the curve and the branch comes
        // loose.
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
    // The horn lies over the face and is at most about 10 wide to either side, which keeps it
    // clear of the eyes at 20.
    p.shape({{-9, 20}, {-4, -8, 0, -18, 2, -28}, {8, -10, 10, 4, 9, 20}}, bone);
    eyes(p, 20, 0);
    p.mirrored([&] { p.disc(13, 32, 3, night); });
}

void carp(Pen& p, Color c) {
    p.shape({{-18, 8}, {-46, -10}, {-38, 14}, {-48, 36}, {-16, 20}}, lighter(c, 0.25));
    p.shape({{-22, 14}, {-10, -22, 26, -32, 46, -6}, {36, 22, 0, 36, -22, 14}}, c);
    p.shape({{-2, -18}, {6, -38}, {24, -22}}, lighter(c, 0.25));
    // Three rows of scales, 12 apart; the outer control points, 8 to the right, bend them towards
    // the head.
    for (const double x : {-6.0, 6.0, 18.0})
        p.line({{x, -10}, {x + 8, 0, x + 8, 8, x, 16}}, darker(c, 0.4), 2.4, false);
    p.disc(34, -8, 4, bone);
    p.disc(35, -8, 2, night);
}

} // namespace

// The functions above are local to their file, so an entry here is what makes a picture reachable.
// fox or rabbit get their colour from the caller, while phoenix ignores it.
Kind beings() {
    return {{"person", person}, {"friends", friends}, {"beauty", beauty}, {"beast", beast}, {"soul", soul},
            {"magpie", magpie}, {"phoenix", phoenix}, {"card", card},     {"fox", fox},     {"tiger", tiger},
            {"rabbit", rabbit}, {"turtle", turtle},   {"deer", deer},     {"rhino", rhino}, {"carp", carp}};
}

} // namespace things
