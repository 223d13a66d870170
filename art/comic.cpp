#include "art/comic.h"

#include "art/Sheet.h"
#include "art/figures.h"
#include "art/paint.h"
#include "art/vistas.h"
#include "engine/base/utf8.h"

#include <array>
#include <cmath>
#include <functional>
#include <random>
#include <sstream>
#include <vector>

namespace {

constexpr Color ink = Color::hex(0x1C1410);

// Serves for one drawing: it keeps references to the sheet and the painting, so both must outlive
// it. Positions are fixed numbers that do not scale with the sheet; with a margin of 14 on every
// side they fit 620 by 880.
class Page {
public:
    Page(Sheet& sheet, const Painting& painting)
        : s_(sheet), c_(sheet.cr()), p_(painting), random_(painting.seed), air_(skies[painting.seed % skies.size()]) {
        std::istringstream label(painting.label);
        for (std::string line; std::getline(label, line);) lines_.push_back(line);
    }

    // The title and captions come last, outside any clip, because they may lie across the borders
    // of the pictures and would otherwise be painted over.
    void draw() {
        cairo_rectangle(c_, 0, 0, s_.w, s_.h);
        s_.fill(Color::hex(0xEFE6D2));
        picture({{{14, 14}, {606, 14}, {606, 262}, {14, 312}}}, [this] { land(); });
        picture({{{14, 328}, {338, 300}, {296, 588}, {14, 612}}}, [this] { enemy(); });
        picture({{{354, 299}, {606, 278}, {606, 561}, {312, 587}}}, [this] { army(); });
        picture({{{14, 628}, {606, 577}, {606, 866}, {14, 866}}}, [this] { charge(); });
        title();
        caption(2, {30, 262});
        caption(3, {330, 536});
        caption(4, {30, 820});
    }

private:
    using Corners = std::array<Vec2, 4>;
    struct Sky {
        Color high, low, hills;
    };
    // The seed modulo the number of skies picks one: seed 7 takes index 2, the morning. Adding or
    // removing a sky therefore changes what existing seeds show.
    static constexpr std::array<Sky, 5> skies{{
        {Color::hex(0x7E3A2C), Color::hex(0xF0B060), Color::hex(0x4A2A26)}, // evening
        {Color::hex(0x24304E), Color::hex(0x7A90B0), Color::hex(0x1C2638)}, // night
        {Color::hex(0x8FB0B4), Color::hex(0xF2E4C0), Color::hex(0x48605A)}, // morning
        {Color::hex(0x5A5A66), Color::hex(0xB8B4AC), Color::hex(0x36363E)}, // before the rain
        {Color::hex(0x4E2A4A), Color::hex(0xE89A78), Color::hex(0x34203A)}, // dawn
    }};

    // One of 10000 even steps from low up to, but not including, high. Each call uses up one
    // random number, so an added call shifts all that is drawn after it.
    double between(double low, double high) { return low + (high - low) * double(random_() % 10000) / 10000; }
    // A label may have fewer lines than the page asks for; those give an empty text instead of
    // reading past the end.
    std::string line(std::size_t number) const { return number < lines_.size() ? lines_[number] : ""; }

    // Relies on there being no current path: cairo then takes the first line_to as a move_to. A
    // path left over from before would be joined to the frame.
    void trace(const Corners& corners) {
        for (const Vec2 corner : corners) cairo_line_to(c_, corner.x, corner.y);
        cairo_close_path(c_);
    }
    // Clipping uses up the path, so it is traced again for the border. The border is drawn after
    // the restore, since within the clip the outer half of its 5 units would be cut away.
    void picture(const Corners& corners, const std::function<void()>& inside) {
        cairo_save(c_);
        trace(corners);
        cairo_clip(c_);
        inside();
        cairo_restore(c_);
        trace(corners);
        s_.stroke(ink, 5);
    }
    // Sets no path, but leaves it to the clip of picture() to bound the colour. From and to are
    // heights on the page.
    void ground(Color top, Color bottom, double from, double to) {
        s_.washAlong({0, from}, {0, to}, {{0, top}, {1, bottom}});
    }
    // Thin wedges that run together, as around whatever is fast or terrible.
    void lines(Vec2 centre, double clear, double from, double to, Color colour) {
        // Each wedge has its tip near the centre, at 0.9 to 1.3 times the clear distance, and its
        // wide end 900 away, beyond the picture, where the clip cuts it off. A full circle takes
        // about 70 of them, at a mean step of 0.09. Angles run clockwise, as y points down.
        for (double angle = from; angle < to; angle += between(0.05, 0.13)) {
            const double reach = clear * between(0.9, 1.3), width = between(0.008, 0.024);
            cairo_move_to(c_, centre.x + reach * std::cos(angle), centre.y + reach * std::sin(angle));
            cairo_line_to(c_, centre.x + 900 * std::cos(angle - width), centre.y + 900 * std::sin(angle - width));
            cairo_line_to(c_, centre.x + 900 * std::cos(angle + width), centre.y + 900 * std::sin(angle + width));
            cairo_close_path(c_);
            s_.fill(colour);
        }
    }

