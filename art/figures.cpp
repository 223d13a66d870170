/*
 * Draws a beast or a person by name, with the point between the shoulders moved to where the
 * caller wants it, and gives it a bright rim. Names are looked up among the beasts first;
 * personOf() turns a personal name into the number that sets someone's looks.
 */
#include "art/figures.h"

#include "art/beasts.h"
#include "art/people/Person.h"
#include "engine/base/utf8.h"

namespace {

// Light from behind draws a bright edge round one side of what is drawn.
void lit(cairo_t* c, const std::function<void()>& draw) {
    // The figure is drawn once into a group and used twice: as a mask for a pale copy shifted up
    // and left, then as itself on top, so that just the shifted edge shows.
    cairo_push_group(c);
    draw();
    cairo_pattern_t* figure = cairo_pop_group(c);
    cairo_save(c);
    cairo_translate(c, -1.8, -2.2);
    cairo_set_source_rgba(c, 1, 0.95, 0.82, 0.7);
    cairo_mask(c, figure);
    cairo_restore(c);
    cairo_set_source(c, figure);
    cairo_paint(c);
    cairo_pattern_destroy(figure);
}

} // namespace

bool figures::exists(std::string_view name) { return beasts::exists(name) || Person::isKnown(name); }

std::uint32_t figures::personOf(std::string_view name) {
    constexpr std::string_view apprentice = "见习";
    if (name.starts_with(apprentice)) name.remove_prefix(apprentice.size());
    std::uint32_t hash = 2166136261U;
    // The cast makes bytes above 127 count alike whether char is signed or not. The product wraps
    // at 32 bits, and the result is the same in every run.
    for (const char c : utf8::firstCharacters(name, 2)) hash = (hash ^ std::uint8_t(c)) * 16777619U;
    return hash;
}

void figures::draw(std::string_view name, Sheet& sheet, Color nation, Vec2 shoulders, double scale,
                   std::uint32_t person) {
    if (!exists(name)) return; // names come from rules and tables
    cairo_save(sheet.cr());
    cairo_translate(sheet.cr(), shoulders.x, shoulders.y);
    cairo_scale(sheet.cr(), scale, scale);
    lit(sheet.cr(), [&] {
        if (beasts::exists(name))
            beasts::draw(name, sheet, nation);
        else
            Person(sheet, nation, person, name).draw();
    });
    cairo_restore(sheet.cr());
}
