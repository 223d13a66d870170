/*
 * Paints up to four figures or things from a comma-separated list over a backdrop. The place in
 * the list decides the stand, and the shape of the sheet decides which table of stands is used. A
 * name that is neither a figure nor a thing is passed over when painting; isCompany() splits the
 * list in the same way to find out beforehand.
 */
#include "art/company.h"

#include "art/Sheet.h"
#include "art/backdrops.h"
#include "art/figures.h"
#include "art/paint.h"
#include "art/things.h"

#include <algorithm>
#include <string>
#include <vector>

namespace {

// Splits at a comma with a space. For "a, b" the first end is 1, and 3 characters go; at the last
// name find() gives npos, which both min() calls hold to the length, so the loop ends. An empty
// text gives no names.
std::vector<std::string> namesIn(std::string_view figure) {
    std::vector<std::string> names;
    while (!figure.empty()) {
        const std::size_t end = std::min(figure.find(", "), figure.size());
        names.emplace_back(figure.substr(0, end));
        figure.remove_prefix(std::min(end + 2, figure.size()));
    }
    return names;
}

struct Stand {
    double x, y, size; // shares of the picture; the size is that of its shorter side
};
// From the middle of a tall picture outwards, from the right edge of a wide one.
constexpr Stand tall[] = {{0.5, 0.7, 0.7}, {0.22, 0.52, 0.55}, {0.78, 0.54, 0.55}, {0.5, 0.36, 0.5}};
// Must have as many entries as the tall table, whose size bounds the index into both.
constexpr Stand wide[] = {{0.87, 0.47, 0.92}, {0.12, 0.5, 0.86}, {0.7, 0.6, 0.7}, {0.28, 0.6, 0.7}};

} // namespace

void company(Sheet& s, const Painting& p) {
    backdrops::draw(s, p.ground, p.seed);
    const std::vector<std::string> names = namesIn(p.figure);
    const bool isWide = s.w > s.h;
    // Names beyond the number of stands are dropped.
    for (std::size_t i = std::min(names.size(), std::size(tall)); i-- > 0;) { // the foremost last
        const Stand& stand = (isWide ? wide : tall)[i];
        const Vec2 at{s.w * stand.x, s.h * stand.y};
        const double size = std::min(s.w, s.h) * stand.size;
        if (figures::exists(names[i])) {
            // The index goes into the seed so that the same name listed twice gives two different
            // people.
            figures::draw(names[i], s, p.ground, at, size / 260, p.seed + std::uint32_t(i) * 77);
            continue;
        }
        if (!things::exists(names[i])) continue;
        // Keeps a thing from hanging over the side: on a sheet of 800 by 400 the first has size
        // 368 and wants x = 696, but is held at 800 - 132.5 = 667.5.
        const Vec2 middle{std::clamp(at.x, size * 0.36, s.w - size * 0.36), at.y - size * 0.12};
        s.circle(middle.x, middle.y, size * 0.62);
        s.glow(middle.x, middle.y, size * 0.62, faint(paleGold, 0.75), faint(paleGold, 0));
        things::draw(names[i], s, p.frame, middle, size / 150);
    }
}

// An empty list counts as a company, since all_of holds when there is nothing to test.
bool isCompany(std::string_view figure) {
    return std::ranges::all_of(namesIn(figure),
                               [](const std::string& name) { return figures::exists(name) || things::exists(name); });
}
