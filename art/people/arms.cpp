/*
 * Draws weapons, a banner, a parasol and a branch to stand behind a figure, then things held
 * before the breast together with their hands. Nearly all of it runs inside pen_.at, which sets a
 * place and an angle in degrees, so the numbers there count from the object's own origin, with y
 * growing downwards. Later paint covers earlier, and the order matters: shafts come before
 * fittings, hands after what they hold. In an outline two numbers are a corner, six a curve with
 * two control points and its end. A box or circle only lays a path, which the next call colours.
 */
#include "art/people/Person.h"

#include <cmath>

// What stands behind somebody, on the side he doesn't look to, and what is held before the breast.

namespace {
constexpr Color steel = Color::hex(0xC6D0DA), wood = Color::hex(0x7A3A28);
// Counted from the middle of the figure, so it lies to the viewer's left. The bow shifts it to
// -103 and the banner to -107; maces, swords and parasol bring places of their own.
constexpr double side = -99; // where a weapon stands
} // namespace

// The shaft is 8 wide and always ends at 400, so top alone sets its length: -130 gives 530.
// Callers draw it first, so that blade, socket and tassel can cover its upper part.
void Person::pole(double x, double top, Color colour) {
    shape({{x - 4, top}, {x + 4, top}, {x + 4, 400}, {x - 4, 400}}, colour);
    line({{x - 1.6, top + 6}, {x - 1.6, 400}}, faint(colors::white, 0.3), 1.3);
}

void Person::tassel(double y) { // of red horsehair, below a blade
    for (int i = -3; i <= 3; ++i)
        stroke({0, y}, {i * 5.0, y + 12}, {i * 6.5, y + 29}, {i * 4.2, y + 48}, 7,
               i % 2 ? sealRed : lighter(sealRed, 0.15));
}

void Person::spear() {
    pen_.at(side, 0, -5, [this] {
        pole(0, -130, wood);
        tassel(-134);
        shape({{0, -216}, {10, -184, 14, -166, 7, -140}, {-7, -140}, {-14, -166, -10, -184, 0, -216}}, steel);
        line({{0, -208}, {0, -142}}, faint(darker(steel, 0.5), 0.7), 1.4);
        // This socket covers -142 to -132. It has to come after the blade, whose foot is at -140,
        // and after the tassel, whose knot is at -134, because it hides both.
        s_.box(-7, -142, 14, 10, 3);
        pen_.paint(gold);
    });
}

void Person::serpentSpear() { // eighteen feet of it, bent like a snake
    pen_.at(side, 0, -6, [this] {
        pole(0, -110, Color::hex(0x2E2A34));
        // The outline goes down the right edge from the tip and back up the left. Both edges have
        // their joints at -180 and -142, so a bend must be moved on both sides or the blade
        // changes its thickness.
        shape({{0, -228},
               {14, -206, -14, -196, 6, -180},
               {24, -166, -4, -158, 10, -142},
               {16, -132, 10, -122, 7, -112},
               {-7, -112},
               {-10, -122, -14, -130, -8, -142},
               {-18, -160, 6, -166, -8, -180},
               {-26, -196, -2, -206, 0, -228}},
              steel);
        s_.box(-8, -116, 16, 12, 3);
        pen_.paint(gold);
        // Hung from -104, just where the socket ends, so here the tassel can be painted last
        // without hiding the gold.
        tassel(-104);
    });
}

void Person::halberd() {
    pen_.at(side, 0, -5, [this] {
        pole(0, -130, wood);
        shape({{0, -226}, {9, -190, 12, -168, 7, -134}, {-7, -134}, {-12, -168, -9, -190, 0, -226}}, steel);
        // x is only a sign that mirrors each number across the shaft. The inner edge at 6 lies
        // within the blade painted before, so the moons look joined to it.
        for (const double x : {-1.0, 1.0}) { // a moon on each side
            shape({{x * 6, -164},
                   {x * 20, -166, x * 26, -180, x * 30, -198},
                   {x * 50, -168, x * 48, -130, x * 26, -108},
                   {x * 32, -132, x * 22, -146, x * 6, -146}},
                  steel);
            stroke({x * 32, -188}, {x * 46, -164}, {x * 42, -134}, {x * 30, -114}, 2.4, colors::white);
        }
        s_.box(-8, -138, 16, 11, 3);
        pen_.paint(gold);
        tassel(-128);
    });
}

