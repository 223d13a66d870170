#include "engine/art/figures.h"

#include "engine/art/Pen.h"
#include "engine/base/utf8.h"

#include <cmath>
#include <initializer_list>
#include <map>

namespace {

using Outline = Pen::Outline;
enum class Sides { one, both }; // both: once more in the mirror

// Draws a figure in the colours of its nation, lit from above. The origin is the throat.
class Figure {
public:
    Figure(Sheet& sheet, Color nation, std::uint32_t person)
        : s_(sheet), c_(sheet.cr()), pen_(sheet, {2.2, 0.24, 0.38}), person_(person), nation_(nation),
          dark_(darker(nation, 0.42)), light_(lighter(nation, 0.45)) {}

    void warrior() {
        if (trait(4, 2))
            halberd(118);
        else
            spear(118);
        cape();
        armour();
        head(30, 42);
        grow();
        helmet();
        plume();
    }
    void rider() {
        spear(-120);
        for (const double side : {1.0, -1.0}) { // long feathers of a pheasant
            cairo_save(c_);
            cairo_scale(c_, side, 1);
            for (const auto& [colour, width] : {std::pair{Color::hex(0x8A5A2A), 7.0}, {faint(paleGold, 0.7), 1.6}}) {
                trace({{12, -96}, {40, -190, 110, -214, 150, -150}});
                s_.stroke(colour, width);
            }
            cairo_restore(c_);
        }
        cape();
        armour();
        head(30, 42);
        grow();
        helmet();
        shape({{-10, -96}, {0, -124}, {10, -96}}, gold);
    }
    void scholar() {
        robe();
        head(28, 41);
        beard(46 + 22 * trait(2, 3));
        shape({{-32, -44}, {-34, -74, -24, -84, 0, -84}, {24, -84, 34, -74, 32, -44}, {20, -58, -20, -58, -32, -44}},
              dark_);
        shape({{-25, -74}, {-30, -124}, {30, -124}, {25, -74}}, mixed(dark_, nation_, 0.25));
        line({{-15, -76}, {-18, -122}}, gold, 1.4, Sides::both);
        line({{-30, -70}, {30, -70}}, gold, 3);
        fan();
    }
    void king() {
        robe();
        head(29, 42);
        beard(40 + 18 * trait(2, 3));
        shape({{-31, -44}, {-32, -80, -20, -92, 0, -92}, {20, -92, 32, -80, 31, -44}, {18, -56, -18, -56, -31, -44}},
              dark_);
        shape({{-62, -96}, {-56, -108}, {56, -108}, {62, -96}}, mixed(dark_, gold, 0.35));
        for (double x = 22; x < 60; x += 12)
            for (int bead = 0; bead < 6; ++bead)
                for (const double side : {1.0, -1.0}) dot(side * x, -90 + bead * 8, 2.5, bead % 2 ? sealRed : gold);
        line({{-34, -86}, {34, -86}}, gold, 3);
    }
    void lady() {
        const Color hair = Color::hex(0x2A2028);
        constexpr std::uint32_t silks[] = {0, 0xC05A78, 0x2F8A8A, 0x7A58A8, 0xB8893A, 0x4A78B0};
        const int chosen = trait(1, 6);
        const Color silk =
            chosen ? mixed(darker(nation_, 0.3), Color::hex(silks[chosen]), 0.55) : darker(nation_, 0.45);
        shape({{-40, -40}, {-52, 30, -60, 90, -74, 150}, {74, 150}, {60, 90, 52, 30, 40, -40}}, hair);
        shape({{-120, 320},
               {-122, 210, -100, 110, -62, 76},
               {-38, 60, -22, 50, -15, 34},
               {15, 34},
               {22, 50, 38, 60, 62, 76},
               {100, 110, 122, 210, 120, 320}},
              silk);
        collar(lighter(silk, 0.62), lighter(silk, 0.4), paleGold);
        head(27, 38, true);
        shape({{-34, -18},
               {-44, -70, -26, -92, 0, -92},
               {26, -92, 44, -70, 34, -18},
               {30, -50, 14, -62, 2, -64},
               {-12, -62, -28, -50, -34, -18}},
              hair);
        if (trait(3, 2)) {
            dot(-25, -98, 16, hair);
            dot(25, -98, 16, hair);
        }
        dot(0, -108, trait(3, 2) ? 24 : 30, hair);
        dot(-12, -104, 6, sealRed);
        for (const auto& [x, y] : {std::pair{62.0, -130.0}, {66.0, -108.0}}) { // hairpins with a pendant
            line({{21, y + 14}, {x, y}}, gold, 2.6);
            line({{x, y + 5}, {x + 1, y + 30}}, gold, 1.4);
            dot(x, y, 5.5, sealRed);
            dot(x + 1, y + 32, 2.6, paleGold);
        }
    }