    void land() {
        ground(air_.high, air_.low, 14, 300);
        const Vec2 sun{between(90, 430), between(80, 130)};
        s_.circle(sun.x, sun.y, 130);
        s_.glow(sun.x, sun.y, 130, faint(paleGold, 0.55), faint(paleGold, 0));
        s_.circle(sun.x, sun.y, 38);
        s_.fill(faint(sealRed, 0.9));
        // From the farthest ridge to the nearest, so that each covers the foot of the one behind.
        // The share tints the far ones with the low sky and lowers their third argument: 120 - 50
        // * 0.55 = 92.5, against 120 in front.
        for (const auto& [base, share] : {std::pair{230.0, 0.55}, {262.0, 0.3}, {300.0, 0.0}})
            vistas::ridge(s_, base, 120 - 50 * share, mixed(air_.hills, air_.low, share), random_);
        for (int i = 0; i < 9; ++i) { // an army's banners on the near hills
            const double x = between(30, 520), foot = 282 - between(0, 16), high = between(34, 58);
            cairo_move_to(c_, x, foot);
            cairo_line_to(c_, x, foot - high);
            s_.stroke(ink, 2.5);
            cairo_move_to(c_, x, foot - high);
            // The cloth ends where it began, on the pole: sideways 27 - 3 - 24 = 0, and 17 + 1 =
            // 18 below the top, so closing the path runs along the pole.
            cairo_rel_curve_to(c_, 10, -6, 16, 6, 27, 0);
            cairo_rel_line_to(c_, -3, 17);
            cairo_rel_curve_to(c_, -9, 5, -14, -5, -24, 1);
            cairo_close_path(c_);
            s_.fill(darker(p_.ground, 0.1));
        }
    }
    void enemy() {
        ground(lighter(p_.ground, 0.35), darker(p_.ground, 0.55), 300, 612);
        // The tips stay at least 150 * 0.9 = 135 from the centre, clear of the pale disc of 118
        // that is drawn next.
        lines({165, 430}, 150, 0, 2 * pi, faint(ink, 0.55));
        s_.circle(165, 430, 118);
        s_.fill(faint(paper, 0.8));
        figures::draw(p_.figure, s_, p_.ground, {165, 505}, 1.12, figures::personOf(line(0)));
        // The name stands upright in a column with a square of 36 for each character: three
        // characters take 108.
        const double side = 36;
        s_.write(line(0), {24, 344, side, side * double(utf8::length(line(0)))}, paper, ink, true);
    }
    void army() {
        ground(air_.high, air_.low, 280, 590);
        // The centre lies above the picture and the angles between 0 and pi point downwards, so
        // the rays fan out over the army.
        lines({460, 250}, 60, 0.2, pi - 0.2, faint(paper, 0.28));
        // Rows go from back to front, each larger and less dark than the one before. The x runs
        // past the right border so that the clip cuts the last soldiers and the army seems to go
        // on. The whole part of x serves as the person, which tells neighbours apart: 351 and 425
        // begin the first row.
        for (const auto& [y, scale, dark] : {std::tuple{440.0, 0.36, 0.35}, {500.0, 0.47, 0.18}, {580.0, 0.62, 0.0}})
            for (double x = 330 + 60 * scale; x < 640; x += 205 * scale)
                figures::draw("soldier", s_, darker(p_.ground, dark), {x, y}, scale, std::uint32_t(x));
    }
    void charge() {
        ground(lighter(air_.low, 0.25), air_.low, 577, 866);
        // The centre is to the right of the page and the angles lie around pi, so the wedges open
        // to the left, against the riders.
        lines({700, 735}, 330, pi - 0.5, pi + 0.5, faint(ink, 0.6));
        for (int i = 0; i < 14; ++i) { // the dust of the hooves
            const double x = between(40, 560), y = between(820, 866), radius = between(24, 60);
            s_.circle(x, y, radius);
            s_.glow(x, y, radius, faint(Color::hex(0xE6D2A8), 0.75), faint(Color::hex(0xE6D2A8), 0));
        }
        figures::draw("rider fair shaven crestedHelmet spear mirrors silver", s_, Color::hex(0x2F5B46), {250, 800},
                      0.82, figures::personOf("赵云"));
        figures::draw("warrior ruddy longBeard hood glaive scales black", s_, Color::hex(0x2F5B46), {405, 790}, 1.05,
                      figures::personOf("关羽"));
        figures::draw("heroine swords mirrors silver", s_, Color::hex(0x8C2F2A), {560, 800}, 0.82,
                      figures::personOf("孙尚香"));
    }

    void title() { // on a banner at the right edge
        // Grows by 50 for each character up to a limit: three give 164, five would give 264 and
        // are held to 228, so longer titles must fit into the same strip.
        const double length = std::min(228.0, 14 + 50.0 * double(utf8::length(line(1))));
        s_.box(528, 24, 62, length, 4);
        s_.fill(sealRed);
        s_.box(533, 29, 52, length - 10, 2);
        s_.stroke(faint(paleGold, 0.9), 2);
        s_.write(line(1), {535, 32, 48, length - 16}, paper, faint(ink, 0.6), true);
    }
    void caption(std::size_t number, Vec2 corner) {
        const std::string words = line(number);
        if (words.empty()) return;
        // Wide enough for 26 a character, but never beyond 14 from the right edge. At x = 330 on a
        // sheet of 620, ten characters would want 280 and get 276.
        const double width = std::min(26.0 * double(utf8::length(words)) + 20, s_.w - 14 - corner.x);
        s_.box(corner.x, corner.y, width, 38, 3);
        s_.fill(Color::hex(0xFBF4E2));
        s_.box(corner.x, corner.y, width, 38, 3);
        s_.stroke(ink, 3);
        s_.write(words, {corner.x + 8, corner.y + 5, width - 16, 28}, ink);
    }

    Sheet& s_;
    cairo_t* const c_;
    const Painting& p_;
    std::mt19937 random_;
    const Sky air_;
    std::vector<std::string> lines_;
};

} // namespace

void comic::page(Sheet& sheet, const Painting& painting) { Page(sheet, painting).draw(); }