void Person::glaive() { // the green dragon's crescent
    pen_.at(side, 0, -6, [this] {
        pole(0, -104, wood);
        // Unlike the spear's, this blade has two different sides: the edge swells out to the
        // right, while the back on the left runs out into a spur at (-20, -168). The white stroke
        // below must follow the edge, and the coloured line after it the back.
        shape({{6, -112},
               {30, -140, 36, -190, 4, -238},
               {8, -206, 0, -196, -14, -190},
               {-8, -182, -14, -172, -20, -168},
               {-10, -156, -12, -130, -8, -112}},
              steel);
        stroke({10, -118}, {31, -144}, {32, -192}, {8, -228}, 4, colors::white);
        line({{-2, -118}, {6, -140, 8, -166, 0, -190}}, mixed(gold, Color::hex(0x2F8A5A), 0.4), 4);
        s_.box(-9, -116, 18, 14, 4);
        pen_.paint(gold);
        tassel(-100);
    });
}

void Person::axe() {
    pen_.at(side, 0, -6, [this] {
        // The shaft rises to -170 rather than about -130, because the axe head is fixed to its
        // side, between -168 and -118, and not set on its end.
        pole(0, -170, wood);
        shape({{4, -168}, {20, -170, 30, -182, 36, -196}, {58, -166, 58, -118, 36, -88}, {30, -104, 20, -116, 4, -118}},
              steel);
        stroke({38, -186}, {54, -160}, {54, -122}, {39, -98}, 5, colors::white);
        shape({{-4, -162}, {-30, -146}, {-4, -130}}, darker(steel, 0.2));
        cloud(16, -146, 4, darkGold);
        shape({{0, -200}, {8, -172}, {-8, -172}}, steel);
    });
}

void Person::maces() { // a pair, with eight ribs each
    // The places are 34 apart and each head is 32 wide, so at the same angle they would stand like
    // a wall. The test on x gives the outer one -14 degrees and the inner one -4, which spreads
    // them.
    for (const double x : {-132.0, -98.0})
        pen_.at(x, 0, x < -110 ? -14 : -4, [this] {
            pole(0, 10, wood);
            s_.box(-16, -132, 32, 100, 14);
            pen_.paint(mixed(steel, gold, 0.35));
            for (const double at : {-8.0, 0.0, 8.0}) line({{at, -124}, {at, -40}}, faint(darker(steel, 0.6), 0.7), 2.4);
            s_.box(-11, -34, 22, 12, 4);
            pen_.paint(gold);
        });
}

void Person::swords() { // crossed on the back
    // x is a sign once more: 1 gives place 96 and angle 26, -1 gives -96 and -26. Inside, both
    // swords are drawn alike, so the tassels are not mirrored.
    for (const double x : {-1.0, 1.0})
        pen_.at(x * 96, 20, x * 26, [this] {
            shape({{-6, -40}, {6, -40}, {5, 140}, {-5, 140}}, darker(wood, 0.35));
            shape({{-18, -44}, {0, -54, 0, -54, 18, -44}, {12, -34}, {-12, -34}}, gold);
            s_.box(-5, -96, 10, 48, 4);
            pen_.paint(mixed(nation_, lacquer, 0.3));
            // Five turns of cord, starting at -90, -82, -74, -66 and -58. The last one ends at
            // -54, still on the grip, which reaches down to -48.
            for (double y = -90; y < -52; y += 8) line({{-5, y}, {5, y + 4}}, gold, 1.6);
            dot(0, -100, 7.5, gold);
            for (const double at : {-2.0, 3.0})
                stroke({0, -106}, {at * 3, -118}, {at * 5, -104}, {at * 6, -78}, 4, sealRed);
        });
}

