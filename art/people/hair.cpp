/*
 * Paints hair and headgear in flat layers, each laid over the one before, so the order of calls
 * inside a method decides what hides what. Coordinates start at the throat with y growing
 * downward, which puts the head at negative y; x = 0 is its middle, and paired parts come from
 * loops over side = -1 and 1. Larger styles are built from smaller ones: topknot uses hairline and
 * bun, feathered adds tails to topknot, the helmets share dome, and the ladies' buns are painted
 * before flowers. Colours come largely from the person's own fields, and trait() picks among
 * variants.
 */
#include "art/people/Person.h"

#include <cmath>

// Hair, and what is worn on it. The crown of the head lies 104 above the throat.

// ---- men ----------------------------------------------------------------------------------------------------------

void Person::hairline() { // combed up from the brow and the temples
    // The outline climbs over the crown from one temple to the other and returns along the brow to
    // its first point. The brow edge is a curve whose middle lies at (2 * -76 + 6 * -88) / 8 =
    // -85, so the face below it stays uncovered.
    pen_.trace({{-33, -42},
                {-40, -80, -27, -110, 0, -111},
                {27, -110, 40, -80, 33, -42},
                {31, -56, 29, -66, 24, -76},
                {10, -88, -10, -88, -24, -76},
                {-29, -66, -31, -56, -33, -42}});
    pen_.paint(hair_, 0.3);
    // Eleven combed strands. The abs() term lowers the outer ones to follow the arch of the brow:
    // at = 0 starts at y = -80, at = -30 at (-24.6, -65). Their tops gather within 7.5 of the
    // middle. The left half is lighter, as if lit from that side.
    for (double at = -30; at <= 30; at += 6)
        stroke({at * 0.82, -80 + std::abs(at) * 0.5}, {at * 0.9, -92}, {at * 0.6, -102}, {at * 0.25, -110}, 1.5,
               faint(lighter(hair_, at < 0 ? 0.45 : 0.25), 0.7));
}

void Person::bun(double x, double y, double rx, double ry) {
    // A unit circle drawn under a scaled matrix becomes an ellipse with radii rx and ry. Cairo
    // keeps the path when the matrix is restored, so the painting afterwards works in ordinary
    // units and isn't stretched. Neither radius may be 0, since cairo can't work with a matrix
    // that has no inverse.
    cairo_save(c_);
    cairo_translate(c_, x, y);
    cairo_scale(c_, rx, ry);
    s_.circle(0, 0, 1);
    cairo_restore(c_);
    pen_.paint(hair_, 0.3);
    for (const double at : {-0.45, 0.0, 0.45})
        stroke({x + (at - 0.3) * rx, y + ry * 0.75}, {x + (at - 0.55) * rx, y}, {x + at * rx, y - ry * 0.6},
               {x + (at + 0.3) * rx, y - ry * 0.8}, 1.6, faint(lighter(hair_, 0.42), 0.6));
}

void Person::topknot() { // held by a small crown and its pin
    // The side locks come first, so that the hairline covers their upper ends and they seem to
    // grow out from under it.
    for (const double side : {-1.0, 1.0})
        stroke({side * 31, -60}, {side * 37, -40}, {side * 34, -16}, {side * 39, 12}, 7, hair_);
    hairline();
    bun(0, -121, 14, 13);
    // The pin goes down before the crown. The crown reaches only 17 to either side and the pin 25,
    // so the pin's ends show and it seems to pass through.
    line({{-25, -116}, {25, -120}}, gold, 2.6);
    shape({{-15, -106},
           {-17, -120},
           {-9, -114},
           {0, -128},
           {9, -114},
           {17, -120},
           {15, -106},
           {5, -102, -5, -102, -15, -106}},
          gold);
    dot(0, -112, 3.2, mixed(nation_, colors::white, 0.25));
}

