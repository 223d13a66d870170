/*
 * Paints a background scene in a nation's colour over a whole sheet. draw() picks the scene from
 * the seed and the mood and runs it on a Backdrop, which holds the sheet, the colour and a random
 * generator started from the same seed. Scenes paint from back to front: sky, lights, then what
 * stands before them, so the order of the steps decides what covers what. They draw their random
 * numbers from one sequence, and an added or removed between() changes the places and sizes that
 * come after it.
 */
#include "art/backdrops.h"

#include "art/Sheet.h"
#include "art/vistas.h"

#include <cmath>
#include <random>
#include <span>
#include <tuple>
#include <vector>

namespace {

// Sizes are mostly shares of w and h, so that a scene fits sheets of other measures. Both are read
// from `s`, which therefore has to be declared before them.
struct Backdrop {
    Sheet& s;
    Color nation;
    std::mt19937 random;
    double w = s.w, h = s.h;

    // Moves in steps of a ten-thousandth of the range and never quite reaches `high`: between(1,
    // 3.4) ends at 3.39976.
    double between(double low, double high) { return low + (high - low) * double(random() % 10000) / 10000; }
    void light(double x, double y, double radius, Color colour, double strength) {
        s.circle(x, y, radius);
        // The edge has the same colour at no opacity, so the light fades out without a visible
        // border or a change of hue.
        s.glow(x, y, radius, faint(colour, strength), faint(colour, 0));
    }
    void sky(Color top, Color low) {
        cairo_rectangle(s.cr(), 0, 0, w, h);
        s.fillDown(top, low);
    }