void Person::bow() {
    // The arrows are drawn in the figure's own coordinates, outside pen_.at, so moving the bow
    // leaves them where they are. The test on x picks out the middle one, 98, for red feathers.
    for (const double x : {86.0, 98.0, 110.0}) { // arrows over the shoulder
        line({{x, 80}, {x + 14, -84}}, Color::hex(0xB88A4A), 3);
        shape({{x + 10, -66}, {x + 6, -92}, {x + 15, -106}, {x + 21, -92}, {x + 18, -66}},
              x > 90 && x < 100 ? sealRed : paper);
    }
    pen_.at(side - 4, 40, 0, [this] {
        // The string comes first, so that the bow covers its two ends.
        line({{20, -200}, {18, 150}}, faint(paper, 0.9), 1.5);
        line({{20, -200},
              {0, -206, -14, -180, -20, -140},
              {-26, -90, -14, -60, -14, -30},
              {-14, 0, -28, 40, -20, 90},
              {-14, 130, 0, 156, 18, 150}},
             lacquer, 11);
        // The same curve as above, drawn narrower: 7.5 over 11 leaves a dark rim of 1.75 on each
        // side. Change the points in both places or the rim becomes uneven.
        line({{20, -200},
              {0, -206, -14, -180, -20, -140},
              {-26, -90, -14, -60, -14, -30},
              {-14, 0, -28, 40, -20, 90},
              {-14, 130, 0, 156, 18, 150}},
             mixed(wood, gold, 0.4), 7.5);
        // The two bindings at the grip, -40 and -24, move 5 to the right, to x = -14, since the
        // bow bends inwards there and passes through (-14, -30).
        for (const double y : {-150.0, -40.0, -24.0, 90.0}) dot(-19 + (y > -60 && y < 0 ? 5 : 0), y, 5, gold);
    });
}

void Person::staff() {
    pen_.at(side, 0, -4, [this] {
        pole(0, -170, Color::hex(0x5A4030));
        s_.circle(0, -186, 20);
        s_.stroke(gold, 6);
        // A larger circle for the light, which fades to nothing at 34. The gold ring at 20
        // therefore still shows through it.
        s_.circle(0, -186, 34);
        s_.glow(0, -186, 34, faint(Color::hex(0xA0F0FF), 0.9), faint(Color::hex(0x60C0FF), 0));
        // Each strip is 16 wide, so they cover 7 to 23 on either side and leave the shaft, 4 to
        // each side, free between them.
        for (const double x : {-15.0, 15.0}) {
            shape({{x - 8, -166}, {x + 8, -166}, {x + 8, -112}, {x - 8, -112}}, Color::hex(0xE8C050));
            line({{x, -160}, {x, -118}}, sealRed, 3);
            line({{x - 4, -146}, {x + 4, -146}}, sealRed, 2);
        }
    });
}

void Person::standard() { // a banner in the colours of the nation
    pen_.at(side - 8, 0, -3, [this] {
        const Color silk = lighter(mixed(nation_, sealRed, 0.35), 0.06);
        pole(0, -206, wood);
        // The cloth begins at x = 4, which is the edge of the shaft, so the two meet without a
        // gap.
        shape({{4, -196}, {40, -208, 60, -180, 104, -192}, {98, -150, 110, -110, 100, -72}, {66, -62, 40, -88, 4, -76}},
              silk);
        for (const double x : {30.0, 62.0})
            stroke({x, -196}, {x + 8, -160}, {x - 4, -120}, {x + 4, -80}, 6, faint(darker(silk, 0.6), 0.45));
        cloud(54, -134, 10, faint(paleGold, 0.85));
        shape({{0, -236}, {8, -212}, {-8, -212}}, gold);
    });
}

void Person::parasol() { // of oiled paper
    pen_.at(-62, -20, -16, [this] {
        const Color oiled = mixed(lighter(cloth_, 0.35), Color::hex(0xF0B08A), 0.4);
        pole(0, -130, wood);
        // Eight panels, each from the crown down one rib, along the rim and back up the next. The
        // right rib of panel i has the same control points as the left rib of panel i + 1, so no
        // gap opens. The rim runs from -136 to 136 in steps of 34; the 12, 24 and last 34 are
        // parts of that step and must change with it.
        for (int i = -4; i < 4; ++i)
            shape({{0, -168},
                   {i * 22.0, -150, i * 32.0, -120, i * 34.0, -92},
                   {i * 34.0 + 12, -86, i * 34.0 + 24, -86, i * 34.0 + 34, -92},
                   {(i + 1) * 32.0, -120, (i + 1) * 22.0, -150, 0, -168}},
                  i % 2 ? oiled : lighter(oiled, 0.2));
        for (const double x : {-84.0, -32.0, 40.0, 92.0}) blossom(x, -112, 8, Color::hex(0xE86A8A));
        dot(0, -170, 5, gold);
    });
}