    void sadLady() {
        isSad_ = true;
        lady();
        dot(-13, -15, 2.4, Color::hex(0xBFE4F8)); // a tear
        dot(-13, -18, 1.3, Color::hex(0xBFE4F8));
    }
    void heroine() { // a lady in arms
        const Color hair = Color::hex(0x2A2028);
        spear(118);
        shape({{-6, -96}, {-70, -92, -96, -30, -88, 60}, {-70, 20, -56, -10, -34, -40}},
              hair); // tied high, in the wind
        cape();
        armour();
        head(27, 38, true);
        shape({{-33, -14},
               {-42, -70, -26, -94, 0, -94},
               {26, -94, 42, -70, 33, -14},
               {28, -46, 14, -58, 4, -62},
               {-10, -56, -28, -46, -33, -14}},
              hair);
        shape({{-37, -58}, {-14, -76, 14, -76, 37, -58}, {35, -48}, {14, -64, -14, -64, -35, -48}}, gold);
        for (const double side : {1.0, -1.0}) shape({{side * 8, -74}, {side * 26, -104}, {side * 20, -70}}, gold);
        shape({{-8, -70}, {0, -112}, {8, -70}}, lighter(gold, 0.2));
        dot(0, -66, 5.5, sealRed);
    }

    void soldier() { // a cloth round the head, a spear, plain armour
        spear(118);
        robe();
        armour();
        head(30, 42);
        grow();
        shape({{-34, -48}, {-38, -84, -18, -98, 0, -98}, {18, -98, 38, -84, 34, -48}, {14, -62, -14, -62, -34, -48}},
              mixed(nation_, gold, 0.25));
        shape({{26, -62}, {46, -58, 58, -40, 62, -18}, {48, -30, 36, -38, 24, -44}}, mixed(nation_, gold, 0.15));
        line({{-33, -56}, {-12, -68, 12, -68, 33, -56}}, faint(light_, 0.6), 1.6);
    }
    void archer() {
        cairo_save(c_);
        cairo_translate(c_, 104, 60);
        line({{20, -210}, {74, -120, 74, 60, 20, 160}}, mixed(lacquer, gold, 0.45), 8);
        line({{20, -210}, {20, 160}}, faint(paper, 0.7), 1.4);
        cairo_restore(c_);
        for (const double x : {-92.0, -80.0, -68.0})
            shape({{x - 5, -60}, {x, -84}, {x + 5, -60}, {x + 2, 60}, {x - 2, 60}}, mixed(dark_, paper, 0.5));
        robe();
        head(29, 41);
        shape({{-36, -44},
               {-42, -88, -20, -100, 0, -100},
               {20, -100, 42, -88, 36, -44},
               {46, 10, 40, 30, 34, 36},
               {30, -10, 26, -30, 22, -44},
               {-22, -44},
               {-26, -30, -30, -10, -34, 36},
               {-40, 30, -46, 10, -36, -44}},
              mixed(dark_, nation_, 0.2));
    }
    void adept() { // a deep hood, a staff with a charm
        cairo_save(c_);
        pole(-120);
        shape({{-16, -190}, {16, -190}, {16, -110}, {-16, -110}}, Color::hex(0xD8B040));
        line({{0, -178}, {0, -122}}, sealRed, 4);
        cairo_restore(c_);
        robe();
        head(27, 40);
        shape({{-52, 44},
               {-62, -30, -52, -104, 0, -112},
               {52, -104, 62, -30, 52, 44},
               {34, 20, 30, -10, 28, -40},
               {20, -74, -20, -74, -28, -40},
               {-30, -10, -34, 20, -52, 44}},
              dark_);
    }
    void boar() {
        fur(130, 190);
        for (const double side : {1.0, -1.0})
            ear(side, {{48, -60}, {70, -120, 108, -112, 116, -84}, {104, -54, 84, -40, 66, -36}});
        muzzle(78, 84);
        shape({{-34, 12}, {-34, -10, 34, -10, 34, 12}, {36, 44, -36, 44, -34, 12}}, lighter(nation_, 0.1));
        dot(-13, 16, 7, dark_);
        dot(13, 16, 7, dark_);
        shape({{36, 40}, {56, 34, 64, 10, 58, -12}, {50, 10, 42, 22, 30, 28}}, paper, Sides::both);
        eyes(38, -30, 6);
    }
    void wolf() { // and whatever else has claws
        fur(120, 170);
        for (const double side : {1.0, -1.0})
            ear(side, {{30, -84}, {44, -128, 62, -140, 72, -144}, {82, -110, 80, -80, 70, -54}});
        muzzle(70, 78);
        shape({{-26, 0}, {-20, -14, 20, -14, 26, 0}, {22, 54, 8, 66, 0, 68}, {-8, 66, -22, 54, -26, 0}},
              mixed(dark_, nation_, 0.35));
        shape({{-12, 2}, {12, 2}, {0, 18}}, darker(dark_, 0.5));
        for (const double x : {8.0, 16.0}) shape({{x - 4, 44}, {x, 62}, {x + 4, 42}}, paper, Sides::both);
        eyes(30, -30, 6);
    }
    void bird() {
        for (int feather = -5; feather <= 5; ++feather) { // its tail, spread
            cairo_save(c_);
            cairo_translate(c_, 0, 150);
            cairo_rotate(c_, feather * 0.26);
            shape({{0, 0}, {-22, -110, -20, -210, 0, -250}, {20, -210, 22, -110, 0, 0}},
                  mixed(dark_, nation_, 0.2 + 0.05 * std::abs(feather)));
            dot(0, -206, 9, mixed(gold, nation_, 0.3));
            cairo_restore(c_);
        }
        shape({{-60, 320},
               {-84, 200, -40, 120, -22, 40},
               {-34, -10, -20, -60, 6, -62},
               {40, -60, 44, -20, 26, 20},
               {40, 120, 84, 200, 60, 320}},
              dark_);
        shape({{30, -44}, {60, -36, 74, -28, 84, -14}, {60, -16, 46, -18, 32, -20}}, gold);
        shape({{-4, -58}, {-14, -90, -6, -104, 4, -116}, {10, -96, 14, -80, 14, -60}}, sealRed);
        dot(14, -38, 6, paleGold);
        dot(15, -38, 3, dark_);
    }
    void dragon() {
        fur(110, 180);
        for (const double side : {1.0, -1.0})
            ear(side, {{22, -90}, {40, -140, 90, -150, 96, -190}, {120, -150, 84, -110, 52, -74}});
        muzzle(66, 84);
        for (double y = 76; y < 320; y += 26) line({{-40, y}, {-14, y + 14, 14, y + 14, 40, y}}, faint(gold, 0.8), 3);
        shape({{-36, 6}, {-30, -16, 30, -16, 36, 6}, {34, 44, 14, 56, 0, 56}, {-14, 56, -34, 44, -36, 6}},
              mixed(dark_, gold, 0.4));
        dot(-14, 8, 5, dark_);
        dot(14, 8, 5, dark_);
        line({{32, 20}, {80, 10, 108, 50, 100, 110}}, gold, 4, Sides::both);
        shape({{-18, 48}, {-12, 90, -4, 104, 0, 112}, {4, 104, 12, 90, 18, 48}}, gold);
        eyes(30, -34, 7);
    }

private:
    // One of `count`, always the same for a person: `which` tells traits apart.
    int trait(int which, int count) const {
        std::uint32_t mixed = (person_ + std::uint32_t(which) * 0x9E3779B9U) * 0x85EBCA6BU;
        mixed ^= mixed >> 15;
        return int(mixed * 0xC2B2AE35U >> 8) % count;
    }

