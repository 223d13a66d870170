/*
 * Paints neck, face and beards round a middle line at x = 0, with the throat at y = 0 and the head
 * above it in negative numbers. A turned head is made by shifting: turn_ is multiplied by a larger
 * factor the further a feature stands out, 3.5 for the chin, 5.5 for the mouth, 6.5 for the nose.
 * The face calls for its own eyes, mouth and forehead paint, in that order. Beards are separate
 * and must follow the face, since they cover parts of it and two of them paint the lips anew. says
 * and trait choose the variants.
 */
#include "art/people/Person.h"

#include <cmath>

// The eyes lie 50 above the throat, the chin 8. A face that is turned shows its features off the middle.

namespace {
constexpr double eyes = -50;
constexpr Color ink = Color::hex(0x2A1A1C);
} // namespace

void Person::neck() {
    // The neck begins at -24, well above the chin, so the face has to be painted after it to hide
    // its upper end.
    const double half = isLady_ ? 11.5 : 17;
    shape(
        {{-half, -24}, {-half, 4, -half - 6, 14, -half - 22, 22}, {half + 22, 22}, {half + 6, 14, half, 4, half, -24}},
        darker(skin_, 0.1));
    clipped({{-half, -24}, {-half - 4, 20}, {half + 4, 20}, {half, -24}}, [&] { // under the chin
        stroke({-half - 8, -14}, {-8, 12}, {8, 12}, {half + 8, -14}, 13, faint(darker(skin_, 0.55), 0.5));
    });
}

void Person::face() {
    const int round = trait(11, 3); // from slender to broad
    // Only jaw and chin move with cx, while the cheeks stay in place. For a man round gives a jaw
    // of 25 to 27, and trait a chin of 9, 11 or 13.
    const double t = turn_, wide = isLady_ ? 29.5 + round : 32, jaw = isLady_ ? 17 + round * 3 : 25 + round,
                 chin = isLady_ ? 4 + round * 1.5 : 9 + trait(12, 3) * 2, cx = t * 3.5;
    const auto outline = {std::initializer_list<double>{0, -100},
                          {25, -100, wide + 1, -76, wide, eyes},
                          {wide, eyes + 18, jaw + cx, -20, chin + cx, -9},
                          {chin * 0.4 + cx, -5.5, -chin * 0.4 + cx, -5.5, -chin + cx, -9},
                          {-jaw + cx, -20, -wide, eyes + 18, -wide, eyes},
                          {-wide - 1, -76, -25, -100, 0, -100}};
    // The ears come before the face, which covers their inner edges. They shift against the turn,
    // by -1.5, while the features move with it. Among ladies only a heroine shows them.
    if (!isLady_ || says("heroine"))
        for (const double side : {-1.0, 1.0}) {
            const double x = side * (wide + 1) - t * 1.5;
            shape({{x, -54}, {x + side * 8, -58, x + side * 9, -40, x + side * 1, -31}, {x - side * 4, -40}}, skin_);
        }
    pen_.trace(outline);
    pen_.paint(skin_, 0.06);
    clipped(outline, [&] {
        const Color dark = mixed(darker(skin_, 0.18), Color::hex(0xB04A38), 0.4);
        // The shade grows towards the right whichever way the head is turned, in keeping with mail
        // that is lighter on the left.
        s_.washAlong({-8, -60}, {wide + 4, -40}, // away from the light
                     {{0, faint(dark, 0)}, {1, faint(dark, isLady_ ? 0.42 : 0.6)}});
        // A circle of 46 round -112 reaches down to -66, so this shade ends 16 above the eyes.
        s_.circle(0, -112, 46); // what the hair leaves in the shade
        s_.glow(0, -112, 46, faint(dark, isLady_ ? 0.45 : 0.7), faint(dark, 0));
        for (const double side : {-1.0, 1.0}) {
            const double x = side * 18 + t * 5;
            s_.circle(x, -32, 11);
            s_.glow(x, -32, 11, faint(Color::hex(0xEE6A5A), isLady_ ? 0.3 : 0.16), faint(Color::hex(0xEE6A5A), 0));
        }
    });
    for (const double side : {-1.0, 1.0}) {
        // The far eye is set closer and drawn narrower. With turn_ at 1 the right eye lies at 13 +
        // 4.5 = 17.5 and the left at -14.5 + 4.5 = -10. At 0 neither is far and they match.
        const bool isFar = side * t > 0; // further round the head
        eye(side * (isFar ? 13 : 14.5) + t * 4.5, eyes + 1, side * (isFar ? 0.88 : 1.0));
    }
    // Both eyes are already painted, and the patch simply covers the left one.
    if (says("eyePatch")) {
        line({{-31, -66}, {-8, -60, 14, -44, 31, -40}}, ink, 2.6);
        shape({{-25, -62}, {-8, -58}, {-6, -44, -12, -36, -17, -36}, {-26, -38, -28, -52, -25, -62}},
              Color::hex(0x3A2420));
    }
    const double nose = t * 6.5;
    stroke({nose - t * 3, eyes + 4}, {nose, eyes + 10}, {nose + t * 2, eyes + 15}, {nose - t * 2.5, eyes + 20},
           isLady_ ? 1.2 : 2.2, faint(darker(skin_, 0.5), 0.75));
    stroke({nose - 4.5, eyes + 19.5}, {nose - 2, eyes + 21.5}, {nose + 2, eyes + 21.5}, {nose + 4.5, eyes + 19.5}, 1.5,
           faint(darker(skin_, 0.6), 0.7));
    mouth();
    if (isLady_) paintedForehead();
}