void Person::loose() { // long, with a band over the brow
    for (const double side : {-1.0, 1.0}) {
        // The long hair starts at y = -90, well inside the area that hairline() paints next;
        // painted after it, the upper edges would show on the temples.
        shape({{side * 24, -90},
               {side * 44, -70, side * 42, -20, side * 52, 46},
               {side * 36, 40, side * 30, 10, side * 31, -46}},
              hair_);
        stroke({side * 34, -70}, {side * 40, -40}, {side * 37, 0}, {side * 46, 36}, 1.6,
               faint(lighter(hair_, 0.4), 0.6));
    }
    hairline();
    bun(2, -117, 11, 9);
    // The ends lie at y = -74 and the control points at -87, so the middle of the band is at (2 *
    // -74 + 6 * -87) / 8 = -83.75. That is why the gold stud sits at -84; move one and the other
    // must follow.
    line({{-31, -74}, {-12, -87, 12, -87, 31, -74}}, mixed(trim_, nation_, 0.35), 5);
    dot(0, -84, 3.6, gold);
}

void Person::feathered() { // the long tails of two pheasants
    for (const double side : {-1.0, 1.0}) {
        // The four points are kept by name because they are used three times: for the dark edge,
        // for the lighter core at half its width, and for placing the bars along the same curve.
        const Vec2 from{side * 10, -116}, c1{side * 30, -154}, c2{side * 92, -170}, to{side * 140, -84};
        stroke(from, c1, c2, to, 12, Color::hex(0x6A3A1C));
        stroke(from, c1, c2, to, 6, Color::hex(0xB8782E));
        // The weights a to d are those of a cubic Bézier curve and add up to 1, so every bar lies
        // on the middle of the feather. At at = 0.5 on the right side, x = (10 + 3 * 30 + 3 * 92 +
        // 140) / 8 = 64.5 and y = -146.5. The bars keep their full size up to at = 2/3 and then
        // shrink towards the tip: the last, at 0.92, has a radius of 2.6 * 0.24, about 0.6.
        for (double at = 0.14; at < 0.97; at += 0.06) { // its bars
            const double u = 1 - at, a = u * u * u, b = 3 * u * u * at, c = 3 * u * at * at, d = at * at * at;
            const double x = a * from.x + b * c1.x + c * c2.x + d * to.x,
                         y = a * from.y + b * c1.y + c * c2.y + d * to.y;
            dot(x, y, 2.6 * std::min(1.0, 3 * u), Color::hex(0x3A1C10));
        }
    }
    // The tails are rooted at y = -116, 10 to either side, which is inside the bun of the topknot;
    // it has to come after them to hide the roots.
    topknot();
    shape({{-33, -72}, {-16, -92, 16, -92, 33, -72}, {35, -86}, {14, -108, -14, -108, -35, -86}}, gold);
    shape({{-7, -88}, {0, -116}, {7, -88}, {0, -80}}, Color::hex(0xC83A2E));
}

// ---- helmets

void Person::dome(Color metal) {
    // Painted before the shell, which then covers the guard's upper edge and leaves the part below
    // the rim hanging beside the neck.
    for (const double side : {-1.0, 1.0}) // the neck's guard
        shape({{side * 26, -72},
               {side * 40, -60, side * 40, -30, side * 46, 0},
               {side * 34, 4, side * 30, -6, side * 29, -30}},
              darker(metal, 0.3));
    shape({{-36, -62}, {-42, -96, -22, -118, 0, -120}, {22, -118, 42, -96, 36, -62}, {22, -78, -22, -78, -36, -62}},
          metal);
    // Each rib leans inward as it climbs, from at * 44 near the rim to at * 8 at the top, which
    // makes the shell look round. Ribs left of the middle are light and the others dark, in
    // keeping with the white gleam on the left.
    for (const double at : {-0.62, -0.3, 0.0, 0.3, 0.62}) // its ribs
        stroke({at * 44, -72 + std::abs(at) * 4}, {at * 46, -90}, {at * 30, -108}, {at * 8, -119}, 2.4,
               faint(at < 0 ? lighter(metal, 0.6) : darker(metal, 0.5), 0.8));
    stroke({-29, -84}, {-27, -102}, {-14, -112}, {-6, -114}, 4.5, faint(colors::white, 0.4));
}