    // ---- beasts -----------------------------------------------------------------------------------------------------
    void eyes(double x, double y, double r) {
        for (const double side : {1.0, -1.0}) {
            dot(side * x, y, r * 1.5, faint(paleGold, 0.35));
            dot(side * x, y, r, paleGold);
            dot(side * x, y, r * 0.45, dark_);
        }
    }
    void ear(double side, Outline outline) {
        cairo_save(c_);
        cairo_scale(c_, side, 1);
        shape(outline, mixed(dark_, nation_, 0.15));
        cairo_restore(c_);
    }
    void fur(double width, double height) { // shoulders with a mane
        shape({{-width - 30, 320}, {-width, 120, -90, 40, -40, 20}, {40, 20}, {90, 40, width, 120, width + 30, 320}},
              darker(nation_, 0.45));
        for (double x = -width + 20; x < width; x += 22)
            line({{x, height}, {x + 4, height - 26, x + 10, height - 36, x + 12, height - 50}}, faint(light_, 0.3),
                 1.6);
    }
    void muzzle(double width, double height) {
        shape({{0, -96},
               {width * 0.8, -96, width, -40, width * 0.9, -10},
               {width * 0.7, 40, 20, height * 0.8, 0, height * 0.8},
               {-20, height * 0.8, -width * 0.7, 40, -width * 0.9, -10},
               {-width, -40, -width * 0.8, -96, 0, -96}},
              dark_);
    }

