/*
 * Dresses the body from the throat down to y = 330, in armour, robe, furs or gown, each painted
 * from back to front. The armour is put together from cape, mail, breast piece, shoulders and
 * scarf. Robe and gown share the crossed lapels, and the furs are laid over a whole robe. Colours
 * come from the person's own cloth_, metal_, trim_ and nation_, while trait decides between
 * variants. Methods share no results; they meet only in the picture, so their order and matching
 * coordinates hold the dress together.
 */
#include "art/people/Person.h"

#include <cmath>

void Person::cape() {
    // trait gives a number below its second argument, as the arrays indexed with it elsewhere
    // require. So two of the three values take 0.15 and only 0 takes 0.7.
    const Color silk = mixed(nation_, sealRed, trait(30, 3) ? 0.15 : 0.7);
    shape({{-176, 330}, {-176, 190, -140, 80, -70, 34}, {70, 34}, {140, 80, 176, 190, 176, 330}}, darker(silk, 0.3));
    // The factors let each fold fan out from the shoulder: the one for 118 starts at x = 73 and
    // ends near 123. The test makes that one dark and the outer two light.
    for (const double x : {118.0, 138.0, 156.0})
        strokes({x * 0.62, 60}, {x * 0.9, 110}, {x, 200}, {x * 1.04, 330}, 5,
                faint(x > 120 ? lighter(silk, 0.2) : darker(silk, 0.6), 0.55));
}

void Person::armour(Armour kind) {
    // The cape has to come first, as it hangs behind everything else.
    cape();
    cuirass(kind);
    guardHeart(kind);
    // These cords must come before the shoulder pieces, which begin at x = 50 and cover the outer
    // ends at 64.
    line({{-22, 86}, {-40, 70, -56, 60, -64, 50}}, gold, 3.4);
    line({{22, 86}, {40, 70, 56, 60, 64, 50}}, gold, 3.4);
    shape({{-78, 204}, {-30, 216, 30, 216, 78, 204}, {78, 226}, {30, 238, -30, 238, -78, 226}},
          mixed(nation_, lacquer, 0.35)); // the belt
    s_.box(-17, 206, 34, 32, 6);
    pen_.paint(gold);
    dot(0, 222, 7, mixed(nation_, colors::white, 0.3));
    pauldrons();
    // Last, because it hides the neckline of the mail: that lies at 25 in the middle, and the
    // scarf reaches down to 48.
    scarf();
}

void Person::cuirass(Armour kind) {
    double left = 0, top = 0, right = 0, low = 0; // no need to draw what can't be seen
    // Cairo gives the bounds of the paintable area in the current coordinates. Only low is used,
    // to stop the rows early. If nothing can be painted, all four are 0 and no row is drawn.
    cairo_clip_extents(c_, &left, &top, &right, &low);
    // One outline serves twice, as the ground colour and as the clip. The clip is needed because
    // the rows run from -84 to 84 and beyond, past the sides of the body.
    const auto torso = {std::initializer_list<double>{-70, 40},
                        {-30, 20, 30, 20, 70, 40},
                        {84, 120, 74, 240, 70, 330},
                        {-70, 330},
                        {-74, 240, -84, 120, -70, 40}};
    shape(torso, metal_);
    clipped(torso, [&] {
        const double high = kind == Armour::laced ? 21 : 16, wide = kind == Armour::laced ? 12 : 17;
        int row = 0;
        // Each odd row starts half a plate further on, 6 for laced armour and 8.5 for scales, so
        // that the joints are staggered like bricks.
        for (double y = 46; y < std::min(low, 330.0); y += high, ++row)
            for (double x = -84 + (row % 2 ? wide / 2 : 0); x < 84; x += wide) {
                // The light falls from the left: 0.5 at x = -84 and 0.22 in the middle, since 0.5
                // - 84 / 300 = 0.22.
                const double light = 0.5 - (x + 84) / 300;
                if (kind == Armour::laced)
                    s_.box(x + 0.8, y + 1, wide - 1.6, high - 3, 2.4);
                else {
                    // A scale is straight on top and hangs down in a curve. Either branch only
                    // leaves a path, and the one fill below colours it.
                    cairo_move_to(c_, x, y);
                    cairo_curve_to(c_, x, y + high * 1.1, x + wide, y + high * 1.1, x + wide, y);
                    cairo_close_path(c_);
                }
                s_.fill(lighter(metal_, light * 0.62));
                stroke({x + 1, y + high * 0.5}, {x + wide * 0.3, y + high}, {x + wide * 0.7, y + high},
                       {x + wide - 1, y + high * 0.5}, 1.8, faint(darker(metal_, 0.62), 0.8));
            }
        // The laces wait until all plates are done, or the next plates would paint over them. They
        // repeat the rows' start and step, which have to stay the same in both loops.
        if (kind == Armour::laced)
            for (double y = 46; y < std::min(low, 330.0); y += high)
                line({{-84, y}, {84, y}}, faint(mixed(nation_, sealRed, 0.5), 0.9), 2.2);
    });
}

