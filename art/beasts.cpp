/*
 * Paints the head and shoulders of an animal seen from the front, picked by name from a table of
 * member functions. A draw call builds a short-lived painter around the sheet and runs one
 * animal's method, which lays shapes and brush strokes over each other from back to front. That
 * order is the only depth there is: body and mane come first, then ears or antlers, the skull over
 * their roots, the muzzle, and the eyes on top. Most parts are given for the right half, x above
 * 0, and mirrored; y grows downwards, so the head has negative heights and the shoulders run down
 * to 330.
 */
#include "art/beasts.h"

#include "art/Pen.h"

#include <cmath>
#include <map>
#include <random>
#include <tuple>

namespace {

constexpr Color night = Color::hex(0x17100F), ivory = Color::hex(0xF4E8CC), gum = Color::hex(0x8E2428);

// Sheet, cairo context and pen all work on one current path, so a path begun through one of them
// can be filled through another. The sheet has to outlive the painter.
class Beast {
public:
    Beast(Sheet& sheet, Color colour) : s_(sheet), c_(sheet.cr()), pen_(sheet, {1.4, 0.22, 0.36}), colour_(colour) {}

    void wolf() {
        const Color grey = mixed(colour_, Color::hex(0x6E7684), 0.6), pale = Color::hex(0xD8D6D0);
        pelt(darker(grey, 0.25), 148);
        ruff(grey, 96);
        ears({{26, -78}, {34, -120, 56, -146, 74, -158}, {86, -120, 84, -86, 62, -58}}, grey);
        skull(56, 27, grey);
        both({{0, -2}, {20, -16, 48, -22, 60, -34}, {56, 4, 34, 18, 18, 24}, {0, 20}}, pale);
        // This mark starts at x 2 and ends at x 4 instead of 0, so its halves stay apart and a
        // strip of the coat shows between them.
        both({{2, -98}, {16, -84, 20, -66, 12, -34}, {4, -20}}, darker(grey, 0.4));
        snout(pale, 22);
        glare(25, -44, 0.32, Color::hex(0xF6C23C));
    }
    void tiger() {
        const Color coat = mixed(colour_, Color::hex(0xE08A2E), 0.75), white = Color::hex(0xFAF2E2);
        pelt(coat, 150);
        // Six rows that move outwards as the shoulders widen, from x 79 at y 96 to x 121 at y 306.
        for (double y = 96; y < 320; y += 42) stripes(60 + y * 0.2, y, 46);
        ruff(mixed(coat, white, 0.35), 88);
        for (const double side : {1.0, -1.0}) {
            pen_.disc(side * 58, -96, 24, coat);
            pen_.disc(side * 57, -93, 13, darker(coat, 0.6));
        }
        skull(66, 40, coat);
        both({{8, 0}, {26, -18, 58, -22, 68, -30}, {66, 8, 44, 30, 20, 34}, {4, 26}}, white);
        // The bars get shorter downwards: their ends lie at 19, 15.4 and 11.8 on either side. The
        // upright stroke after them crosses all three.
        for (const double y : {-96.0, -84.0, -72.0}) // the sign of the king
            pen_.brush({-19 + (y + 96) * 0.3, y}, {-6, y + 4}, {6, y + 4}, {19 - (y + 96) * 0.3, y}, 6, night);
        pen_.brush({0, -100}, {2, -90}, {-2, -78}, {0, -64}, 5, night);
        stripes(50, -60, 22);
        stripes(54, -34, 24);
        snout(white, 30);
        glare(29, -42, 0.26, Color::hex(0xB8E04A));
    }
    void bear() {
        const Color coat = mixed(colour_, Color::hex(0x5A3A24), 0.75);
        pelt(coat, 160);
        ruff(coat, 84);
        for (const double side : {1.0, -1.0}) {
            pen_.disc(side * 56, -96, 21, coat);
            pen_.disc(side * 55, -94, 11, lighter(coat, 0.2));
        }
        skull(66, 40, coat);
        // A pale ground for the snout, which reaches about 30 to each side and so stays within
        // this radius of 33.
        pen_.disc(0, 2, 33, lighter(coat, 0.32));
        snout(lighter(coat, 0.4), 26);
        glare(27, -42, 0.18, Color::hex(0xE8B84A));
    }
    void boar() {
        const Color hide = mixed(colour_, Color::hex(0x6A4A38), 0.6);
        pelt(darker(hide, 0.12), 160);
        // The tips fall from -152 in the middle to -103 at the outermost bristles. For a negative
        // odd i the remainder is -1, which still counts as true, so the two shades alternate on
        // both sides.
        for (int i = -7; i <= 7; ++i) // bristles along the back
            pen_.brush({i * 6.0, -70}, {i * 8.0, -110}, {i * 9.0, -128}, {i * 12.0, -152 + std::abs(i) * 7.0}, 13,
                       i % 2 ? darker(hide, 0.45) : darker(hide, 0.2));
        ears({{46, -70}, {70, -116, 104, -116, 122, -96}, {112, -62, 90, -50, 60, -44}}, hide);
        skull(70, 48, hide);
        pen_.brush({-52, -70}, {-38, -62}, {-34, -50}, {-40, -36}, 3, lighter(hide, 0.45)); // an old scar
        const Color disc = mixed(hide, Color::hex(0xD88A7A), 0.55);
        both({{0, 44}, {22, 46, 44, 40, 50, 26}, {30, 18, 14, 20, 0, 22}}, darker(hide, 0.4));
        // The tusks come before the nose disc, which hides their inner root at x 34: at that
        // height the disc reaches to about 37.
        both({{32, 36}, {60, 44, 84, 16, 82, -30}, {70, 0, 54, 12, 34, 12}}, ivory); // tusks
        // Cairo keeps the path apart from the saved state, so the ellipse, 38.4 by 30, survives
        // the restore. Painting only afterwards keeps the stretch out of whatever the pen does in
        // its own units.
        cairo_save(c_);
        cairo_translate(c_, 0, 6);
        cairo_scale(c_, 1.28, 1);
        s_.circle(0, 0, 30);
        cairo_restore(c_);
        pen_.paint(disc);
        for (const double side : {1.0, -1.0}) {
            pen_.disc(side * 14, 6, 7.5, night);
            pen_.brush({side * 8, -34}, {side * 14, -28}, {side * 20, -26}, {side * 28, -28}, 2.4, darker(hide, 0.5));
        }
        glare(36, -46, 0.4, Color::hex(0xF05A32));
    }
    void bird() { // of the sun: every feather has its own light
        const Color red = mixed(colour_, Color::hex(0xD8402E), 0.6), flame = Color::hex(0xF6B03C);
        for (const double side : {1.0, -1.0})
            for (int layer = 0; layer < 3; ++layer)
                for (int i = 0; i < 9; ++i) {
                    // Nine feathers fan out from almost upright to a little below the horizontal,
                    // since negative angles point up. The fourth is the longest: in the first
                    // layer it has 250, the first 212 and the last 187. Later layers are shorter
                    // and lie on top, so the tips of the earlier ones stay visible.
                    const double angle = (-1.32 + i * 0.19) + layer * 0.06,
                                 long_ = (250 - layer * 66) * (1 - std::abs(i - 3) * 0.05);
                    const Vec2 root{side * 26, 84},
                        tip{side * (26 + std::cos(angle) * long_), 84 + std::sin(angle) * long_};
                    // The bend lies at 55 percent of the length and 0.16 radians higher than the
                    // tip. It serves as both control points, which bows each feather upwards.
                    const Vec2 bend{side * (26 + std::cos(angle - 0.16) * long_ * 0.55),
                                    84 + std::sin(angle - 0.16) * long_ * 0.55};
                    pen_.brush(root, bend, bend, tip, 34 - layer * 4, darker(red, 0.5));
                    // Three units narrower on each side than the dark stroke below it, which
                    // leaves an edge. The weight grows towards the inner layers and lower feathers
                    // and ends at 0.92, so it stays below 1.
                    pen_.brush(root, bend, bend, tip, 28 - layer * 4, mixed(red, flame, layer * 0.34 + i * 0.03));
                    pen_.brush(root, bend, bend, tip, 3, faint(paleGold, 0.8));
                }
        // It covers the roots of the wings, so it has to follow them.
        pen_.shape({{-50, 330},
                    {-76, 220, -58, 110, -26, 60},
                    {-18, 30, -26, -10, -22, -40},
                    {-20, -76, 24, -80, 26, -42},
                    {24, -10, 18, 30, 28, 60},
                    {60, 110, 78, 220, 54, 330}},
                   red);
        // Small hanging arcs. Only their ends sink with the distance from the middle, so an arc at
        // x 0 sags by 7.5 while one at x 48 is almost flat.
        for (double y = 70; y < 320; y += 19)
            for (double x = -48; x <= 48; x += 16)
                pen_.brush({x, y + std::abs(x) * 0.2}, {x + 3, y + 10}, {x + 9, y + 10},
                           {x + 13, y + std::abs(x) * 0.2}, 3.4, faint(mixed(flame, paleGold, 0.4), 0.85));
        for (int i = -2; i <= 2; ++i) { // its crest
            pen_.brush({i * 3.0, -70}, {i * 12.0, -100}, {i * 22.0 + 8, -128},
                       {i * 26.0 + 12, -150 + std::abs(i) * 12.0}, 10, i % 2 ? flame : red);
            pen_.disc(i * 26.0 + 12, -150 + std::abs(i) * 12.0, 5, flame);
        }
        pen_.shape({{-12, -38}, {-8, -18, 2, 4, 6, 14}, {12, 0, 16, -20, 14, -38}, {4, -46, -4, -46, -12, -38}},
                   flame); // the beak
        pen_.brush({-9, -30}, {0, -26}, {6, -26}, {12, -30}, 2, darker(flame, 0.6));
        glare(14, -50, 0.3, Color::hex(0xFFF0A0), 0.62);
    }
    void dragon() {
        const Color hide = mixed(colour_, Color::hex(0xC8962A), 0.45), mane = mixed(colour_, Color::hex(0xD8502A), 0.7);
        pen_.shape({{-130, 330}, {-140, 180, -96, 70, -46, 30}, {46, 30}, {96, 70, 140, 180, 130, 330}}, hide);
        // Odd rows are shifted by half a scale, 12, so that each scale hangs between two of the
        // row above.
        for (int row = 0; row * 17 + 62 < 330; ++row) // scales, and the plates of its belly
            for (double x = -132; x < 132; x += 24) {
                const double at = x + row % 2 * 12, y = 62 + row * 17;
                // The middle of a scale is at + 12. Scales nearer than 36 would lie where the
                // belly plates go; the outer limit grows by 7 a row, as the body widens downwards.
                if (std::abs(at + 12) > 36 && std::abs(at + 12) < 60 + row * 7)
                    pen_.brush({at, y}, {at + 5, y + 15}, {at + 19, y + 15}, {at + 24, y}, 4.5,
                               faint(mixed(hide, night, 0.6), 0.8));
            }
        // A plate is a little lower than the step of 24 asks for, so a strip of hide 3 to 4 high
        // stays between neighbours.
        for (double y = 60; y < 330; y += 24)
            pen_.shape(
                {{-36, y}, {-14, y + 12, 14, y + 12, 36, y}, {38, y + 20}, {14, y + 33, -14, y + 33, -38, y + 20}},
                mixed(hide, ivory, 0.6));
        for (int i = 0; i < 26; ++i) { // a mane of fire
            // The angles run from 0.86 to 2.14 pi, evenly about 1.5 pi, which is straight up: the
            // mane goes over the head and is open below. The face is drawn later and covers the
            // inner ends.
            const double angle = pi * (0.86 + i * 0.0512), x = std::cos(angle), y = std::sin(angle);
            pen_.brush({x * 40, -40 + y * 40}, {x * 76, -40 + y * 60}, {x * 90 + 8, -46 + y * 78},
                       {x * 104 - 6, -40 + y * (i % 2 ? 122 : 100)}, 20, i % 3 ? mane : lighter(mane, 0.3));
        }
        for (const double side : {1.0, -1.0}) { // antlers
            pen_.line({{side * 24, -84}, {side * 40, -130, side * 66, -140, side * 72, -184}}, gold, 9);
            // The side branch starts about halfway along the main beam, so the two have to be
            // moved together.
            pen_.line({{side * 50, -136}, {side * 72, -140, side * 84, -148, side * 94, -164}}, gold, 7);
        }
        ears({{50, -58}, {80, -78, 104, -76, 118, -86}, {108, -50, 84, -34, 58, -34}}, hide);
        skull(58, 40, hide);
        both({{0, 26}, {16, 34, 40, 30, 46, 12}, {50, 40, 30, 62, 0, 64}}, gum); // it roars
        for (const double x : {9.0, 21.0, 33.0})
            both({{x - 5, 28 - x * 0.1}, {x, 45 - x * 0.2}, {x + 5, 26 - x * 0.1}}, ivory);
        both({{0, -16}, {20, -26, 44, -10, 46, 8}, {42, 28, 18, 24, 0, 28}}, lighter(hide, 0.18));
        for (const double side : {1.0, -1.0}) {
            pen_.disc(side * 17, 4, 7, night);
            pen_.brush({side * 30, 14}, {side * 90, 0}, {side * 120, 60}, {side * 104, 134}, 8, gold);
            pen_.brush({side * 4, -58}, {side * 18, -82}, {side * 46, -80}, {side * 66, -92}, 17, gold); // its brows
        }
        // A beard whose middle tuft ends at 120 and whose outer ones end at 90.
        for (int i = -3; i <= 3; ++i)
            pen_.brush({i * 6.0, 60}, {i * 8.0, 80}, {i * 7.0, 96}, {i * 5.0, 120 - std::abs(i) * 10.0}, 11,
                       i % 2 ? mane : lighter(mane, 0.25));
        glare(27, -46, 0.2, Color::hex(0xFFE26A), 1.2);
    }

private:
    using Outline = Pen::Outline;
    // Both halves go into one path and are painted at once, so no seam shows where they touch at x
    // 0. The outline should not cross that line: the mirrored half runs the other way round, and
    // under cairo's default winding rule an overlap would cancel out into a hole.
    void both(Outline outline, Color colour) { // two halves that grow together in the middle
        cairo_new_path(c_);
        for (const double side : {1.0, -1.0}) {
            Pen::add(c_, outline, side);
            cairo_close_path(c_);
        }
        pen_.paint(colour);
    }