    // ---- strokes ----------------------------------------------------------------------------------------------------
    void trace(Outline outline) { pen_.trace(outline); }
    void shape(Outline outline, Color colour, Sides sides = Sides::one) {
        sides == Sides::one ? pen_.shape(outline, colour) : pen_.both(outline, colour);
    }
    void line(Outline outline, Color colour, double width, Sides sides = Sides::one) {
        for (const double side : {1.0, -1.0}) {
            if (side < 0 && sides == Sides::one) return;
            cairo_save(c_);
            cairo_scale(c_, side, 1);
            trace(outline);
            cairo_restore(c_);
            s_.stroke(colour, width);
        }
    }
    void dot(double x, double y, double radius, Color colour) {
        s_.circle(x, y, radius);
        s_.fill(colour);
    }

    // ---- who
    // ---------------------------------------------------------------------------------------------------------
    void head(double width, double height, bool isLady = false) {
        const Color skin = isLady ? Color::hex(0xF6D8BC) : Color::hex(0xE2B48A);
        shape({{-17, 44}, {-14, -8}, {14, -8}, {17, 44}}, darker(skin, 0.16));
        cairo_save(c_);
        cairo_translate(c_, 0, -38);
        cairo_scale(c_, width, height);
        s_.circle(0, 0, 1);
        cairo_restore(c_);
        pen_.paint(skin, 0.12);
        face(isLady);
    }
    // A moustache, a beard, or neither.
    void grow() {
        const int kind = trait(2, 4);
        if (kind == 0) return;
        if (kind > 1) beard(kind == 2 ? 24 : 62);
        cairo_set_line_cap(c_, CAIRO_LINE_CAP_ROUND);
        for (const double side : {1.0, -1.0}) {
            cairo_save(c_);
            cairo_scale(c_, side, 1);
            trace({{1, -12}, {6, -14, 12, -11, 15, -4}});
            s_.stroke(hairColour(), 3.6);
            cairo_restore(c_);
        }
    }
    Color hairColour() const { return Color::hex(trait(6, 6) == 0 ? 0x6A5E54 : 0x2E2420); }
    Color metal() const { // of armour: lacquered, steel, gilt
        const int kind = trait(7, 3);
        return kind == 0 ? dark_ : kind == 1 ? mixed(dark_, Color::hex(0x9AA4B0), 0.42) : mixed(dark_, gold, 0.36);
    }