void Person::plume(double x, double y) {
    constexpr std::uint32_t plumes[] = {0xC0302A, 0xC0302A, 0xEAE6DE, 0x2F6AB8, 0xE0A030, 0x7A3AA0};
    // trait(5, 6) is used as an index without a check, so its second argument must stay equal to
    // the number of colours. Red is listed twice and so has two of the six places.
    const Color silk = Color::hex(plumes[trait(5, 6)]);
    // Nine strands leave one point and fan out to the right. The first ends at (x + 78, y + 34),
    // the last, with a spread of 44, at (x + 56, y + 73.6), while the width falls from 11 to 7.
    // Plain, lighter and darker silk take turns so that neighbours can be told apart.
    for (int i = 0; i < 9; ++i) { // a tail of horsehair in the wind
        const double spread = i * 5.5;
        stroke({x, y}, {x + 22 + spread * 0.4, y - 34 + spread * 0.5}, {x + 62 + spread * 0.2, y - 22 + spread},
               {x + 78 - spread * 0.5, y + 34 + spread * 0.9}, 11 - i * 0.5,
               i % 3 == 1 ? lighter(silk, 0.22)
               : i % 3    ? darker(silk, 0.2)
                          : silk);
    }
    shape({{x - 5, y + 10}, {x - 3, y - 8}, {x + 3, y - 8}, {x + 5, y + 10}}, gold);
}

void Person::wingedHelmet() { // wings at the temples, a jewel on the brow
    // The plume's gold socket reaches from y = -130 down to -112, and the shell's top is at -120.
    // Painting the dome second hides the foot of the socket, so that it seems fixed in the helmet.
    plume(0, -122);
    dome(metal_);
    // Three feathers on each side, each laid over the last and ending higher: their tips are at y
    // = -106, -115 and -124. The middle one is lighter, or the three would run together. All their
    // roots lie between -66 and -74, where the brow band covers them afterwards.
    for (const double side : {-1.0, 1.0})
        for (const double feather : {0.0, 1.0, 2.0})
            shape({{side * 30, -66 - feather * 4},
                   {side * (44 + feather * 4), -74 - feather * 8, side * (54 + feather * 3), -92 - feather * 8,
                    side * (56 + feather), -106 - feather * 9},
                   {side * (42 + feather), -98 - feather * 6, side * 34, -90 - feather * 3, side * 28,
                    -78 - feather * 3}},
                  feather == 1 ? lighter(gold, 0.15) : gold);
    shape({{-37, -58}, {-20, -80, 20, -80, 37, -58}, {37, -69}, {20, -93, -20, -93, -37, -69}}, gold);
    shape({{-8, -82}, {0, -102}, {8, -82}, {0, -72}}, lighter(gold, 0.25));
    dot(0, -84, 4.2, Color::hex(0xD83A30));
    dot(-1.2, -85.4, 1.4, faint(colors::white, 0.8));
}

void Person::crestedHelmet() { // a tall spike with a tassel, a visor
    // From back to front: the plume, the spike over its socket, then the dome, which covers the
    // spike's foot at y = -116. The visor must follow the dome, because it lies across its rim.
    plume(0, -138);
    shape({{-3, -116}, {-2, -146}, {0, -152}, {2, -146}, {3, -116}}, gold);
    dome(metal_);
    shape({{-39, -54}, {-22, -76, 22, -76, 39, -54}, {33, -66}, {18, -88, -18, -88, -33, -66}},
          mixed(metal_, gold, 0.5));
    line({{-37, -58}, {-21, -79, 21, -79, 37, -58}}, paleGold, 1.3);
    cloud(0, -95, 5, faint(paleGold, 0.9));
}

// A lion's head looks out over his own.
void Person::lionHelmet() {
    // Thirteen tufts from 0.98 pi to about 2.02 pi. With y growing downward the sine is negative
    // there, so the sweep goes from the left over the top to the right; tuft 6 points almost
    // straight up. The inner ends, 26 from the centre at (0, -80), vanish under the dome painted
    // next.
    for (int i = 0; i <= 12; ++i) { // its mane
        const double angle = pi * (0.98 + i * 0.087), x = std::cos(angle), y = std::sin(angle);
        stroke({x * 26, -80 + y * 26}, {x * 44, -84 + y * 38}, {x * 52, -80 + y * 42}, {x * 50 + 6, -70 + y * 56}, 15,
               i % 2 ? Color::hex(0xE6E0D4) : Color::hex(0xC8B894));
    }
    dome(mixed(metal_, gold, 0.35));
    shape({{-34, -64}, {-24, -84, -18, -92, 0, -92}, {18, -92, 24, -84, 34, -64}, {16, -76, -16, -76, -34, -64}}, gold);
    for (const double side : {-1.0, 1.0}) {
        dot(side * 12, -97, 5.6, Color::hex(0xFFF4D0));
        dot(side * 11, -96.4, 2.8, Color::hex(0x2A1010));
        stroke({side * 4, -101}, {side * 8, -108}, {side * 16, -108}, {side * 22, -102}, 4, darkGold);
        shape({{side * 9, -82}, {side * 14, -82}, {side * 12, -70}}, colors::white);
    }
    shape({{-6, -93}, {0, -98}, {6, -93}, {0, -87}}, darkGold);
}