void Person::guardHeart(Armour kind) {
    // The kind is asked first, so a lady in mirror armour gets the mirror too. The plum flower and
    // the beast share what is left.
    if (kind == Armour::mirror) { // polished, with a rim of clouds
        s_.circle(0, 110, 37);
        pen_.paint(mixed(metal_, gold, 0.6));
        // Studs at every eighth of pi, sixteen places round. Their radius of 31 is half way
        // between the mirror's edge at 25 and the plate's at 37.
        for (double angle = 0; angle < 2 * pi; angle += pi / 8)
            dot(std::cos(angle) * 31, 110 + std::sin(angle) * 31, 2.4, paleGold);
        s_.circle(0, 110, 25);
        // The light is centred 9 to the left and 12 above the middle, a distance of 15. With the
        // mirror's radius of 25 that makes 40 to its far edge, which is just where the darkest
        // tone falls.
        s_.glow(-9, 98, 40, lighter(metal_, 0.9), darker(metal_, 0.32));
        s_.circle(0, 110, 25);
        s_.stroke(darkGold, 1.8);
        stroke({-16, 104}, {-12, 94}, {-4, 90}, {4, 90}, 5, faint(colors::white, 0.75));
        for (const double side : {-1.0, 1.0}) {
            s_.box(side * 56 - 13, 128, 26, 40, 6);
            pen_.paint(mixed(metal_, gold, 0.45));
            cloud(side * 56, 148, 4, paleGold);
        }
    } else if (isLady_) { // a plum flower of gold
        s_.circle(0, 108, 24);
        pen_.paint(mixed(metal_, gold, 0.5));
        blossom(0, 108, 15, lighter(gold, 0.35));
    } else { // a beast guards the heart
        s_.circle(0, 108, 27);
        pen_.paint(gold);
        s_.circle(0, 108, 20);
        pen_.paint(mixed(metal_, darkGold, 0.4));
        for (const double side : {-1.0, 1.0}) {
            dot(side * 7, 103, 3.6, paleGold);
            dot(side * 7, 103.5, 1.7, lacquer);
            stroke({side * 2, 98}, {side * 6, 93}, {side * 12, 93}, {side * 15, 98}, 3, gold);
            shape({{side * 5, 113}, {side * 9, 113}, {side * 7, 121}}, colors::white);
        }
        // Drawn after the fangs, so that the lip covers their upper edges at 113.
        line({{-10, 113}, {-4, 110, 4, 110, 10, 113}}, gold, 2);
    }
}

void Person::scarf() {
    const Color silk = mixed(nation_, trait(31, 2) ? sealRed : paper, 0.6);
    shape({{-38, 16},
           {-28, 0, -16, -2, -13, -4},
           {-6, 8, 6, 8, 13, -4},
           {16, -2, 28, 0, 38, 16},
           {24, 40, 10, 46, 0, 48},
           {-10, 46, -24, 40, -38, 16}},
          silk);
    strokes({34, 17}, {22, 26}, {10, 32}, {2, 34}, 3, faint(darker(silk, 0.5), 0.6));
    strokes({26, 10}, {18, 18}, {10, 22}, {2, 23}, 2, faint(lighter(silk, 0.5), 0.7));
}