void Person::paintedForehead() {
    const double x = turn_ * 5.5;
    // One value in five leaves the forehead bare, and 4 falls through to the leaf.
    switch (trait(13, 5)) {
    case 0: return;
    case 1: // a flame between sparks
        pen_.trace({{x, -81}, {x + 4.5, -76, x + 3, -71, x, -69}, {x - 3, -71, x - 4.5, -76, x, -81}});
        s_.fill(sealRed);
        for (const double side : {-5.5, 5.5}) dot(x + side, -73, 1.2, sealRed);
        return;
    case 2: return blossom(x, -75, 4.6, sealRed);
    case 3: return dot(x, -74, 2.4, sealRed);
    default: // a leaf of gold
        pen_.trace({{x, -82}, {x + 3.4, -76}, {x, -68}, {x - 3.4, -76}});
        s_.fill(Color::hex(0xE8B440));
    }
}

void Person::eye(double x, double y, double side) {
    const bool isSad = says("sadLady"), isFierce = says("bristles");
    // The height of the opening: 0.78, 0.92 or 1.06 for a lady, 0.58 to 0.74 for a man, and always
    // 0.92 for a fierce one. Lids and lashes below are scaled by it and so keep to the almond.
    const double tall = isLady_ ? 0.78 + 0.14 * trait(14, 3) : isFierce ? 0.92 : 0.58 + 0.08 * trait(14, 3);
    cairo_save(c_);
    cairo_translate(c_, x, y);
    // All that follows describes the right eye. A negative side mirrors it, and 0.88 makes it
    // narrower.
    cairo_scale(c_, side, 1);
    // The angles are 0.07, -0.04 and -0.15. The first lowers the outer corner and the others raise
    // it. The brow turns along, as it is drawn before the restore.
    if (isLady_ && !isSad) cairo_rotate(c_, 0.07 - 0.11 * trait(18, 3)); // mild eyes, or a phoenix's
    const auto almond = {std::initializer_list<double>{-8, 2.2},
                         {-5, -7 * tall, 4, -8.4 * tall, 9.4, -2},
                         {5, 4.4 * tall, -3.5, 5.2 * tall, -8, 2.2}};
    pen_.trace(almond);
    s_.fill(Color::hex(0xFFFAF2));
    clipped(almond, [&] {
        constexpr std::uint32_t irises[] = {0x4A2A1E, 0x3A2430, 0x2E3A4E, 0x5A3A1A};
        const Color iris = Color::hex(irises[trait(15, 4)]);
        // Multiplying by side undoes the mirroring, so that both eyes look the same way: with
        // turn_ at 1 and side at -1, at is -0.9, which the scale turns back into 0.9.
        const double r = isLady_ ? 5.2 : 4.2, at = turn_ * side * 0.9;
        s_.circle(at, -1.2, r);
        s_.glow(at, 1.6, r * 1.2, lighter(iris, 0.42), darker(iris, 0.35));
        dot(at, -1.4, r * 0.48, Color::hex(0x140C10));
        stroke({-9, -1}, {-4, -8 * tall}, {4, -9 * tall}, {10, -3}, 3, faint(ink, 0.4)); // the lid's shadow
    });
    // Here side does the same for the glint, which sits to the left in both eyes. The lower limit
    // of 0.75 keeps it high enough in narrow eyes: 2.25 up instead of 1.74 for the narrowest.
    dot(turn_ * side * 0.9 - side * 1.7, -3.0 * std::max(tall, 0.75), isLady_ ? 1.7 : 1.2, colors::white);
    stroke({-8.8, 2.8}, {-5.4, -7.6 * tall}, {4, -9.4 * tall}, {isLady_ ? 12.6 : 10.6, isLady_ ? -4.8 : -2.6},
           isLady_ ? 3.4 : 2.9, ink);
    stroke({-5, 4.4 * tall}, {-1, 5.6 * tall}, {4, 4.6 * tall}, {9, -0.6}, 0.9, faint(ink, 0.55));
    stroke({-6, -6.6 * tall - 1.4}, {-2, -10 * tall - 1}, {4, -10.6 * tall - 1}, {9, -6}, 0.8,
           faint(darker(skin_, 0.55), 0.7));
    if (isLady_) {
        struct Brow { // where it begins, bends and ends, and how broad it is
            double heights[4], from, to, width;
        };
        constexpr Brow sad{{-17, -16, -14.5, -9.5}, -9, 12, 2.1};
        constexpr Brow brows[]{{{-12.5, -16, -18, -13}, -9, 12, 2.1}, // a willow's leaf
                               {{-13, -15, -15.5, -14}, -9, 12, 2.8}, // a distant hill
                               {{-13, -16, -19, -16.5}, -9, 13, 2.2}, // a rising moon
                               {{-13, -17.5, -17, -14.5}, -6, 8, 4}}; // a moth
        // y now means the brow's four heights and hides the parameter, which is no longer needed
        // once the origin has moved. Sadness overrules the brow that trait would pick.
        const auto& [y, from, to, width] = isSad ? sad : brows[trait(19, 4)];
        stroke({from, y[0]}, {from * 0.33, y[1]}, {to * 0.42, y[2]}, {to, y[3]}, width,
               faint(mixed(hair_, ink, 0.5), 0.92));
    } else {
        // More anger pulls the end by the nose down and lifts the outer one: at 1 they lie at -8.3
        // and -13, at 4.5 at -5.85 and -16.5.
        const double angry = isFierce ? 4.5 : 1.0 + trait(16, 3);
        stroke({-10, -9 + angry * 0.7}, {-4, -14 + angry * 0.3}, {5, -15.5 - angry}, {14, -12 - angry},
               isFierce ? 6.5 : 4.6, mixed(hair_, ink, 0.3));
    }
    cairo_restore(c_);
}