// ---- cloth and caps

void Person::hood() { // a scarf of silk over the topknot, its tails on the shoulder
    const Color silk = mixed(nation_, Color::hex(0x3F8A5A), 0.5);
    // The two tails come before the scarf, so that it covers their upper ends. No hairline is
    // painted here: the cloth itself forms the edge over the brow, and its highest part lies left
    // of the middle.
    for (const double x : {30.0, 42.0})
        shape({{x - 4, -88}, {x + 14, -60, x + 6, -20, x + 20, 34}, {x + 4, 30}, {x - 6, -10, x, -50, x - 12, -80}},
              darker(silk, 0.16));
    shape({{-36, -56},
           {-44, -92, -30, -122, -4, -130},
           {22, -134, 46, -100, 37, -56},
           {30, -76, 14, -83, 0, -83},
           {-14, -83, -30, -76, -36, -56}},
          silk);
    strokes({8, -84}, {14, -100}, {14, -114}, {6, -126}, 2.2, faint(darker(silk, 0.5), 0.7));
    strokes({22, -78}, {30, -94}, {26, -110}, {16, -122}, 2, faint(lighter(silk, 0.5), 0.6));
    line({{-36, -60}, {-24, -83, 24, -83, 36, -60}}, gold, 4.4);
    dot(0, -79, 5.4, gold);
    dot(0, -79, 3, Color::hex(0x6AE0B0));
}

void Person::turban() {
    const Color cloth = mixed(nation_, gold, 0.35);
    hairline();
    // The loose end is darker and painted before the wrapped part, which overlaps it at the
    // temple, so it seems to hang from behind.
    shape({{28, -86}, {54, -84, 66, -60, 70, -24}, {56, -34, 42, -52, 24, -74}}, darker(cloth, 0.15));
    shape({{-35, -62}, {-40, -96, -20, -113, 0, -113}, {20, -113, 40, -96, 35, -62}, {16, -80, -16, -80, -35, -62}},
          cloth);
    for (const double y : {0.0, 10.0, 20.0})
        stroke({-35, -70 - y}, {-14, -90 - y * 0.9}, {12, -88 - y}, {35, -72 - y}, 2.2,
               faint(darker(cloth, 0.5), 0.65));
    shape({{20, -92}, {30, -98, 38, -90, 36, -82}, {28, -78, 20, -82, 20, -92}}, lighter(cloth, 0.1));
}

void Person::official() { // a black cap with two stiff wings
    hairline();
    const Color lacquered = Color::hex(0x2E2834);
    // The wings start 24 from the middle, behind the cap's body, which is painted over their inner
    // ends. Cap and wings share one colour, so no seam shows.
    for (const double side : {-1.0, 1.0})
        shape({{side * 24, -96},
               {side * 52, -104, side * 72, -100, side * 76, -92},
               {side * 70, -86, side * 46, -88, side * 24, -86}},
              lacquered);
    shape({{-33, -72},
           {-36, -100, -22, -108, -20, -132},
           {20, -132},
           {22, -108, 36, -100, 33, -72},
           {14, -84, -14, -84, -33, -72}},
          lacquered);
    line({{-33, -77}, {-14, -89, 14, -89, 33, -77}}, gold, 3);
    shape({{-6, -98}, {0, -108}, {6, -98}, {0, -90}}, mixed(gold, Color::hex(0x5AC8A0), 0.6));
    stroke({-22, -94}, {-22, -108}, {-14, -118}, {-13, -128}, 3, faint(colors::white, 0.3));
}

