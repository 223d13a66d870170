/*
 * Gathers the groups of pictures into one table by name, on first use, for exists to search and
 * draw to paint from; draw throws std::out_of_range for an unknown name.
 */
#include "art/things.h"

#include "art/things/kinds.h"

#include <map>

namespace {

using namespace things;

const std::map<std::string, Draw>& all() {
    static const auto found = [] {
        std::map<std::string, Draw> byName;
        // Of two things with the same name, the one listed first is kept.
        for (const Kind& kind : {treasure(), papers(), arms(), comforts(), buildings(), beings(), signs(), elements()})
            for (const Thing& thing : kind) byName.emplace(thing.name, thing.draw);
        return byName;
    }();
    return found;
}

} // namespace

bool things::exists(const std::string& name) { return all().contains(name); }

void things::draw(const std::string& name, Sheet& sheet, Color colour, Vec2 centre, double scale) {
    Pen pen(sheet);
    pen.at(
        centre.x, centre.y, 0, [&] { all().at(name)(pen, colour); }, scale);
}