void Person::mouth() {
    const double x = turn_ * 5.5, y = eyes + (isLady_ ? 29.5 : 30);
    const bool isSad = says("sadLady");
    // The open smile is tried first and ends the method, so closed lips are reached only without
    // it. A lady smiles for one value in three even when not told to.
    if (says("smiling") || (says("lady") && trait(34, 3) == 0)) {
        pen_.trace({{x - 9, y - 3},
                    {x - 4, y - 0.5, x + 4, y - 0.5, x + 9, y - 3},
                    {x + 6, y + 6, x - 6, y + 6, x - 9, y - 3}});
        s_.fill(Color::hex(0xB82E3C));
        pen_.trace(
            {{x - 7, y - 2}, {x - 3, y, x + 3, y, x + 7, y - 2}, {x + 4, y + 2.2, x - 4, y + 2.2, x - 7, y - 2}});
        s_.fill(Color::hex(0xFFF8F0));
        return stroke({x - 10, y - 3.6}, {x - 4, y - 0.2}, {x + 4, y - 0.2}, {x + 10, y - 3.6}, 1.3,
                      Color::hex(0x6A1A24));
    }
    if (isLady_) {
        constexpr std::uint32_t reds[] = {0xCC3844, 0xB02A48, 0xD65A4C};
        const Color red = Color::hex(reds[trait(21, 3)]);
        const double half = 5.8 + 1.2 * trait(20, 3), full = 5.4 - 0.7 * trait(22, 3); // like a cherry, or wide
        pen_.trace({{x - half, y},
                    {x - 4, y - 2.4, x - 2, y - 3.6, x, y - 2.2},
                    {x + 2, y - 3.6, x + 4, y - 2.4, x + half, y},
                    {x + 4, y + full, x - 4, y + full, x - half, y}});
        s_.fill(red);
        // The middle of the line stays at y + 0.6, so the corners alone make the mood: 1.6 below y
        // for sadness, 1.8 above it otherwise.
        stroke({x - half - 1, isSad ? y + 1.6 : y - 1.8}, {x - 3, y + 0.6}, {x + 3, y + 0.6},
               {x + half + 1, isSad ? y + 1.6 : y - 1.8}, 1.2, darker(red, 0.5));
        stroke({x - 2.6, y + 2.3}, {x - 1, y + 3}, {x + 1, y + 3}, {x + 2.6, y + 2.3}, 1.3, faint(colors::white, 0.6));
        if (isSad)
            for (const double tear : {-30.0, -36.0}) dot(-16, tear, tear < -32 ? 1.4 : 2.4, Color::hex(0xBFE4F8));
        return;
    }
    // Gives -1.2, -0.2 or 0.8. Only the last lifts the corners above y.
    const double smile = trait(17, 3) - 1.2;
    stroke({x - 9, y - smile}, {x - 3, y + 1}, {x + 3, y + 1}, {x + 9, y - smile}, 2.4,
           mixed(darker(skin_, 0.6), sealRed, 0.2));
    stroke({x - 4.5, y + 5}, {x - 2, y + 6.6}, {x + 2, y + 6.6}, {x + 4.5, y + 5}, 1.6, faint(darker(skin_, 0.5), 0.5));
}