void Person::silkHat() { // folded silk with ribbons: whoever wears it has read everything
    hairline();
    const Color silk = mixed(cloth_, Color::hex(0x3A3A4A), 0.5);
    for (const double side : {-1.0, 1.0})
        stroke({side * 31, -80}, {side * 46, -50}, {side * 34, -20}, {side * 48, 24}, 7, lighter(silk, 0.15));
    shape({{-34, -70},
           {-38, -100, -34, -128, -30, -140},
           {-10, -132, 10, -132, 30, -140},
           {34, -128, 38, -100, 34, -70},
           {14, -83, -14, -83, -34, -70}},
          silk);
    // The folds lean inward a little as they rise, and the factor at keeps them within the sides
    // of the hat. As on the other headgear, the left ones are light and the right ones dark.
    for (const double at : {-0.7, -0.25, 0.25, 0.7})
        stroke({at * 34, -82}, {at * 37, -100}, {at * 34, -120}, {at * 31, -134}, 2.6,
               faint(at < 0 ? lighter(silk, 0.5) : darker(silk, 0.5), 0.8));
    line({{-34, -75}, {-14, -88, 14, -88, 34, -75}}, trim_, 4);
    dot(0, -87, 4.6, Color::hex(0x7AD8B0));
}

void Person::beads() { // a king's board, with strings of jade before his brow and neck
    hairline();
    shape({{-30, -78}, {-32, -112}, {32, -112}, {30, -78}, {12, -88, -12, -88, -30, -78}}, Color::hex(0x2A2430));
    line({{-31, -84}, {-12, -94, 12, -94, 31, -84}}, gold, 4);
    dot(0, -96, 5, gold);
    line({{-40, -98}, {40, -102}}, gold, 2.6);
    shape({{-58, -112}, {-48, -124}, {48, -124}, {58, -112}, {56, -106}, {-56, -106}},
          mixed(Color::hex(0x2A2430), nation_, 0.3));
    line({{-58, -110}, {58, -110}}, gold, 2.4);
    // Thirteen strings, 8.6 apart. Those more than 30 from the middle have nine beads and end at y
    // = -102 + 8 * 6 = -54, beside the face; the seven in front have three and end at -90, above
    // the eyes. Red is tested first, so bead 5 is red although it is odd; the order down a long
    // string is green, gold, red, gold, green, red, green, gold, red.
    for (double x = -52; x <= 52; x += 8.6)
        for (int bead = 0; bead < (std::abs(x) > 30 ? 9 : 3); ++bead)
            dot(x, -102 + bead * 6, 2.2,
                bead % 3 == 2 ? Color::hex(0xD84A3A)
                : bead % 2    ? paleGold
                              : Color::hex(0x8AD8C0));
    for (const double side : {-1.0, 1.0})
        line({{side * 33, -76}, {side * 37, -40, side * 28, -14, side * 16, -4}}, sealRed, 1.8);
}

void Person::strawHat() {
    const Color straw = Color::hex(0xB8904E);
    shape({{-84, -66}, {-50, -92, -20, -118, 0, -138}, {20, -118, 50, -92, 84, -66}, {40, -80, -40, -80, -84, -66}},
          straw);
    // Thirteen straws run from the brim to one point just below the peak. Their feet follow the
    // arched brim: the outermost, i = 6, starts at (74.4, -70), the middle one at (0, -78.4).
    for (int i = -6; i <= 6; ++i)
        stroke({i * 12.4, -70 - (6 - std::abs(i)) * 1.4}, {i * 9.0, -90}, {i * 4.0, -112}, {0, -136}, 1.5,
               faint(darker(straw, 0.5), 0.6));
    line({{-40, -76}, {-44, -40, -22, -12, -4, -2}}, sealRed, 1.6);
    line({{40, -76}, {44, -40, 22, -12, 4, -2}}, sealRed, 1.6);
}

void Person::cowl() { // deep, with a charm on the brow
    const Color cloth = mixed(cloth_, Color::hex(0x2A2230), 0.55);
    // One path goes round the outside of the cloth and back along the inner edge, so the face is
    // left open rather than painted over. The charm is painted after the gold seam because it
    // hangs across it.
    shape({{-52, 40},
           {-62, -40, -52, -118, 0, -126},
           {52, -118, 62, -40, 52, 40},
           {36, 20, 35, -20, 33, -48},
           {30, -92, -30, -92, -33, -48},
           {-35, -20, -36, 20, -52, 40}},
          cloth);
    strokes({42, 24}, {50, -30}, {44, -90}, {10, -116}, 3.6, faint(lighter(cloth, 0.3), 0.6));
    line({{-34, -44}, {-30, -92, 30, -92, 34, -44}}, gold, 2.2);
    shape({{-7, -96}, {7, -96}, {7, -68}, {-7, -68}}, Color::hex(0xE8C050));
    line({{0, -92}, {0, -73}}, sealRed, 2.6);
    line({{-4, -84}, {4, -84}}, sealRed, 1.8);
}