void Person::pauldrons() {
    // Settled once before the loop, so that both shoulders match.
    const bool hasBeasts = !isLady_ && trait(32, 2);
    for (const double side : {1.0, -1.0}) {
        // Only the right shoulder is described; the scale by -1 turns it into the left. Without
        // the save and restore around each pass, the mirroring would carry over into what is drawn
        // next.
        cairo_save(c_);
        cairo_scale(c_, side, 1);
        shape({{74, 110},
               {118, 106, 132, 150, 134, 210},
               {136, 260, 132, 300, 128, 330},
               {84, 330},
               {86, 240, 84, 160, 74, 110}},
              mixed(cloth_, lacquer, 0.2)); // the arm
        stroke({104, 140}, {114, 200}, {110, 260}, {112, 330}, 4, faint(lighter(cloth_, 0.3), 0.4));
        // From the lowest plate to the highest, at y = 94, 68 and 42, so that each overlaps the
        // one beneath. The lower ones also reach further out, to 136 and 129 against 122. Only the
        // middle plate is tinted with gold, as the others are mixed with their own metal.
        for (int plate = 2; plate >= 0; --plate) {
            const double y = 42 + plate * 26, out = 122 + plate * 7;
            const Color steel = mixed(metal_, plate % 2 ? gold : metal_, 0.22);
            shape({{50, y - 6},
                   {80, y - 18, out - 8, y - 2, out, y + 42},
                   {out - 14, y + 56, 84, y + 58, 62, y + 44},
                   {56, y + 30, 50, y + 10, 50, y - 6}},
                  steel);
            line({{out - 2, y + 41}, {out - 15, y + 53, 86, y + 55, 64, y + 42}}, gold, 2.6);
            // Rivets at 0.2, 0.4, 0.6 and 0.8 of the width. The limit of 0.9 leaves room for
            // rounding in the sums. The outer two are set 1.6 higher than the inner, to follow the
            // curve of the rim.
            for (double at = 0.2; at < 0.9; at += 0.2)
                dot(66 + (out - 70) * at, y + 47 - std::abs(at - 0.5) * 8, 1.5, paleGold);
        }
        if (hasBeasts) {
            // A dark disc of 21 under one of 19.5 leaves a thin outline round the head.
            dot(90, 56, 21, darker(gold, 0.5));
            s_.circle(90, 56, 19.5);
            pen_.paint(gold);
            for (const double x : {83.0, 97.0}) {
                dot(x, 52, 3.6, Color::hex(0xFFF4D0));
                dot(x, 52.6, 1.8, Color::hex(0x5A1010));
                stroke({x - 6, 47}, {x - 2, 42}, {x + 3, 42}, {x + 6, 47}, 3.4, darkGold);
            }
            stroke({80, 64}, {86, 70}, {94, 70}, {100, 64}, 4, Color::hex(0x5A2010));
            for (const double x : {84.0, 95.0}) shape({{x - 2, 65}, {x + 2, 65}, {x, 72}}, colors::white);
        } else
            stroke({62, 42}, {84, 34}, {104, 44}, {113, 66}, 5, faint(colors::white, 0.35));
        cairo_restore(c_);
    }
}

// Crossed over the breast, the left side above, as the living wear it.
void Person::lapels(Color under, Color over, double open) {
    // Linen, lower lapel and upper lapel are laid in that order, and each covers part of the one
    // before. open moves only the far end of the upper lapel: 0 ends it between -52 and -78, while
    // -14 draws it in to -38 and -64.
    const Color linen = Color::hex(0xF6F0E6);
    shape({{-19, -1}, {-24, 20, -10, 50, 0, 64}, {10, 50, 24, 20, 19, -1}, {10, 12, -10, 12, -19, -1}}, linen);
    stroke({17, 2}, {12, 20}, {2, 32}, {-8, 42}, 2, faint(darker(linen, 0.4), 0.6));
    shape({{-20, -3}, {-30, 6, -36, 14, -38, 22}, {-26, 54, -12, 80, 2, 100}, {16, 68}, {2, 46, -12, 20, -20, -3}},
          under);
    shape({{20, -3},
           {30, 6, 36, 14, 38, 22},
           {24, 90, -20, 150, -52 - open, 214},
           {-78 - open, 208},
           {-34, 140, 8, 70, 20, -3}},
          over);
    // Seven stitches along a quadratic curve down the middle of the upper lapel, from (29, 12)
    // past (14, 110) to (-64 - open, 208). Half way, with open at 0, that is x = 7.25 + 7 - 16 =
    // -1.75 and y = 3 + 55 + 52 = 110. If the lapel's outline changes, these three points must
    // change too.
    for (double at = 0.16; at < 0.95; at += 0.115) { // its embroidery
        const double u = 1 - at, x = u * u * 29 + 2 * u * at * 14 + at * at * (-64 - open),
                     y = u * u * 12 + 2 * u * at * 110 + at * at * 208;
        dot(x, y, 2.6, gold);
        dot(x + 4, y - 7, 1.2, faint(gold, 0.8));
    }
}