    void face(bool isLady) {
        const Color ink = Color::hex(0x2A1A18);
        for (const double side : {1.0, -1.0}) {
            cairo_save(c_);
            cairo_scale(c_, side, 1);
            trace({{5.5, -24}, {8, -30, 15, -30, 19, -25}, {15, -21.5, 9, -21, 5.5, -24}});
            cairo_close_path(c_);
            s_.fill(Color::hex(0xFFF8EE));
            dot(12, -25.6, 3.5, ink);
            dot(13, -27, 1.1, colors::white);
            cairo_set_line_cap(c_, CAIRO_LINE_CAP_ROUND);
            trace({{5, -25}, {9, -31, 15, -31, isLady ? 21.5 : 19.5, isLady ? -28.0 : -26.0}});
            s_.stroke(ink, isLady ? 2.6 : 2.2);
            if (isLady)
                trace({{5, isSad_ ? -41.0 : -36.0}, {10, -40, 16, isSad_ ? -37.0 : -40.0, 21, isSad_ ? -33.0 : -36.0}});
            else
                trace({{4, -33}, {10, -37, 16, -41, 22, -39}});
            s_.stroke(ink, isLady ? 1.5 : 3.4);
            cairo_restore(c_);
        }
        trace({{0, -24}, {1, -18}, {-2.5, -15}});
        s_.stroke(Color::hex(0xA8704E), 1.5);
        const double corners = isSad_ ? -5 : -8, middle = isSad_ ? -9 : isLady ? -5 : -7;
        trace({{-6, corners}, {-2, middle, 2, middle, 6, corners}});
        s_.stroke(isLady ? Color::hex(0xC8303A) : Color::hex(0x8A4434), isLady ? 3.2 : 2.2);
        if (!isLady) return;
        dot(-16, -14, 5, faint(Color::hex(0xF08A80), 0.35));
        dot(16, -14, 5, faint(Color::hex(0xF08A80), 0.35));
        dot(0, -44, 2.2, sealRed);
    }
    void beard(double length) {
        shape({{-18, -18},
               {-8, -8, 8, -8, 18, -18},
               {20, 10, 10, length * 0.7, 0, length},
               {-10, length * 0.7, -20, 10, -18, -18}},
              hairColour());
    }

