/*
 * Paints a named figure on a sheet, either one of the beasts below or, for other names, a Person.
 * figures::draw puts the origin between the shoulders, scales, and lets lit run the drawing in a
 * group, so that the finished shape can get its bright edge. A beast is built from back to front
 * out of filled outlines in shades of its nation's colour. figures::exists answers for the first
 * word of a name, and personOf turns a person's name into a number.
 */
#include "engine/art/figures.h"

#include "engine/art/Pen.h"
#include "engine/art/people/Person.h"
#include "engine/base/utf8.h"

#include <cmath>
#include <initializer_list>
#include <map>

namespace {

using Outline = Pen::Outline;
enum class Sides { one, both }; // both: once more in the mirror

// Draws a beast in the colours of its nation, lit from above. The origin is the throat.
class Beast {
public:
    Beast(Sheet& sheet, Color nation)
        : s_(sheet), c_(sheet.cr()), pen_(sheet, {2.2, 0.24, 0.38}), nation_(nation), dark_(darker(nation, 0.42)),
          light_(lighter(nation, 0.45)) {}

    void boar() {
        // The order is from back to front, since later shapes cover earlier ones: the tusks must
        // follow the snout, and the eyes the muzzle.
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
        // Teeth 8 wide, from 4 to 12 and from 12 to 20; with their mirror images there are four.
        for (const double x : {8.0, 16.0}) shape({{x - 4, 44}, {x, 62}, {x + 4, 42}}, paper, Sides::both);
        eyes(30, -30, 6);
    }
    void bird() {
        // Eleven feathers, 0.26 radians apart, turn about a point 150 below the throat, up to 1.3
        // radians to either side. The nation's share in their colour grows from 0.2 in the middle
        // to 0.45 outside. The body comes later and hides their roots.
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
        // The head is seen from the side, so beak, comb and eye are drawn once, without a mirror
        // image.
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
        // Ten lines across the chest, at 76, 102 and so on to 310. The beard is drawn later and
        // hangs over the first two.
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
    void eyes(double x, double y, double r) {
        for (const double side : {1.0, -1.0}) {
            // Halo, eye and pupil, the largest first because each covers the middle of the one
            // before: for r = 6 the radii are 9, 6 and 2.7.
            dot(side * x, y, r * 1.5, faint(paleGold, 0.35));
            dot(side * x, y, r, paleGold);
            dot(side * x, y, r * 0.45, dark_);
        }
    }
    void ear(double side, Outline outline) {
        cairo_save(c_);
        // A side of -1 flips x, so callers give the outline of the right ear only.
        cairo_scale(c_, side, 1);
        shape(outline, mixed(dark_, nation_, 0.15));
        cairo_restore(c_);
    }
    void fur(double width, double height) { // shoulders with a mane
        shape({{-width - 30, 320}, {-width, 120, -90, 40, -40, 20}, {40, 20}, {90, 40, width, 120, width + 30, 320}},
              darker(nation_, 0.45));
        // Hairs 22 apart, each rising 50 from `height`. A width of 130 gives eleven, from -110 to
        // 110.
        for (double x = -width + 20; x < width; x += 22)
            line({{x, height}, {x + 4, height - 26, x + 10, height - 36, x + 12, height - 50}}, faint(light_, 0.3),
                 1.6);
    }
    void muzzle(double width, double height) {
        // The brow stays at -96 whatever the height, which only sets the chin, at 0.8 of it: 84
        // puts it at 67.2.
        shape({{0, -96},
               {width * 0.8, -96, width, -40, width * 0.9, -10},
               {width * 0.7, 40, 20, height * 0.8, 0, height * 0.8},
               {-20, height * 0.8, -width * 0.7, 40, -width * 0.9, -10},
               {-width, -40, -width * 0.8, -96, 0, -96}},
              dark_);
    }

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
            // Cairo keeps the path through a restore, so the mirrored outline is still there to be
            // stroked.
            cairo_restore(c_);
            s_.stroke(colour, width);
        }
    }
    void dot(double x, double y, double radius, Color colour) {
        s_.circle(x, y, radius);
        s_.fill(colour);
    }

    Sheet& s_;
    cairo_t* c_;
    Pen pen_;
    Color nation_, dark_, light_;
};

const std::map<std::string_view, void (Beast::*)()> beasts{
    {"boar", &Beast::boar}, {"wolf", &Beast::wolf}, {"bird", &Beast::bird}, {"dragon", &Beast::dragon}};

// What is drawn is seen against the light: a bright edge on one side, shade towards the other.
void lit(cairo_t* c, const std::function<void()>& draw) {
    cairo_push_group(c);
    draw();
    cairo_pattern_t* figure = cairo_pop_group(c);
    cairo_set_source(c, figure);
    cairo_paint(c);
    // The edge is made in a second group: warm light in the shape of the figure, from which the
    // same figure, moved right and down, is then cut out. Only a thin rim at the upper left
    // remains.
    cairo_push_group(c);
    cairo_set_source_rgba(c, 1, 0.95, 0.82, 0.6);
    cairo_mask(c, figure);
    cairo_translate(c, 2.2, 2.6);
    cairo_set_operator(c, CAIRO_OPERATOR_DEST_OUT);
    cairo_set_source(c, figure);
    cairo_paint(c);
    // Ending the group also undoes the shift and the operator set within it, so the rim is painted
    // in place and in the usual way.
    cairo_pop_group_to_source(c);
    cairo_paint(c);
    cairo_pattern_destroy(figure);
}

} // namespace

bool figures::exists(std::string_view name) {
    // "warrior hood glaive" is asked as "warrior". Without a space find gives npos, and the whole
    // name is taken.
    const std::string_view kind = name.substr(0, name.find(' '));
    return Person::isKind(kind) || beasts.contains(kind);
}

std::uint32_t figures::personOf(std::string_view name) {
    constexpr std::string_view apprentice = "见习";
    if (name.starts_with(apprentice)) name.remove_prefix(apprentice.size());
    // An FNV-1a hash of the first two characters, the prefix left out, so a name with it and
    // without it gives the same number. The cast keeps bytes above 127 from being extended with
    // their sign where char is signed.
    std::uint32_t hash = 2166136261U;
    for (const char c : utf8::firstCharacters(name, 2)) hash = (hash ^ std::uint8_t(c)) * 16777619U;
    return hash;
}

void figures::draw(std::string_view name, Sheet& sheet, Color nation, Vec2 shoulders, double scale,
                   std::uint32_t person) {
    cairo_save(sheet.cr());
    // Moved before it is scaled, so `shoulders` counts in the caller's units.
    cairo_translate(sheet.cr(), shoulders.x, shoulders.y);
    cairo_scale(sheet.cr(), scale, scale);
    lit(sheet.cr(), [&] {
        if (const auto beast = beasts.find(name); beast != beasts.end()) {
            Beast drawn(sheet, nation);
            (drawn.*beast->second)();
        } else
            Person(sheet, nation, person, name).draw();
    });
    cairo_restore(sheet.cr());
}