// ---- ladies -------------------------------------------------------------------------------------------------------

void Person::falling() {
    // With values from 0 to 2 the sway is 0, 5 or 10. It widens only the left edge, so the hair
    // hangs unevenly: at 10 that edge passes x = -70 instead of -60. The strands painted later
    // don't depend on it.
    const double sway = trait(18, 3) * 5;
    shape({{-30, -84},
           {-62, -50, -56 - sway, 30, -60 - sway, 90},
           {-60, 130, -44, 150, -20, 156},
           {20, 156},
           {44, 150, 58, 130, 58, 90},
           {56, 30, 62, -50, 30, -84}},
          darker(hair_, 0.12));
    for (const double at : {-1.0, -0.8, -0.62, 0.62, 0.8, 1.0})
        stroke({at * 36, -50}, {at * 56, 0}, {at * 52, 50}, {at * 56, 110}, 2.4,
               faint(lighter(hair_, at < 0 ? 0.4 : 0.22), 0.6));
}

// The front of her hair, parted, with a lock before each ear; above it everybody has her own.
void Person::highBun() {
    // The lower bun reaches down to y = -111 and the front hair up to -114, so flowers() has to
    // follow the buns to cover where they meet the head. pins() comes last, over both.
    bun(0, -132, 25, 21);
    bun(13, -150, 16, 13);
    flowers();
    pins();
}
void Person::twinBuns() {
    for (const double side : {-1.0, 1.0}) {
        bun(side * 29, -118, 17, 16);
        line({{side * 22, -104}, {side * 30, -99, side * 38, -102, side * 42, -108}}, sealRed, 4.5);
        for (const double x : {32.0, 39.0})
            stroke({side * x, -102}, {side * (x + 8), -84}, {side * (x + 2), -66}, {side * (x + 8), -48}, 3.6, sealRed);
    }
    flowers();
}
void Person::loops() { // like a goddess on an old scroll
    for (const double side : {-1.0, 1.0})
        for (const auto& [x, y, rx, ry] : {std::tuple{18.0, -136.0, 14.0, 27.0}, {34.0, -120.0, 11.0, 19.0}})
            for (const auto& [colour, width] : {std::pair{darker(hair_, 0.5), 11.0}, {lighter(hair_, 0.05), 8.6}}) {
                // The ellipse is scaled, then tilted outward by 0.42 radians, then moved into
                // place; the calls stand in the opposite order because cairo applies the last one
                // first. Restoring the matrix before the stroke keeps the line equally wide all
                // round. The dark pass is 11 wide and the lighter one 8.6, which leaves a rim of
                // 1.2 on both edges.
                cairo_save(c_);
                cairo_translate(c_, side * x, y);
                cairo_rotate(c_, side * 0.42);
                cairo_scale(c_, rx, ry);
                s_.circle(0, 0, 1);
                cairo_restore(c_);
                s_.stroke(colour, width);
            }
    flowers();
    shape({{-12, -110}, {-9, -126}, {-4, -116}, {0, -134}, {4, -116}, {9, -126}, {12, -110}}, gold);
    dot(0, -114, 3, Color::hex(0xE04A4A));
}
void Person::sideBun() {
    bun(-25, -124, 25, 18);
    bun(-36, -108, 14, 12);
    flowers();
    pins();
}