    // ---- what they wear
    // ----------------------------------------------------------------------------------------------
    void cape() {
        shape({{-168, 320},
               {-168, 180, -128, 84, -74, 58},
               {-40, 44, -24, 40, -18, 30},
               {18, 30},
               {24, 40, 40, 44, 74, 58},
               {128, 84, 168, 180, 168, 320}},
              darker(nation_, 0.5));
    }
    void armour() {
        shape({{-62, 64},
               {-30, 40, 30, 40, 62, 64},
               {70, 140, 60, 230, 54, 320},
               {-54, 320},
               {-60, 230, -70, 140, -62, 64}},
              metal());
        for (double y = 100; y < 320; y += 20) // its scales
            for (double x = -54; x < 50; x += 18)
                line({{x, y}, {x + 3, y + 13, x + 15, y + 13, x + 18, y}}, faint(light_, 0.28), 1.1);
        dot(0, 112, 21, mixed(dark_, gold, 0.35));
        s_.circle(0, 112, 21);
        s_.stroke(gold, 2.4);
        line({{-60, 72}, {-30, 92, -14, 96, -14, 100}}, faint(gold, 0.7), 2, Sides::both);
        line({{-21, 120}, {-40, 140, -56, 150, -60, 152}}, faint(gold, 0.7), 2, Sides::both);

        int plate = 0;
        for (const auto& [w, h, y] : {std::tuple{78.0, 62.0, 60.0}, {66.0, 46.0, 52.0}, {50.0, 30.0, 46.0}})
            shape({{-44, y},
                   {-60, y - 22, -60 - w * 0.7, y - 14, -60 - w * 0.78, y + h * 0.75},
                   {-60 - w * 0.4, y + h * 1.05, -60, y + h * 0.9, -44, y + h * 0.5}},
                  mixed(dark_, nation_, 0.12 * plate++), Sides::both);
        line({{-66, 74}, {-84, 66, -104, 74, -112, 92}}, faint(gold, 0.8), 2, Sides::both);
    }
    void helmet() {
        shape({{-36, -30},
               {-40, -80, -20, -100, 0, -102},
               {20, -100, 40, -80, 36, -30},
               {44, -8, 44, 12, 38, 26},
               {26, 18},
               {28, -4, 26, -18, 22, -30},
               {-22, -30},
               {-26, -18, -28, -4, -26, 18},
               {-38, 26},
               {-44, 12, -44, -8, -36, -30}},
              metal());
        shape({{-40, -46}, {-14, -62, 14, -62, 40, -46}, {36, -32}, {12, -46, -12, -46, -36, -32}},
              mixed(dark_, gold, 0.55));
        line({{0, -62}, {0, -102}}, faint(gold, 0.7), 1.6);
        line({{-18, -58}, {-18, -80, -12, -92, -4, -100}}, faint(gold, 0.7), 1.6, Sides::both);
    }
    void plume() {
        constexpr std::uint32_t plumes[] = {0xB83024, 0xB83024, 0xE8E4DC, 0x2F6AA8, 0xD8A030};
        shape({{-3, -100}, {-3, -122}, {3, -122}, {3, -100}}, gold);
        shape({{0, -120},
               {30, -142, 74, -124, 84, -70},
               {88, -40, 76, -22, 70, -12},
               {74, -50, 60, -88, 34, -98},
               {20, -104, 8, -106, 0, -108}},
              Color::hex(plumes[trait(5, 5)]));
        line({{8, -114}, {40, -122, 66, -98, 74, -50}}, faint(paleGold, 0.35), 1.2);
    }
    void robe() {
        shape({{-150, 320},
               {-150, 190, -118, 92, -70, 62},
               {-40, 48, -24, 42, -18, 30},
               {18, 30},
               {24, 42, 40, 48, 70, 62},
               {118, 92, 150, 190, 150, 320}},
              dark_);
        collar(darker(nation_, 0.35), lighter(nation_, 0.12), gold);
        line({{-118, 130}, {-100, 190, -96, 240, -104, 320}}, faint(light_, 0.35), 1.4, Sides::both);
        line({{-88, 100}, {-76, 160, -78, 220, -80, 320}}, faint(light_, 0.35), 1.4, Sides::both);
    }
    void collar(Color below, Color above, Color trim) { // the left side lies over the right one
        shape({{-24, 30}, {2, 110}, {-34, 320}, {-74, 320}, {-30, 140}, {-46, 50}}, below);
        shape({{24, 30}, {8, 96}, {-26, 190}, {-52, 320}, {-8, 320}, {22, 170}, {46, 50}}, above);
        line({{25, 30}, {9, 96}, {-25, 190}, {-50, 320}}, trim, 2.2);
        line({{46, 50}, {22, 170}, {-8, 320}}, trim, 2.2);
    }