    void moon() { // over the mountains
        sky(darker(nation, 0.35), lighter(nation, 0.3));
        // Stars come before the halo and the disc, which then hide those that would shine through
        // the moon.
        for (int i = 0; i < 26; ++i) light(between(0, w), between(0, h * 0.45), between(1, 3.4), colors::white, 0.9);
        light(w * 0.55, h * 0.3, w * 0.62, Color::hex(0xFFF0C8), 0.6);
        s.circle(w * 0.55, h * 0.3, w * 0.33);
        s.fill(Color::hex(0xFBF0D2));
        for (const auto& [x, y, r] : {std::tuple{0.45, 0.25, 0.06}, {0.66, 0.34, 0.09}, {0.52, 0.39, 0.045}})
            light(w * x, h * y, w * r, nation, 0.16);
        hills();
    }
    void hills() {
        for (int i = 0; i < 3; ++i) {
            // Ridges start at 0.6, 0.73 and 0.86 of the height and get darker towards the front.
            // For the last one the lighter share is -0.02, which darkens a little; mixed() clamps
            // what would fall below zero.
            vistas::ridge(s, h * (0.6 + 0.13 * i), h * 0.2,
                          mixed(lighter(nation, 0.22 - 0.12 * i), darker(nation, 0.5), 0.22 * i), random);
            // Haze is laid after each ridge, so it lies over that one and behind the next.
            light(w * between(0.1, 0.9), h * (0.6 + 0.13 * i), w * 0.5, lighter(nation, 0.6), 0.35);
        }
    }
    void dawn() { // the sun's rays
        const Color warm = mixed(lighter(nation, 0.55), Color::hex(0xFFD890), 0.5);
        sky(mixed(nation, warm, 0.25), warm);
        for (int i = 0; i < 18; ++i) {
            // Eighteen rays start 20 degrees apart, and each is 0.17 radians or nearly 10 degrees
            // wide, so rays and gaps are about equal. The fill closes each triangle.
            const double angle = i * pi / 9 + 0.1, reach = h;
            cairo_move_to(s.cr(), w * 0.54, h * 0.36);
            cairo_line_to(s.cr(), w * 0.54 + std::cos(angle) * reach, h * 0.36 + std::sin(angle) * reach);
            cairo_line_to(s.cr(), w * 0.54 + std::cos(angle + 0.17) * reach, h * 0.36 + std::sin(angle + 0.17) * reach);
            s.fill(faint(colors::white, 0.16));
        }
        light(w * 0.54, h * 0.36, w * 0.6, Color::hex(0xFFFAE6), 0.95);
        hills();
    }
    void embers() { // a burning camp
        const Color fire = Color::hex(0xFF9A3A);
        sky(darker(nation, 0.62), mixed(nation, fire, 0.55));
        light(w * 0.5, h * 0.62, w * 0.9, fire, 0.7);
        for (const auto& [x, top] : {std::pair{0.12, 0.2}, {0.9, 0.3}, {0.3, 0.36}, {0.76, 0.42}}) { // banners
            // The pole is as long as the sheet is high and simply runs out over the lower edge.
            cairo_rectangle(s.cr(), w * x, h * top, w * 0.012, h);
            s.fill(darker(nation, 0.78));
            cairo_move_to(s.cr(), w * x, h * top);
            cairo_curve_to(s.cr(), w * (x + 0.06), h * (top - 0.02), w * (x + 0.08), h * (top + 0.03), w * (x + 0.15),
                           h * (top + 0.01));
            cairo_line_to(s.cr(), w * (x + 0.13), h * (top + 0.13));
            cairo_curve_to(s.cr(), w * (x + 0.08), h * (top + 0.14), w * (x + 0.05), h * (top + 0.1), w * x,
                           h * (top + 0.12));
            s.fill(faint(darker(nation, 0.7), 0.9));
        }
        // Sparks come last and drift in front of the banners. Every third one is pale, 20 of the
        // 60.
        for (int i = 0; i < 60; ++i)
            light(between(0, w), between(0.05, 0.95) * h, between(2, 7), i % 3 ? fire : Color::hex(0xFFE6A0), 0.9);
    }
    void bamboo() {
        const Color mist = mixed(lighter(nation, 0.6), Color::hex(0xE8F4D8), 0.5);
        sky(lighter(nation, 0.25), mist);
        light(w * 0.5, h * 0.32, w * 0.6, Color::hex(0xFCFFF0), 0.9);
        for (int i = 0; i < 13; ++i) {
            // Seven stems stand on the left and six on the right, with the middle left open for
            // the light. `near` grows within each group, so thicker and stronger coloured stems
            // are painted over the thin, misty ones: half a stem measures from 0.008 to 0.02 of
            // the width.
            const double x = w * (i < 7 ? between(-0.02, 0.3) : between(0.74, 1.02)), near = i % 7 / 7.0,
                         half = w * (0.008 + 0.014 * near);
            const Color stem = mixed(mist, mixed(nation, Color::hex(0x3E7A3A), 0.6), 0.3 + 0.6 * near);
            // Pieces are a little shorter than their step, and the gap shows as a joint: at a
            // height of 600 they are 76.2 long and 78 apart. The random start above the edge keeps
            // the joints of neighbouring stems from lining up.
            for (double y = -between(0, 60); y < h; y += h * 0.13) {
                s.box(x - half, y, half * 2, h * 0.127, half * 0.5);
                s.fill(stem);
                s.box(x - half * 0.6, y, half * 0.5, h * 0.127, half * 0.2);
                s.fill(faint(colors::white, 0.22));
            }
            for (int leaf = 0; leaf < 7; ++leaf) {
                // `way` turns the leaves towards the middle of the sheet, from whichever side the
                // stem is on.
                const double ly = between(0, 0.7) * h, way = x < w / 2 ? 1 : -1, size = w * between(0.08, 0.15);
                cairo_move_to(s.cr(), x, ly);
                cairo_curve_to(s.cr(), x + way * size * 0.4, ly - size * 0.1, x + way * size * 0.8, ly + size * 0.2,
                               x + way * size, ly + size * 0.6);
                cairo_curve_to(s.cr(), x + way * size * 0.5, ly + size * 0.45, x + way * size * 0.2, ly + size * 0.2, x,
                               ly);
                s.fill(stem);
            }
        }
    }
    void waves() { // a river in flood, as on old prints
        sky(lighter(nation, 0.12), mixed(lighter(nation, 0.65), paper, 0.5));
        light(w * 0.56, h * 0.3, w * 0.6, Color::hex(0xFFFBEA), 0.85);
        const double r = w * 0.13;
        for (int row = 0; row < 9; ++row)
            for (int i = -1; i < 10; ++i) {
                // Odd rows are shifted by half a step, and each row covers the lower part of the
                // one above, which leaves scales. For a width of 400 the discs have a radius of
                // 52, stand 67.6 apart and the rows 26.
                const double x = (i + row % 2 * 0.5) * r * 1.3, y = h * 0.56 + row * r * 0.5;
                // The largest disc comes first, so the smaller ones leave rings of it showing. The
                // rows get darker towards the front, up to a share of 0.56 in the last.
                for (const double part : {1.0, 0.78, 0.56, 0.34}) {
                    s.circle(x, y, r * part);
                    s.fill(mixed(part > 0.9                 ? paper
                                 : part > 0.7 || part < 0.4 ? darker(nation, 0.1)
                                                            : lighter(nation, 0.3),
                                 darker(nation, 0.5), row * 0.07));
                }
            }
    }
    void storm() { // cloud and lightning
        const Color flash = mixed(lighter(nation, 0.75), Color::hex(0xD0E4FF), 0.5);
        sky(darker(nation, 0.6), lighter(nation, 0.15));
        light(w * 0.6, h * 0.28, w * 0.62, flash, 0.9);
        for (int i = 0; i < 60; ++i) {
            // Two fifths of the clouds or so go to the top and the rest to the lower part, so that
            // the sky between stays open for the lightning.
            const double at = between(0, 1);
            light(w * between(-0.1, 1.1), h * (at < 0.4 ? between(-0.04, 0.12) : between(0.55, 1)),
                  w * between(0.08, 0.2), i % 2 ? darker(nation, 0.55) : lighter(nation, 0.2), 0.4);
        }
        for (const double from : {0.16, 0.86})
            bolt({w * from, 0}, {w * (from + between(-0.1, 0.1)), h * 0.62}, w * 0.011, flash);
    }
    // Breaks between its ends again and again, thins out downwards, and throws off branches.
    void bolt(Vec2 from, Vec2 to, double width, Color flash) {
        std::vector<Vec2> way{from, to};
        // Each round puts a point between all neighbours: 2 become 3, 5, 9, 17, 33 and at last 65.
        // The sway shrinks with the pieces, so large bends come first and small jags after. Points
        // are moved sideways and not up or down, so the bolt keeps falling.
        for (double sway = (to.y - from.y) * 0.16; way.size() < 60; sway *= 0.55) {
            std::vector<Vec2> finer{way.front()};
            for (std::size_t i = 1; i < way.size(); ++i) {
                finer.push_back({(way[i - 1].x + way[i].x) / 2 + between(-1, 1) * sway, (way[i - 1].y + way[i].y) / 2});
                finer.push_back(way[i]);
            }
            way = std::move(finer);
        }
        // Wide, faint strokes come first as a glow, and the narrow white core goes on top.
        for (const auto& [colour, share] :
             {std::pair{faint(flash, 0.1), 7.0}, {faint(flash, 0.22), 3.2}, {colors::white, 1.0}})
            for (std::size_t i = 1; i < way.size(); ++i) {
                const double left = 1 - double(i) / double(way.size());
                cairo_move_to(s.cr(), way[i - 1].x, way[i - 1].y);
                cairo_line_to(s.cr(), way[i].x, way[i].y);
                s.stroke(colour, width * share * (0.15 + 0.85 * left));
            }
        // Ends the recursion. The storm's bolts are 0.011 of the sheet's width and their branches
        // 0.4 of that, 0.0044, so the branches are drawn but throw off none of their own.
        if (width < w * 0.005) return;
        for (const std::size_t at : {way.size() / 3, way.size() / 2})
            bolt(way[at], {way[at].x + between(-0.22, 0.22) * w, way[at].y + h * between(0.12, 0.24)}, width * 0.4,
                 flash);
    }
    void court() { // seen through the round gate of a garden
        const Color wall = mixed(lighter(nation, 0.7), paper, 0.75), shade = darker(nation, 0.45);
        sky(wall, mixed(darker(wall, 0.12), nation, 0.12));
        const Vec2 middle{w * 0.53, h * 0.4};
        const double radius = w * 0.47;
        // The clip keeps the garden, with its own sky and hills, inside the gate. It has to be
        // lifted again before the frame and the branch, which reach beyond the circle.
        cairo_save(s.cr());
        s.circle(middle.x, middle.y, radius);
        cairo_clip(s.cr());
        sky(lighter(nation, 0.45), mixed(lighter(nation, 0.8), Color::hex(0xFFE9D0), 0.6));
        light(middle.x, middle.y - radius * 0.2, radius, Color::hex(0xFFFAEC), 0.9);
        hills();
        cairo_restore(s.cr());
        // Clipping used up the first circle, so the frame needs it laid again.
        s.circle(middle.x, middle.y, radius);
        s.stroke(shade, w * 0.035);
        s.circle(middle.x, middle.y, radius * 1.005);
        s.strokeGold(w * 0.008);
        for (int i = 0; i < 34; ++i) { // a blossoming branch hangs over the wall
            // The branch comes in beyond the right edge and sinks faster the further it reaches:
            // from 0.02 of the height to 0.18 at its left end, give or take the scatter.
            const double along = between(0, 1), x = w * (1.02 - along * 0.62),
                         y = h * (0.02 + along * along * 0.16) + between(-0.03, 0.04) * h;
            const double size = w * between(0.012, 0.026);
            for (int leaf = 0; leaf < 5; ++leaf) {
                // Five petals stand 1.257 radians apart, a fifth of a full turn.
                s.circle(x + std::cos(leaf * 1.257) * size * 0.8, y + std::sin(leaf * 1.257) * size * 0.8, size * 0.62);
                s.fill(i % 3 ? Color::hex(0xF7C6D4) : Color::hex(0xFFF0F2));
            }
            s.circle(x, y, size * 0.4);
            s.fill(Color::hex(0xE58A6A));
        }
    }
};

} // namespace

void backdrops::draw(Sheet& sheet, Color nation, std::uint32_t seed, Mood mood) {
    using Draw = void (Backdrop::*)();
    // The place in a list decides which seeds get a scene, so adding, removing or moving an entry
    // gives existing seeds other backdrops.
    static constexpr Draw warlike[] = {&Backdrop::moon,   &Backdrop::dawn,  &Backdrop::embers,
                                       &Backdrop::bamboo, &Backdrop::waves, &Backdrop::storm};
    static constexpr Draw peaceful[] = {&Backdrop::court, &Backdrop::moon, &Backdrop::dawn, &Backdrop::bamboo};
    const std::span<const Draw> all = mood == Mood::Peaceful ? std::span<const Draw>(peaceful) : warlike;
    // Seven seeds in a row share a scene but differ in its details, as the generator takes the
    // whole seed. Seed 100 gives 14: of the six warlike scenes that is number 2, embers, and of
    // the four peaceful ones number 2, dawn.
    Backdrop backdrop{.s = sheet, .nation = nation, .random = std::mt19937(seed)};
    (backdrop.*all[seed / 7 % all.size()])();
}