    // The rows widen from about 0.61 of the width at y 40 to all of it at y 180. Tufts are 36 long
    // but only 17 apart, so each row overlaps the one above and no bare ground shows.
    void pelt(Color coat, double width) { // shoulders, tuft by tuft
        pen_.shape({{-width, 330}, {-width, 170, -104, 60, -46, 26}, {46, 26}, {104, 60, width, 170, width, 330}},
                   darker(coat, 0.35));
        // A fixed seed, made anew for each call, gives the same fur at every drawing. Another draw
        // from it inside the loop would change all the tufts that follow.
        std::mt19937 random(7);
        for (double y = 40; y < 320; y += 17)
            for (double x = -width * std::min(1.0, 0.5 + y / 360); x < width * std::min(1.0, 0.5 + y / 360); x += 17) {
                // The shift of 0 to 8 moves the tuft and also sets its shade, up to 0.29 darker.
                // The lean grows with x, so hair falls outwards: a tuft at 100 ends near 119.
                const double shift = double(random() % 9), lean = x * 0.12;
                const Color hair = random() % 3 ? darker(coat, 0.05 + 0.03 * shift) : lighter(coat, 0.16);
                pen_.brush({x + shift, y}, {x + shift + 3, y + 12}, {x + lean + 2, y + 24}, {x + lean * 1.6, y + 36}, 9,
                           hair);
            }
    }
    void ruff(Color coat, double reach) { // longer hair round the face
        for (const double ring : {1.0, 0.84})
            for (int i = 0; i < 34; ++i) {
                // From -0.22 to about 1.22 pi, through straight down: the ruff hangs round cheeks
                // and chin and leaves the top free for the ears. The second ring is shorter and
                // paler and lies on the first.
                const double angle = pi * (-0.22 + i * 0.0437), x = std::cos(angle), y = std::sin(angle);
                pen_.brush({x * 44, -36 + y * 40}, {x * 60, -34 + y * 58}, {x * 70, -26 + y * 70},
                           {x * reach * ring * (i % 2 ? 1.06 : 0.92), -20 + y * reach * ring}, 15,
                           i % 3 ? mixed(coat, colors::white, ring < 0.9 ? 0.22 : 0.04) : darker(coat, 0.25));
            }
    }
    void ears(Outline outline, Color coat) {
        both(outline, coat);
        cairo_save(c_);
        for (const double side : {1.0, -1.0}) { // their inside
            cairo_save(c_);
            cairo_scale(c_, side, 1);
            // Together with the scaling this shrinks the outline towards a point near (67, -95).
            // An ear has to lie around there, or its lining slides out of it.
            cairo_translate(c_, 28, -36);
            cairo_scale(c_, 0.58, 0.62);
            pen_.shape(outline, darker(mixed(coat, gum, 0.35), 0.3));
            cairo_restore(c_);
        }
        cairo_restore(c_);
    }
    // The widest place is at y -44, where wide is the distance from the middle to one side; at y
    // 32 that distance is 0.6 of jaw. For the wolf this makes 56 and 16.
    void skull(double wide, double jaw, Color coat) {
        pen_.shape({{0, -102},
                    {wide * 0.7, -102, wide, -78, wide, -44},
                    {wide, -8, jaw, 20, jaw * 0.6, 32},
                    {jaw * 0.3, 42, -jaw * 0.3, 42, -jaw * 0.6, 32},
                    {-jaw, 20, -wide, -8, -wide, -44},
                    {-wide, -78, -wide * 0.7, -102, 0, -102}},
                   coat);
    }
    // Gum, teeth, lip, nose, whiskers, in this order: the pale lip has to come after the teeth to
    // cover their roots. Of the two teeth on each side the outer is the fang and reaches 38
    // instead of 26.
    void snout(Color pale, double wide) { // it bares its teeth
        both({{0, 10}, {wide * 0.6, 12, wide, 18, wide * 1.1, 14}, {wide, 40, wide * 0.5, 52, 0, 54}}, gum);
        for (const double x : {0.3, 0.78})
            both({{wide * x - 4, 16}, {wide * x, x > 0.5 ? 38.0 : 26.0}, {wide * x + 4.5, 16}}, ivory);
        both({{0, -22}, {wide * 0.5, -24, wide * 1.2, -6, wide * 1.14, 10}, {wide * 0.8, 20, wide * 0.2, 18, 0, 12}},
             pale);
        pen_.shape({{-14, -18}, {-6, -23, 6, -23, 14, -18}, {12, -6, 4, -1, 0, 0}, {-4, -1, -12, -6, -14, -18}}, night);
        pen_.brush({-8, -17}, {-4, -20}, {2, -20}, {6, -18}, 2.6, faint(colors::white, 0.6));
        for (const double side : {1.0, -1.0})
            for (const double y : {0.0, 5.0})
                pen_.brush({side * wide * 0.6, y}, {side * 50, y - 5}, {side * 70, y - 2}, {side * 88, y + 6}, 1.4,
                           faint(colors::white, 0.75));
    }
    // Each stripe runs inwards from x + 0.4 length to x - 0.7 length, so x has to be more than 0.7
    // length, or the two sides cross in the middle.
    void stripes(double x, double y, double length) {
        for (const double side : {1.0, -1.0})
            pen_.brush({side * (x + length * 0.4), y - 5}, {side * x, y}, {side * (x - length * 0.3), y + 5},
                       {side * (x - length * 0.7), y + 2}, 9, night);
    }
    void glare(double x, double y, double slant, Color iris, double size = 1) {
        for (const double side : {1.0, -1.0}) {
            cairo_save(c_);
            // Moving comes before scaling, so size changes the eye but not its place. The negative
            // scale mirrors the slant too: a positive one, in radians, lifts the outer corner of
            // both eyes.
            cairo_translate(c_, side * x, y);
            cairo_scale(c_, side * size, size);
            cairo_rotate(c_, -slant);
            s_.circle(0, 0, 22);
            s_.glow(0, 0, 22, faint(iris, 0.55), faint(iris, 0));
            pen_.trace({{-13, 3}, {-6, -9, 8, -10, 15, -3}, {8, 7, -5, 9, -13, 3}});
            s_.fill(night);
            // A smaller copy of the dark almond, which leaves a rim round the iris. The heavy lid
            // comes last and overlaps the upper edge.
            pen_.trace({{-10.5, 2}, {-5, -6, 7, -7, 12, -2}, {7, 5, -4, 6, -10.5, 2}});
            s_.fill(iris);
            pen_.brush({1, -6}, {3.4, -2}, {3.4, 1}, {1, 5}, 4.4, night);
            s_.circle(-1.5, -2.5, 1.5);
            s_.fill(colors::white);
            pen_.brush({-15, 1}, {-7, -13}, {8, -15}, {19, -7}, 6, night);
            cairo_restore(c_);
        }
    }

    Sheet& s_;
    cairo_t* c_;
    Pen pen_;
    Color colour_;
};

// A new animal needs an entry here, and both functions below then know it. The table is filled at
// program start, so initialisers of static objects elsewhere must not rely on it.
const std::map<std::string_view, void (Beast::*)()> all{{"boar", &Beast::boar}, {"bear", &Beast::bear},
                                                        {"wolf", &Beast::wolf}, {"tiger", &Beast::tiger},
                                                        {"bird", &Beast::bird}, {"dragon", &Beast::dragon}};

} // namespace

bool beasts::exists(std::string_view name) { return all.contains(name); }

// An unknown name makes the lookup throw std::out_of_range, so names from outside should go
// through exists first.
void beasts::draw(std::string_view name, Sheet& sheet, Color colour) {
    Beast beast(sheet, colour);
    (beast.*all.at(name))();
}