void Person::branch() { // of plum, in flower
    stroke({-190, 40}, {-140, -40}, {-120, -110}, {-70, -190}, 12, Color::hex(0x4A3028));
    stroke({-140, -60}, {-170, -100}, {-160, -140}, {-176, -170}, 7, Color::hex(0x4A3028));
    stroke({-112, -110}, {-90, -120}, {-76, -116}, {-58, -128}, 5, Color::hex(0x4A3028));
    const Color petals = Color::hex(trait(33, 2) ? 0xF07A9A : 0xF8EEF0);
    // Only the first entry names its type, and the others are converted to it, so keep the
    // decimals there: whole numbers would make it a tuple of int.
    for (const auto& [x, y, size] : {std::tuple{-150.0, -30.0, 11.0},
                                     {-128.0, -74.0, 13.0},
                                     {-166.0, -112.0, 12.0},
                                     {-174.0, -164.0, 9.0},
                                     {-104.0, -128.0, 12.0},
                                     {-78.0, -172.0, 13.0},
                                     {-64.0, -126.0, 9.0},
                                     {-96.0, -96.0, 8.0},
                                     {-150.0, -140.0, 7.0}})
        blossom(x, y, size, petals);
}

// ---- in the hand --------------------------------------------------------------------------------------------------

void Person::hand(double x, double y, double degrees) {
    // The origin is the wrist: the sleeve hangs down to 60 and the fist reaches up to -22. Callers
    // draw the held thing first, so that the fingers close over it.
    pen_.at(x, y, degrees, [this] {
        shape({{-16, 60}, {-22, 20, -20, 6, -14, 0}, {14, 0}, {20, 6, 22, 20, 16, 60}},
              lighter(cloth_, 0.1)); // the sleeve
        shape({{-11, 4}, {-13, -10, -10, -18, -4, -20}, {4, -22, 12, -16, 12, -6}, {12, 2, 8, 6, 4, 6}}, skin_);
        // Three short creases are enough to divide the fist into four fingers.
        for (const double at : {-5.0, 0.0, 5.0})
            stroke({at, -18}, {at + 1, -13}, {at + 1, -9}, {at, -5}, 1.2, faint(darker(skin_, 0.5), 0.7));
    });
}

void Person::drawnSword() { // ready to strike
    // The sword goes to the side he looks to, and a turn of 0 counts as right. Before leaning, its
    // grip covers 138 to 190 on the page and the fist at 164 covers 142 to 170, so both must move
    // together.
    const double x = turn_ >= 0 ? 72 : -72, lean = x > 0 ? 17 : -17;
    pen_.at(x, 152, lean, [this] {
        shape({{-8, -26}, {-7, -176}, {-5, -190, -2, -200, 0, -208}, {3, -200, 6, -190, 7, -176}, {8, -26}}, steel);
        line({{0, -196}, {0, -30}}, faint(darker(steel, 0.5), 0.7), 1.6);
        stroke({-4, -40}, {-5, -90}, {-5, -140}, {-3, -186}, 3.4, faint(colors::white, 0.85));
        shape({{-24, -30}, {-10, -22, 10, -22, 24, -30}, {20, -16}, {8, -12, -8, -12, -20, -16}}, gold);
        s_.box(-5.5, -14, 11, 52, 4);
        pen_.paint(mixed(nation_, lacquer, 0.4));
        dot(0, 42, 8, gold);
        stroke({0, 48}, {-10, 66}, {8, 84}, {-4, 110}, 7, sealRed);
    });
    hand(x, 164, lean);
}

void Person::featherFan() {
    pen_.at(74, 196, 14, [this] {
        // Eleven feathers from -57.5 to 57.5 degrees. The inner frame lies within the fan's own,
        // so the fan's 14 degrees tilt them all. Each overlaps the one before, and the two whites
        // keep them apart.
        for (int feather = -5; feather <= 5; ++feather)
            pen_.at(0, 0, feather * 11.5, [&] {
                const Color white = feather % 2 ? Color::hex(0xF4F0E8) : Color::hex(0xDCE2E6);
                shape({{0, -6}, {-15, -50, -15, -92, 0, -112}, {15, -92, 15, -50, 0, -6}}, white);
                line({{0, -12}, {0, -100}}, faint(darker(white, 0.4), 0.6), 1.2);
                dot(0, -100, 4, faint(Color::hex(0x4A5A6A), 0.75));
            });
        // Covers the feathers' roots, which all meet near (0, -6).
        s_.circle(0, -6, 15);
        pen_.paint(gold);
        shape({{-4, 6}, {4, 6}, {4, 66}, {-4, 66}}, wood);
    });
    hand(68, 226, -8);
}