void Person::robe() {
    const Color c = cloth_;
    shape({{-22, 4},
           {-54, 18, -92, 30, -110, 62},
           {-140, 120, -156, 220, -160, 330},
           {160, 330},
           {156, 220, 140, 120, 110, 62},
           {92, 30, 54, 18, 22, 4}},
          c);
    for (const double x : {86.0, 100.0, 116.0})
        strokes({x * 0.84, 66}, {x * 0.86, 130}, {x * 1.02, 220}, {x * 0.96, 330}, 6,
                faint(x < 90    ? darker(c, 0.62)
                      : x > 110 ? lighter(c, 0.3)
                                : darker(c, 0.45),
                      0.6));
    for (const double x : {-30.0, 8.0, 34.0})
        stroke({x * 0.6, 240}, {x, 260}, {x * 1.3, 300}, {x * 1.2, 334}, 4, faint(darker(c, 0.5), 0.6));
    for (const double side : {-1.0, 1.0}) cloud(side * 84, 74, 8, faint(mixed(gold, trim_, 0.3), 0.85));
    for (const double side : {-1.0, 1.0}) cloud(side * 128, 190, 7, faint(mixed(gold, trim_, 0.3), 0.6));
    lapels(darker(trim_, 0.12), trim_, 0);
    // Painted after the lapels, so that it covers the lower tip of the upper one at y = 214.
    shape({{-76, 206}, {-30, 216, 40, 216, 82, 206}, {84, 236}, {40, 248, -30, 248, -78, 236}},
          mixed(trim_, nation_, 0.5)); // the sash
    line({{-77, 210}, {-30, 220, 40, 220, 83, 210}}, gold, 1.8);
    line({{-78, 233}, {-30, 244, 40, 244, 84, 233}}, gold, 1.8);
    line({{6, 226}, {8, 270}}, sealRed, 2.4);
    // The ring's top, 266 to 272 with its breadth, covers the end of the cord at 270.
    s_.circle(8, 280, 11);
    s_.stroke(Color::hex(0x8ADCC0), 6);
}

void Person::furs() { // leather and a wolf's coat, of one who sleeps outdoors
    // The robe is painted whole, and the fur then covers its shoulders.
    robe();
    const Color fur = Color::hex(0x8A7258);
    for (const double side : {-1.0, 1.0}) {
        shape({{side * 16, 0},
               {side * 60, 2, side * 118, 26, side * 128, 78},
               {side * 90, 96, side * 50, 90, side * 10, 60}},
              fur);
        for (int i = 0; i < 22; ++i) {
            // The remainder scatters the tufts without chance, so the same picture comes out each
            // time: i = 1 gives 37, 2 gives 22 and 3 gives 7. The 0.7 for each step lets them sink
            // with the slope of the shoulder.
            const double x = side * (22 + i * 4.8), y = 14 + (i * 37 % 52) + i * 0.7;
            stroke({x, y}, {x + side * 3, y + 8}, {x + side * 7, y + 14}, {x + side * 12, y + 20}, 4,
                   i % 2 ? lighter(fur, 0.25) : darker(fur, 0.3));
        }
    }
}

// Silk in two colours, a high collar, and a long scarf over both arms.
void Person::gown() {
    const Color c = cloth_, pale = lighter(c, 0.55);
    shape({{-14, 2},
           {-34, 18, -62, 24, -76, 50},
           {-108, 110, -128, 220, -138, 330},
           {138, 330},
           {128, 220, 108, 110, 76, 50},
           {62, 24, 34, 18, 14, 2}},
          c);
    for (const double x : {66.0, 78.0, 92.0})
        strokes({x * 0.8, 66}, {x * 0.84, 120}, {x * 1.1, 220}, {x * 1.04, 330}, 5,
                faint(x < 70   ? darker(c, 0.55)
                      : x > 90 ? lighter(c, 0.45)
                               : darker(c, 0.35),
                      0.55));
    for (const auto& [x, y, size] : {std::tuple{-62.0, 76.0, 8.0},
                                     {-78.0, 110.0, 6.0},
                                     {64.0, 80.0, 7.0},
                                     {82.0, 122.0, 8.5},
                                     {-92.0, 170.0, 8.0},
                                     {98.0, 196.0, 7.0}})
        blossom(x, y, size, faint(mixed(pale, colors::white, 0.3), 0.85));
    // The negative value brings the lapel in, to suit a body narrower than the robe's.
    lapels(pale, trim_, -14);
    shape({{-54, 168}, {-20, 178, 24, 178, 58, 168}, {62, 214}, {24, 226, -20, 226, -58, 214}},
          mixed(trim_, darker(c, 0.45), 0.75)); // her sash
    line({{-55, 174}, {-20, 184, 24, 184, 59, 174}}, gold, 2);
    line({{-58, 208}, {-20, 220, 24, 220, 62, 208}}, gold, 2);
    blossom(3, 200, 10, Color::hex(0xF6D8E0));
    for (const double x : {-5.0, 9.0}) stroke({x, 206}, {x - 6, 250}, {x + 8, 280}, {x, 326}, 8, mixed(trim_, c, 0.3));
    // Partly transparent and painted last, so that the gown and its flowers show through.
    const Color veil = faint(mixed(pale, colors::white, 0.35), 0.6);
    for (const double side : {-1.0, 1.0}) {
        stroke({side * 60, 44}, {side * 124, 70}, {side * 84, 190}, {side * 150, 300}, 30, veil);
        stroke({side * 66, 50}, {side * 122, 80}, {side * 90, 190}, {side * 146, 290}, 3, faint(colors::white, 0.6));
    }
}