    // ---- what they carry
    // ---------------------------------------------------------------------------------------------
    void pole(double x) {
        cairo_translate(c_, x, 0);
        cairo_rotate(c_, x > 0 ? 0.06 : -0.06);
        shape({{-3.2, -190}, {3.2, -190}, {3.2, 400}, {-3.2, 400}}, Color::hex(0x6A4428));
    }
    void halberd(double x) {
        const Color steel = Color::hex(0xC9CDD2);
        cairo_save(c_);
        pole(x);
        shape({{0, -262}, {9, -215}, {4, -190}, {-4, -190}, {-9, -215}}, steel);
        shape(
            {{4, -196}, {16, -206, 28, -222, 30, -240}, {42, -206, 34, -166, 12, -152}, {22, -172, 16, -184, 4, -182}},
            steel);
        shape({{-8, -186},
               {8, -186},
               {5, -150, 14, -140, 8, -128},
               {0, -136},
               {-8, -128},
               {-14, -140, -5, -150, -8, -186}},
              sealRed);
        cairo_restore(c_);
    }
    void spear(double x) {
        cairo_save(c_);
        pole(x);
        shape({{0, -272}, {12, -218}, {5, -192}, {-5, -192}, {-12, -218}}, Color::hex(0xC9CDD2));
        shape({{-7, -192},
               {7, -192},
               {6, -160, 18, -150, 12, -134},
               {0, -144},
               {-12, -134},
               {-18, -150, -6, -160, -7, -192}},
              sealRed);
        cairo_restore(c_);
    }
    void fan() { // of white feathers
        cairo_save(c_);
        cairo_translate(c_, 84, 236);
        cairo_rotate(c_, 0.36);
        for (int feather = -5; feather <= 5; ++feather) {
            cairo_save(c_);
            cairo_rotate(c_, feather * 0.17);
            shape({{0, 0}, {-17, -56, -14, -106, 0, -122}, {14, -106, 17, -56, 0, 0}},
                  mixed(Color::hex(0xE9E4D8), nation_, 0.14 + 0.03 * std::abs(feather % 2)));
            cairo_restore(c_);
        }
        dot(0, -4, 13, gold);
        cairo_restore(c_);
    }

    Sheet& s_;
    cairo_t* c_;
    Pen pen_;
    std::uint32_t person_;
    Color nation_, dark_, light_;
    bool isSad_ = false;
};

const std::map<std::string, void (Figure::*)()> all{
    {"warrior", &Figure::warrior}, {"rider", &Figure::rider},     {"scholar", &Figure::scholar},
    {"king", &Figure::king},       {"lady", &Figure::lady},       {"sadLady", &Figure::sadLady},
    {"heroine", &Figure::heroine}, {"soldier", &Figure::soldier}, {"archer", &Figure::archer},
    {"adept", &Figure::adept},     {"boar", &Figure::boar},       {"wolf", &Figure::wolf},
    {"bird", &Figure::bird},       {"dragon", &Figure::dragon}};

} // namespace

bool figures::exists(const std::string& name) { return all.contains(name); }

std::uint32_t figures::personOf(std::string_view name) {
    constexpr std::string_view apprentice = "见习";
    if (name.starts_with(apprentice)) name.remove_prefix(apprentice.size());
    std::uint32_t hash = 2166136261U;
    for (const char c : utf8::firstCharacters(name, 2)) hash = (hash ^ std::uint8_t(c)) * 16777619U;
    return hash;
}

void figures::draw(const std::string& name, Sheet& sheet, Color nation, Vec2 shoulders, double scale,
                   std::uint32_t person) {
    cairo_save(sheet.cr());
    cairo_translate(sheet.cr(), shoulders.x, shoulders.y);
    cairo_scale(sheet.cr(), scale, scale);
    Figure figure(sheet, nation, person);
    (figure.*all.at(name))();
    cairo_restore(sheet.cr());
}