// ---- beards -------------------------------------------------------------------------------------------------------

void Person::moustache() {
    // The same factor as in mouth, so that it stays above the lips when the head turns.
    const double x = turn_ * 5.5;
    for (const double side : {-1.0, 1.0})
        stroke({x + side, -25.5}, {x + side * 7, -28}, {x + side * 13, -24}, {x + side * 17, -13}, 4.6, hair_);
}

void Person::goatee() {
    moustache();
    const double x = turn_ * 4.5;
    // The middle strand ends at 25 and the outer two at 18, which makes the point. All start at
    // -14, below the mouth, so no lips need repainting.
    for (const double side : {-1.0, 0.0, 1.0})
        stroke({x + side * 4, -14}, {x + side * 8, -4}, {x + side * 5, 10}, {x + side * 1, 25 - std::abs(side) * 7}, 8,
               side < 0 ? lighter(hair_, 0.1) : hair_);
}

void Person::fullBeard() {
    const double x = turn_ * 3.5;
    pen_.trace({{-32, -46},
                {-27, -28, -15, -26, x - 9, -27},
                {x - 3, -31, x + 3, -31, x + 9, -27},
                {15, -26, 27, -28, 32, -46},
                {34, -14, 24, 12, x, 26},
                {-24, 12, -34, -14, -32, -46}});
    pen_.paint(hair_, 0.3);
    for (double at = -22; at <= 22; at += 6.3)
        stroke({at, -20 + std::abs(at) * 0.2}, {at * 1.1, -6}, {at * 0.8, 6}, {at * 0.45 + x * 0.5, 20}, 1.7,
               faint(lighter(hair_, 0.32), 0.75));
    // The beard has covered the mouth, which lies at -20, so the lips are painted again on top of
    // it.
    stroke({x - 8, -20.5}, {x - 3, -18}, {x + 3, -18}, {x + 8, -20.5}, 3.4, mixed(darker(skin_, 0.4), sealRed, 0.35));
    moustache();
}

void Person::bristles() { // they stand off his jaw like a tiger's
    fullBeard();
    for (int i = 0; i <= 18; ++i) {
        // Nineteen bristles from 4 to 175 degrees. With y downwards that is the lower half of the
        // circle, from his jaw on the right round under the chin to the left. Odd ones are 6
        // longer, which makes the edge ragged.
        const double angle = (4 + i * 9.5) * pi / 180, long_ = i % 2 ? 19 : 13;
        const double x = std::cos(angle), y = std::sin(angle);
        stroke({x * 27, -26 + y * 30}, {x * 32, -26 + y * 38}, {x * 36, -26 + y * 42},
               {x * (33 + long_), -26 + y * (38 + long_)}, 6, i % 3 ? hair_ : lighter(hair_, 0.12));
    }
}

void Person::longBeard() { // five strands, the pride of its owner
    const double x = turn_ * 4.5;
    // The order of the list matters: the outer strands come first and the longest, in the middle,
    // lies over them. Breadth falls from 17 in the middle to 13 at the sides. As the strands hang
    // to 112, they lie over the breast only if the dress is painted before.
    for (const auto& [at, length] : {std::pair{-1.0, 70.0}, {1.0, 72.0}, {-0.5, 96.0}, {0.5, 94.0}, {0.0, 112.0}})
        stroke({x + at * 20, -22 + std::abs(at) * -8}, {x + at * 30, 14}, {x + at * 18, length * 0.5},
               {x + at * 8 - 3, length}, 17 - std::abs(at) * 4, at == 0 ? lighter(hair_, 0.07) : hair_);
    for (const double at : {-0.7, -0.3, 0.2, 0.6})
        stroke({x + at * 20, -10}, {x + at * 28, 20}, {x + at * 16, 50}, {x + at * 8 - 2, 88}, 1.5,
               faint(lighter(hair_, 0.4), 0.65));
    // The middle strand starts at -22 and hides the mouth, so the lips return here, before the
    // moustache.
    stroke({x - 6, -19.5}, {x - 2, -17.5}, {x + 2, -17.5}, {x + 6, -19.5}, 3, mixed(darker(skin_, 0.4), sealRed, 0.35));
    moustache();
}