void Person::roundFan() { // of silk, with a branch painted on it
    // The opposite choice to the sword's: the fan is held on the side she turns away from, though
    // a turn of 0 again gives the right.
    const double x = turn_ > 0 ? -66 : 66;
    pen_.at(x, 150, x < 0 ? -10 : 10, [this] {
        shape({{-3, 34}, {3, 34}, {3, 96}, {-3, 96}}, wood);
        s_.circle(0, 0, 42);
        pen_.paint(Color::hex(0xF6ECDA), 0.1);
        // A rim 4 wide on a radius of 41 covers 39 to 43, and so hides the edge of the silk at 42.
        s_.circle(0, 0, 41);
        s_.stroke(mixed(gold, sealRed, 0.25), 4);
        stroke({-30, 20}, {-10, 6}, {4, -6}, {22, -22}, 4, Color::hex(0x5A4030));
        for (const auto& [bx, by, size] :
             {std::tuple{-12.0, 2.0, 8.0}, {8.0, -14.0, 9.0}, {20.0, -4.0, 6.0}, {-20.0, 20.0, 6.0}})
            blossom(bx, by, size, Color::hex(0xE8708C));
        stroke({0, 96}, {-6, 108}, {6, 118}, {0, 132}, 6, sealRed);
    });
    hand(x * 0.98, 222, x < 0 ? 10 : -10);
}

void Person::scroll() {
    pen_.at(34, 214, -12, [this] {
        s_.box(-58, -20, 116, 38, 5);
        pen_.paint(Color::hex(0xC8A468));
        for (double x = -50; x <= 50; x += 10) line({{x, -18}, {x, 16}}, faint(Color::hex(0x5A3A1A), 0.65), 1.8);
        // The cords must follow the slats, since they lie across them.
        for (const double y : {-10.0, 8.0}) line({{-58, y}, {58, y}}, sealRed, 2.2);
    });
    hand(64, 226, -20);
}

void Person::flute() {
    pen_.at(10, 150, -20, [this] {
        s_.box(-92, -6, 184, 12, 5);
        pen_.paint(Color::hex(0x5AA07A));
        for (double x = -50; x <= 60; x += 18) dot(x, -1, 2.6, Color::hex(0x1E3A2A));
        for (const double x : {-80.0, 80.0}) line({{x, -6}, {x, 6}}, gold, 5);
        stroke({88, 4}, {98, 24}, {84, 44}, {94, 70}, 6, sealRed);
    });
    // The flute slants, so the left hand sits 28 lower than the right one. A new angle above needs
    // new places for both.
    hand(-38, 178, 14);
    hand(56, 150, -12);
}

void Person::lute() {
    pen_.at(16, 190, 24, [this] {
        shape({{-7, -150},
               {7, -150},
               {9, -60},
               {40, -30, 52, 10, 46, 40},
               {38, 78, -38, 78, -46, 40},
               {-52, 10, -40, -30, -9, -60}},
              Color::hex(0xB0703A));
        shape({{-8, -150}, {-14, -172}, {0, -182}, {14, -172}, {8, -150}}, darker(wood, 0.2));
        // The strings widen from 9 across at the top to 14.4 at y = 48, where the bridge, painted
        // later, covers their ends.
        for (const double x : {-4.5, -1.5, 1.5, 4.5}) line({{x, -150}, {x * 1.6, 48}}, faint(paleGold, 0.9), 1);
        for (double y = -130; y < -10; y += 16) line({{-7, y}, {7, y}}, Color::hex(0xF2E2C0), 2.4);
        s_.box(-20, 44, 40, 8, 3);
        pen_.paint(darker(wood, 0.3));
        for (const double y : {-150.0, -164.0}) line({{-20, y}, {20, y}}, gold, 3);
    });
    hand(70, 110, -34);
    hand(4, 222, 30);
}