void Person::flowers() {
    // With trait values 0, 1 and 2 the part lies 9 to the left, in the middle or 9 to the right,
    // then shifts against the turn of the head: turn_ = 0.5 and trait 2 give -4 + 9 = 5. The front
    // hair and its strands both use it, so they stay together.
    const double part = -turn_ * 8 + 9 * (trait(24, 3) - 1); // where the hair is parted
    for (const double side : {-1.0, 1.0}) {
        shape({{side * 30, -62},
               {side * 41, -40, side * 33, -8, side * 45, 44},
               {side * 31, 20, side * 26, -20, side * 28, -50}},
              hair_);
        stroke({side * 32, -52}, {side * 37, -30}, {side * 32, -6}, {side * 41, 30}, 1.5,
               faint(lighter(hair_, 0.4), 0.7));
    }
    shape({{-33, -46},
           {-42, -84, -27, -113, 0, -114},
           {27, -113, 42, -84, 33, -46},
           {32, -62, 22, -80, part, -92},
           {-22, -80, -32, -62, -33, -46}},
          hair_);
    for (const double side : {-1.0, 1.0})
        for (const double at : {0.25, 0.5, 0.75})
            stroke({part + side * 2, -94 - at * 14}, {side * 16, -96 - at * 10}, {side * 30, -80 - at * 4},
                   {side * (33 + at * 3), -54}, 1.7, faint(lighter(hair_, side < 0 ? 0.5 : 0.28), 0.65));
    constexpr std::uint32_t hues[] = {0xF08AA8, 0xFFF4E4, 0xF0B040, 0xD8384A};
    const Color petals = mixed(lighter(cloth_, 0.45), Color::hex(hues[trait(25, 4)]), 0.7);
    // The flowers take the side opposite to the one pins() chooses, also when turn_ is 0. A change
    // to one test needs the same change in the other, or the blossoms and pins will collide.
    const double side = turn_ > 0 ? -1 : 1;
    blossom(side * 30, -92, 9, petals);
    blossom(side * 36, -79, 6, lighter(petals, 0.3));
    blossom(side * 20, -102, 5.5, lighter(petals, 0.15));
    for (const double x : {-1.0, 1.0}) { // earrings
        line({{x * 32, -32}, {x * 32.5, -20}}, gold, 1.3);
        dot(x * 32.5, -17, 3, Color::hex(0x7AD8C0));
    }
}

void Person::pins() { // with pendants that swing when she walks
    const double side = turn_ > 0 ? 1 : -1;
    for (const double y : {0.0, 12.0}) {
        line({{side * 18, -112 - y * 0.4}, {side * 56, -128 + y}}, gold, 2.4);
        // Two threads hang from each pin, the outer one 8 lower. On the upper pin they end at y =
        // -106 and -98, and each bead sits 3 below its thread. The 1.4 makes the lower pin's
        // threads longer: 24.8 and 32.8 instead of 20 and 28.
        for (const double x : {48.0, 56.0}) {
            line({{side * x, -126 + y}, {side * (x + 1), -106 + y * 1.4 + (x - 48)}}, gold, 1.1);
            dot(side * (x + 1), -103 + y * 1.4 + (x - 48), 2.4, x > 50 ? Color::hex(0xE85A5A) : paleGold);
        }
        dot(side * 56, -128 + y, 4, lighter(gold, 0.2));
    }
}

void Person::tiara() { // of a lady in arms: hair tied high, in the wind
    const Color red = Color::hex(0xC8322C);
    // Six thick strokes stream to the left from one point, each ending 18 lower than the last and
    // slightly lighter, so the tail spreads without turning into a single patch. Tail and ribbons
    // come first because the hair and the gold must cover where they start.
    for (double i = 0; i < 6; ++i)
        stroke({4, -112}, {-44 - i * 2, -138 + i * 9}, {-84 + i * 2, -96 + i * 8}, {-96 + i * 9, -16 + i * 18}, 17,
               lighter(hair_, 0.02 * i));
    for (const double y : {0.0, 12.0})
        stroke({2, -112}, {-30, -142 + y}, {-60, -120 + y}, {-86, -130 + y * 2.4}, 6, red);
    hairline();
    for (const double side : {-1.0, 1.0})
        stroke({side * 27, -78}, {side * 40, -56}, {side * 32, -30}, {side * 40, 6}, 7, hair_);
    shape({{-35, -66}, {-18, -90, 18, -90, 35, -66}, {36, -77}, {18, -101, -18, -101, -36, -77}}, gold);
    for (const double side : {-1.0, 1.0})
        shape({{side * 10, -96},
               {side * 20, -108, side * 34, -112, side * 44, -128},
               {side * 46, -104, side * 36, -88, side * 28, -84}},
              gold);
    shape({{-8, -94}, {-6, -112, -4, -118, 0, -130}, {4, -118, 6, -112, 8, -94}, {0, -88}}, lighter(gold, 0.25));
    dot(0, -98, 4.4, red);
}
