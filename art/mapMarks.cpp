/*
 * Paints the small marks of a map: a studded ring, a pointed step and a cloud. All sizes are
 * shares of the sheet, and the cloud takes its irregular shape from the painting's seed, so it
 * looks the same each time.
 */
#include "art/mapMarks.h"

#include "art/Sheet.h"
#include "art/paint.h"

#include <algorithm>
#include <cmath>
#include <random>

void mapMarks::mirror(Sheet& s, const Painting& p) {
    constexpr int studs = 12;
    const double x = s.w / 2.0, y = s.h / 2.0, r = std::min(s.w, s.h) / 2.0;
    // The inner circle runs against the outer one, so the winding rule leaves the middle empty.
    // The new sub-paths prevent a line from one circle to the other.
    const auto band = [&](double outer, double inner) {
        cairo_new_sub_path(s.cr());
        cairo_arc(s.cr(), x, y, r * outer, 0, 2 * pi);
        cairo_new_sub_path(s.cr());
        cairo_arc_negative(s.cr(), x, y, r * inner, 2 * pi, 0);
    };
    band(1, 0.68);
    s.fill(faint(lacquer, 0.5)); // its shadow
    band(0.97, 0.68);
    s.fillDown(lighter(p.ground, 0.3), darker(p.ground, 0.45));
    for (const auto& [at, width] : {std::pair{0.93, 0.08}, {0.7, 0.05}}) {
        s.circle(x, y, r * at);
        s.strokeGold(r * width);
    }
    for (int i = 0; i < studs; ++i) {
        const double angle = i * 2 * pi / studs;
        s.circle(x + r * 0.815 * std::cos(angle), y + r * 0.815 * std::sin(angle), r * 0.04);
        s.fill(paleGold);
    }
}

void mapMarks::dart(Sheet& s, const Painting& p) {
    const auto outline = [&s] {
        cairo_move_to(s.cr(), s.w * 0.5, s.h * 0.08);
        cairo_line_to(s.cr(), s.w * 0.9, s.h * 0.88);
        cairo_line_to(s.cr(), s.w * 0.5, s.h * 0.64);
        cairo_line_to(s.cr(), s.w * 0.1, s.h * 0.88);
        cairo_close_path(s.cr());
    };
    outline();
    s.fillDown(lighter(p.ground, 0.25), darker(p.ground, 0.15));
    outline();
    s.stroke(darker(p.ground, 0.55), 1.4);
}

void mapMarks::cloudlet(Sheet& s, const Painting& p) {
    std::mt19937 random(p.seed);
    constexpr int puffs = 8;
    const auto puff = [&](double x, double y, double radius, Color colour, double strength) {
        s.circle(x, y, radius);
        s.glow(x, y, radius, faint(colour, strength), faint(colour, 0));
    };
    // All the dark puffs come before the lit ones, or a puff's shade would fall on its neighbour's
    // light.
    for (const bool isLit : {false, true})
        for (int i = 0; i < puffs; ++i) {
            // `swell` is a half sine wave: 0.2 for the outermost puffs and 0.98 for the middle
            // ones, which are therefore larger and sit higher.
            const double share = (i + 0.5) / puffs, swell = std::sin(pi * share);
            const double radius = s.h * (0.17 + 0.17 * swell + 0.05 * double(random() % 100) / 100);
            const double x = s.w * (0.13 + 0.74 * share), y = s.h * (0.68 - 0.2 * swell);
            if (isLit)
                puff(x, y - radius * 0.22, radius * 0.94, p.ground, 0.95);
            else
                puff(x, y, radius * 1.08, mixed(p.ground, Color::hex(0x6A7A8C), 0.55), 0.8);
        }
}
