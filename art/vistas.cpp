/*
 * Paints whole backdrops with cairo, mostly from the far distance to the foreground, since each
 * layer hides what it covers. Most public functions wrap their Sheet and Painting in a Vista, or
 * in a Chart for the map, and call its small painters, which lay a cairo path and then have the
 * Sheet paint it. Chance comes from a generator seeded by the painting and handed on to ridge by
 * reference, so an added or dropped random number changes what is drawn after it. Some scenes
 * paint no ground and leave what the sheet already holds.
 */
#include "art/vistas.h"

#include "art/Sheet.h"
#include "art/paint.h"
#include "art/things.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <functional>

// Builds a skyline by halving: the two ends are set first, then each round puts a point midway
// between known neighbours and shifts it by chance, less in each round. The area under the line is
// filled down to the lower edge, so nearer ridges must be painted later. The caller's generator
// moves on with every point.
void vistas::ridge(Sheet& s, double base, double height, Color colour, std::mt19937& random, bool endsMeet) {
    constexpr std::size_t length = 256;
    const auto chance = [&random] { return double(random() % 1000) / 1000; };
    std::array<double, length + 1> peaks{};
    peaks.front() = chance();
    // With `endsMeet` both ends have one height, so copies laid side by side join without a step.
    // That case also draws one random number fewer.
    peaks.back() = endsMeet ? peaks.front() : chance();
    double rough = 1;
    // `length` has to be a power of two, or the halving would miss points. For 256 there are eight
    // rounds, with steps from 256 to 2, and `rough` falls from 1 to about 0.01.
    for (std::size_t step = length; step > 1; step /= 2, rough *= 0.52)
        for (std::size_t i = step / 2; i < length; i += step)
            peaks[i] = (peaks[i - step / 2] + peaks[i + step / 2]) / 2 + rough * (chance() - 0.5);
    cairo_move_to(s.cr(), 0, s.h);
    // Peaks can leave the range 0 to 1 by chance. The clamp keeps the line from sinking below
    // `base` or rising more than 1.2 times `height` above it.
    for (std::size_t i = 0; i <= length; ++i)
        cairo_line_to(s.cr(), double(i) / length * s.w, base - height * std::clamp(peaks[i], 0.0, 1.2));
    cairo_line_to(s.cr(), s.w, s.h);
    cairo_close_path(s.cr());
    s.fill(colour);
}

namespace {

// What vistas are put together from.
class Vista {
public:
    // Keeps references to the sheet and the painting, so both must outlive the Vista. The
    // generator is its own and starts from the seed.
    Vista(Sheet& sheet, const Painting& painting)
        : s(sheet), p(painting), c(sheet.cr()), random(painting.seed), w(sheet.w), h(sheet.h) {}

    // Takes exactly one random number. `low` can come out, `high` cannot: between(3, 7) gives 3 up
    // to 6.9996.
    double between(double low, double high) { return low + (high - low) * double(random() % 10000) / 10000; }

    void sky(Color top, Color bottom) {
        cairo_rectangle(c, 0, 0, w, h);
        s.fillDown(top, bottom);
    }
    // Fades to the same colour at no strength rather than to another one, so the circle's edge
    // doesn't show.
    void light(double x, double y, double radius, Color colour, double strength) {
        s.circle(x, y, radius);
        s.glow(x, y, radius, faint(colour, strength), faint(colour, 0));
    }
    // Strongest halfway down and gone at both edges; with y 100 and height 40 it peaks at 120.
    void mist(double y, double height, Color colour, double strength) {
        cairo_rectangle(c, 0, y, w, height);
        s.fillAlong({0, y}, {0, y + height},
                    {{0, faint(colour, 0)}, {0.5, faint(colour, strength)}, {1, faint(colour, 0)}});
    }
    void box(double x, double y, double width, double height, Color colour) {
        cairo_rectangle(c, x, y, width, height);
        s.fill(colour);
    }

    // A tiled roof with lifted eaves; `half` is half its width at the eaves, `y` their height.
    void roof(double x, double y, double half, double high, Color tiles) {
        // The outline is needed twice, to fill and to clip, and painting uses the path up, so it
        // is laid anew each time.
        const auto outline = [&] {
            cairo_move_to(c, x - half * 0.5, y - high);
            cairo_line_to(c, x + half * 0.5, y - high);
            cairo_curve_to(c, x + half * 0.62, y - high * 0.35, x + half * 0.85, y - high * 0.1, x + half * 1.12,
                           y - high * 0.3);
            cairo_line_to(c, x + half * 1.02, y + high * 0.14);
            cairo_line_to(c, x - half * 1.02, y + high * 0.14);
            cairo_line_to(c, x - half * 1.12, y - high * 0.3);
            cairo_curve_to(c, x - half * 0.85, y - high * 0.1, x - half * 0.62, y - high * 0.35, x - half * 0.5,
                           y - high);
            cairo_close_path(c);
        };
        outline();
        s.fill(tiles);
        cairo_save(c);
        outline();
        cairo_clip(c);
        // Small roofs get fewer rows so that the lines don't run together: a `half` of 50 steps by
        // 0.14 and draws 15, while 200 steps by 0.06 and draws 34.
        for (double at = -1; at <= 1; at += std::max(0.06, 7 / half)) { // the rows of tiles
            cairo_move_to(c, x + at * half * 0.55, y - high);
            cairo_line_to(c, x + at * half * 1.1, y + high * 0.2);
            s.stroke(faint(colors::black, 0.25), std::max(1.0, half * 0.012));
        }
        // Still inside the clip, which keeps the sheen on the tiles. The ridge beam and the eaves
        // come after the restore because they reach beyond the outline.
        light(x - half * 0.3, y - high, half * 0.9, lighter(tiles, 0.6), 0.35);
        cairo_restore(c);
        cairo_move_to(c, x - half * 0.54, y - high * 1.02);
        cairo_line_to(c, x + half * 0.54, y - high * 1.02);
        s.stroke(mixed(tiles, gold, 0.55), high * 0.13);
        cairo_move_to(c, x - half * 1.08, y + high * 0.05);
        cairo_line_to(c, x + half * 1.08, y + high * 0.05);
        s.stroke(faint(mixed(tiles, gold, 0.5), 0.9), high * 0.07);
    }

    // Columns, and windows with light behind them.
    void wall(double x, double y, double half, double high, Color lacquered, Color lamp) {
        box(x - half, y, half * 2, high, darker(lacquered, 0.45));
        // The `| 1` makes the number odd, so there is a bay in the middle. The walls that hall
        // asks for have half / high of about 2.6, which gives 5.7, cut to 5. `high` must not be
        // zero.
        const int bays = std::max(3, int(half / high * 2.2) | 1);
        const double bay = half * 2 / bays;
        for (int i = 0; i < bays; ++i) {
            const double left = x - half + i * bay;
            cairo_rectangle(c, left + bay * 0.2, y + high * 0.22, bay * 0.6, high * 0.7);
            // Bright and dim windows alternate; as the number of bays is odd, both outer ones are
            // bright.
            s.fill(mixed(lamp, lacquered, i % 2 ? 0.45 : 0.15));
            // The added 0.6 keeps the bars visible when the building is tiny.
            for (const double at : {0.35, 0.5, 0.65})
                box(left + bay * at - bay * 0.012, y + high * 0.22, bay * 0.024 + 0.6, high * 0.7,
                    darker(lacquered, 0.5));
            box(left + bay * 0.2, y + high * 0.52, bay * 0.6, high * 0.03 + 0.6, darker(lacquered, 0.5));
        }
        // One column more than bays, as each stands on a border between bays or at an end.
        for (int i = 0; i <= bays; ++i) box(x - half + i * bay - bay * 0.06, y, bay * 0.12, high, lacquered);
    }

    // From its terrace upwards.
    void hall(double x, double base, double half, int floors, Color tiles, Color lacquered, Color lamp) {
        const double high = half * 0.36;
        box(x - half * 1.15, base - high * 0.16, half * 2.3, high * 0.3, darker(mixed(paper, p.ground, 0.5), 0.25));
        for (int i = 0; i < floors; ++i) {
            const double share = std::pow(0.72, i), eaves = base - high * 0.16 - high * 0.9 * share;
            wall(x, eaves, half * 0.86 * share, high * 0.92 * share, lacquered, lamp);
            roof(x, eaves, half * 1.08 * share, high * 0.72 * share, tiles);
            // The next wall must start behind the ridge of this roof. For `half` 100 the first
            // roof is about 26 high and the second wall begins about 23 above its eaves; painted
            // later, that wall covers the overlap and no sky shows between.
            base = eaves - high * 0.5 * share;
        }
    }

    void lantern(double x, double y, double size, Color colour) {
        light(x, y, size * 3.2, colour, 0.4);
        cairo_save(c);
        // Moves the origin to the lantern first, so that the flattening to 0.84 works around its
        // middle and doesn't pull it up the sheet.
        cairo_translate(c, x, y);
        cairo_scale(c, 1, 0.84);
        s.circle(0, 0, size);
        s.glow(0, 0, size, lighter(colour, 0.65), colour);
        cairo_restore(c);
        for (const double side : {-1.0, 0.7})
            box(x - size * 0.4, y + side * size * 0.9, size * 0.8, size * 0.2, darkGold);
        box(x - 0.8, y + size, 1.6, size, gold);
        box(x - 0.6, y - size * 2.6, 1.2, size * 1.8, faint(lacquer, 0.8));
    }

    // Grows from a point, thinner and thinner, and blooms.
    void branch(double x, double y, double angle, double length, double width, Color bloom) {
        if (width < 1.2) return;
        const double toX = x + std::cos(angle) * length, toY = y + std::sin(angle) * length;
        cairo_move_to(c, x, y);
        cairo_line_to(c, toX, toY);
        cairo_set_line_cap(c, CAIRO_LINE_CAP_ROUND);
        s.stroke(darker(p.ink, 0.35), width);
        // Only thin wood blooms; starting from 17, that is from the fifth piece of the main shoot
        // on.
        if (width < 7)
            for (int i = 0; i < 3; ++i)
                blossom(toX + between(-length, length) * 0.4, toY + between(-length, length) * 0.4, between(3, 7),
                        bloom);
        branch(toX, toY, angle + between(-0.35, 0.25), length * 0.86, width * 0.78, bloom);
        // Two times in three a side twig follows. It loses width faster than the main shoot, so it
        // ends sooner.
        if (random() % 3) branch(toX, toY, angle + (random() % 2 ? 0.7 : -0.7), length * 0.66, width * 0.55, bloom);
    }
    void blossom(double x, double y, double size, Color colour) {
        const double turn = between(0, 1);
        // 1.257 is a fifth of a full turn in radians; `turn` gives each blossom its own slant, and
        // the shades repeat after three petals.
        for (int i = 0; i < 5; ++i) {
            s.circle(x + std::cos(turn + i * 1.257) * size * 0.6, y + std::sin(turn + i * 1.257) * size * 0.6,
                     size * 0.52);
            s.fill(faint(lighter(colour, 0.2 + 0.1 * (i % 3)), 0.95));
        }
        s.circle(x, y, size * 0.24);
        s.fill(sealRed);
    }

    // Nine soft puffs, scattered up to `size` sideways but only a quarter of it in height at most,
    // so the heap comes out wide and flat.
    void cloud(double x, double y, double size, Color colour, double strength) {
        for (int i = 0; i < 9; ++i) {
            const double r = size * between(0.25, 0.5);
            light(x + between(-1, 1) * size, y + between(-0.18, 0.25) * size, r, colour, strength);
        }
    }

    void firework(double x, double y, double radius, Color colour) {
        light(x, y, radius * 1.2, colour, 0.5);
        constexpr int sparks = 24;
        for (int i = 0; i < sparks; ++i) {
            const double turn = i * 2 * pi / sparks, reach = radius * between(0.75, 1);
            // The end of each ray is lowered by 0.08 of the radius while its start is not, which
            // makes the sparks seem to fall.
            const double toX = x + std::cos(turn) * reach, toY = y + std::sin(turn) * reach + radius * 0.08;
            cairo_move_to(c, x + std::cos(turn) * reach * 0.3, y + std::sin(turn) * reach * 0.3);
            cairo_line_to(c, toX, toY);
            s.stroke(faint(lighter(colour, 0.45), 0.85), radius * 0.03);
            light(toX, toY, radius * 0.09, lighter(colour, 0.7), 1);
        }
    }
    void skyLantern(double x, double y, double size) { // of paper, with a flame in it
        light(x, y, size * 2.2, Color::hex(0xFF9A3C), 0.45);
        cairo_move_to(c, x - size * 0.42, y + size * 0.6);
        cairo_curve_to(c, x - size * 0.9, y - size * 0.5, x - size * 0.5, y - size, x, y - size);
        cairo_curve_to(c, x + size * 0.5, y - size, x + size * 0.9, y - size * 0.5, x + size * 0.42, y + size * 0.6);
        cairo_close_path(c);
        // The brightest spot lies at 0.4 of the size below the middle, near the open bottom, where
        // the flame would be.
        s.glow(x, y + size * 0.4, size * 1.6, Color::hex(0xFFF0B0), Color::hex(0xE85A20));
    }
    // The order matters: the glow goes under the petals and the flame on top of them.
    void riverLight(double x, double y, double size, Color petals) { // a candle in a paper flower
        light(x, y, size * 4, Color::hex(0xFFB050), 0.5);
        blossom(x, y, size * 1.7, petals);
        light(x, y - size * 0.4, size, Color::hex(0xFFF4C0), 1);
    }
    void lanternString(double y, double sag, int count, double size) { // from one side to the other
        // A parabola: 0 at both sides, where share is 0 or 1, and the full `sag` in the middle.
        const auto at = [&](double share) { return y + sag * (1 - (2 * share - 1) * (2 * share - 1)); };
        cairo_move_to(c, 0, y);
        // Handles at a third and two thirds of the width and 4/3 of the sag make this curve the
        // same parabola as `at`, so the lanterns hang from the cord. Changing 1.33 alone would
        // part them.
        cairo_curve_to(c, w / 3, y + sag * 1.33, w * 2 / 3, y + sag * 1.33, w, y);
        s.stroke(faint(lacquer, 0.9), 2);
        for (int i = 0; i < count; ++i) {
            const double share = (i + 0.5) / count;
            // A lantern's own cord starts 2.6 sizes above its middle, so 2.4 down lets it overlap
            // the string a little.
            lantern(w * share, at(share) + size * 2.4, size, Color::hex(0xE83A22));
        }
    }

    void banner(double x, double base, double high, Color colour, const std::string& word) {
        box(x - high * 0.012, base - high, high * 0.024, high, darker(Color::hex(0x6A4428), 0.2));
        s.circle(x, base - high, high * 0.025);
        s.fill(gold);
        // For `high` 100 the cloth is 30 wide and reaches from 95 to 35 above the foot, with a
        // notch of about 7 at its lower edge.
        const double width = high * 0.3, top = base - high * 0.95, length = high * 0.6;
        cairo_move_to(c, x + high * 0.012, top);
        cairo_curve_to(c, x + width * 0.5, top + high * 0.05, x + width * 0.7, top - high * 0.04, x + width,
                       top + high * 0.02);
        cairo_line_to(c, x + width * 0.94, top + length);
        cairo_line_to(c, x + width * 0.5, top + length * 0.88);
        cairo_line_to(c, x + high * 0.012, top + length);
        cairo_close_path(c);
        // Filling uses up the path, so a copy is kept for the gold hem. The copy belongs to the
        // caller and has to be destroyed.
        cairo_path_t* edge = cairo_copy_path(c);
        s.fill(colour);
        cairo_append_path(c, edge);
        s.stroke(gold, high * 0.012);
        cairo_path_destroy(edge);
        s.write(word, {x + width * 0.2, top + length * 0.18, width * 0.62, width * 0.62}, paleGold);
    }

    void flagstones(double top, Color stone) { // towards a point on the horizon
        cairo_rectangle(c, 0, top, w, h - top);
        s.fill(stone);
        // The lines lie 0.05 of the width apart at the top and 0.32 at the bottom, so they would
        // meet a little above `top`. They run far past both sides because the floor's upper
        // corners need them.
        for (int i = -14; i <= 14; ++i) {
            cairo_move_to(c, w / 2 + i * w * 0.05, top);
            cairo_line_to(c, w / 2 + i * w * 0.32, h);
            s.stroke(faint(colors::black, 0.25), 1.6);
        }
        // Each gap is 0.74 of the nearer one, which packs the joints towards the horizon. The
        // limit of 0.02 stops after 13 lines; without it they would never reach `top`.
        for (double depth = 1; depth > 0.02; depth *= 0.74) {
            const double y = top + (h - top) * depth;
            cairo_move_to(c, 0, y);
            cairo_line_to(c, w, y);
            s.stroke(faint(colors::black, 0.25), 0.6 + 1.6 * depth);
        }
    }

    Sheet& s;
    const Painting& p;
    cairo_t* c;
    std::mt19937 random;
    const double w, h;
};

} // namespace

// Four ridges step down the sheet, at 0.55 to 1.06 of its height, from pale to dark. The last has
// its base below the edge, so only its upper part is seen.
void vistas::mountains(Sheet& s, const Painting& p) {
    Vista v(s, p);
    const Color sky = p.ground, far = mixed(sky, p.ink, 0.25), near = mixed(sky, p.ink, 0.92);
    v.sky(darker(sky, 0.12), lighter(sky, 0.35));
    const double x = v.w * (0.25 + 0.5 * double(v.random() % 100) / 100), y = v.h * 0.24,
                 sun = std::min(v.w, v.h) * 0.13;
    v.light(x, y, sun * 2.2, sealRed, 0.35);
    s.circle(x, y, sun);
    s.fill(faint(mixed(sealRed, sky, 0.15), 0.9));
    for (int i = 0; i < 4; ++i) {
        const double depth = i / 3.0, base = v.h * (0.55 + 0.17 * i);
        // Squaring the depth holds the darkness back: the shares are 0, 0.11, 0.44 and 1, so the
        // far ridges stay close together in tone.
        ridge(s, base, v.h * (0.26 - 0.03 * i), mixed(far, near, depth * depth), v.random);
        v.mist(base - v.h * 0.04, v.h * 0.2, lighter(sky, 0.3), 0.55 * (1 - depth * 0.7));
    }
}

void vistas::garden(Sheet& s, const Painting& p) {
    Vista v(s, p);
    const Color dusk = p.ground, tiles = mixed(p.ink, dusk, 0.3), lamp = p.frame;
    v.sky(darker(dusk, 0.62), lighter(dusk, 0.3));
    const double moonX = v.w * 0.72, moonY = v.h * 0.15, moon = v.w * 0.11;
    v.light(moonX, moonY, moon * 3, paleGold, 0.4);
    s.circle(moonX, moonY, moon);
    s.fill(Color::hex(0xFFF4D6));
    ridge(s, v.h * 0.47, v.h * 0.14, mixed(dusk, p.ink, 0.35), v.random);
    v.mist(v.h * 0.36, v.h * 0.16, lighter(dusk, 0.3), 0.5);
    v.hall(v.w * 0.16, v.h * 0.56, v.w * 0.2, 1, darker(tiles, 0.1), mixed(sealRed, dusk, 0.3), lamp);
    v.hall(v.w * 0.86, v.h * 0.56, v.w * 0.2, 1, darker(tiles, 0.1), mixed(sealRed, dusk, 0.3), lamp);
    // The large hall comes after the two side halls because its roof and terrace overlap them. The
    // pond, painted next, cuts off whatever reaches below the shore.
    v.hall(v.w * 0.5, v.h * 0.58, v.w * 0.3, 2, tiles, sealRed, lamp);
    const double shore = v.h * 0.6;
    cairo_rectangle(s.cr(), 0, shore, v.w, v.h - shore);
    s.fillDown(darker(dusk, 0.1), darker(dusk, 0.72)); // the pond
    for (int i = 0; i < 46; ++i) {
        // `near` runs from 0 at the shore to 1 at the lower edge and makes the glints longer and
        // thicker towards the viewer: 0.5 gives 0.9 of the random length and a width of 1.8.
        const double y = v.between(shore + 6, v.h), near = (y - shore) / (v.h - shore),
                     length = v.w * v.between(0.03, 0.12) * (0.4 + near);
        cairo_move_to(s.cr(), v.between(0, v.w), y);
        cairo_rel_line_to(s.cr(), length, 0);
        s.stroke(faint(i % 3 ? lighter(dusk, 0.35) : lamp, 0.3), 1 + 1.6 * near);
    }
    for (int i = 0; i < 16; ++i) { // water lilies
        // The same measure sizes the leaves, from 0.35 to 1.35 of 0.07 of the width. Every third
        // one carries a blossom, six in all.
        const double y = shore + (v.h - shore) * v.between(0.12, 0.95), near = (y - shore) / (v.h - shore),
                     x = v.between(0, v.w), r = v.w * 0.07 * (0.35 + near);
        cairo_save(s.cr());
        cairo_translate(s.cr(), x, y);
        cairo_scale(s.cr(), 1, 0.36);
        s.circle(0, 0, r);
        s.fill(darker(mixed(Color::hex(0x3E7A54), dusk, 0.35), 0.25));
        cairo_restore(s.cr());
        if (i % 3 == 0) v.blossom(x, y - r * 0.2, r * 0.4, Color::hex(0xF0A0C0));
    }
    // Starts left of the sheet so that the cut end of the branch stays out of sight.
    v.branch(-10, v.h * 0.02, 0.35, v.w * 0.17, 17, Color::hex(0xF4A8C4));
    for (const auto& [x, y] : {std::pair{0.14, 0.3}, {0.3, 0.25}, {0.9, 0.33}})
        v.lantern(v.w * x, v.h * y, v.w * 0.026, Color::hex(0xF06A3A));
}

// No building is painted here, only sky, three ridges with mist between them and a bank of cloud
// over the lowest fifth.
void vistas::pagoda(Sheet& s, const Painting& p) {
    Vista v(s, p);
    v.sky(darker(p.ground, 0.45), lighter(p.ground, 0.42));
    v.light(v.w * 0.5, v.h * 0.45, v.w * 0.9, paleGold, 0.45);
    for (int i = 0; i < 3; ++i) {
        ridge(s, v.h * (0.74 + 0.08 * i), v.h * 0.15, mixed(p.ground, p.ink, 0.25 + 0.22 * i), v.random);
        v.mist(v.h * (0.68 + 0.08 * i), v.h * 0.13, lighter(p.ground, 0.55), 0.7);
    }
    for (int i = 0; i < 26; ++i) v.cloud(v.between(0, v.w), v.h * v.between(0.8, 1), v.w * 0.2, colors::white, 0.42);
}

// Paints no sky, so the sheet around wall and roof is left as it was. The roof's tips reach 1.12 *
// 0.43 = 0.48 of the width from the middle and just stay on the sheet.
void vistas::storey(Sheet& s, const Painting& p) {
    Vista v(s, p);
    const double eaves = v.h * 0.42;
    v.wall(v.w / 2, eaves, v.w * 0.33, v.h - eaves, p.ground, p.frame);
    v.box(v.w * 0.14, v.h * 0.9, v.w * 0.72, v.h * 0.035, gold); // the rail of the gallery
    // The limit lies a little beyond the last post at 0.85, so rounding in the repeated sum can't
    // lose it.
    for (double x = 0.15; x < 0.86; x += 0.05) v.box(v.w * x, v.h * 0.9, v.w * 0.008, v.h * 0.1, darkGold);
    v.roof(v.w / 2, eaves, v.w * 0.43, v.h * 0.36, p.ink);
    for (const double x : {0.1, 0.9}) v.lantern(v.w * x, eaves + v.h * 0.26, v.w * 0.022, Color::hex(0xF06A3A));
}

void vistas::court(Sheet& s, const Painting& p) {
    Vista v(s, p);
    v.sky(darker(p.ground, 0.35), lighter(p.ground, 0.45));
    v.light(v.w * 0.5, v.h * 0.36, v.w * 0.8, paleGold, 0.6);
    ridge(s, v.h * 0.46, v.h * 0.14, mixed(p.ground, p.ink, 0.4), v.random);
    v.mist(v.h * 0.36, v.h * 0.14, lighter(p.ground, 0.4), 0.6);
    const double horizon = v.h * 0.5;
    v.box(0, horizon - v.h * 0.06, v.w, v.h * 0.07, darker(Color::hex(0x8A8478), 0.35)); // the wall and its gate
    // Battlements 0.03 wide every 0.05 leave gaps of 0.02. They reach slightly below the top of
    // the wall, so no seam shows.
    for (double x = 0; x < v.w; x += v.w * 0.05)
        v.box(x, horizon - v.h * 0.075, v.w * 0.03, v.h * 0.016, darker(Color::hex(0x8A8478), 0.35));
    v.hall(v.w * 0.5, horizon, v.w * 0.24, 2, p.ink, sealRed, p.frame);
    // Comes after hall and wall, because the paving hides their feet below the horizon.
    v.flagstones(horizon, darker(mixed(p.ground, Color::hex(0x8A8478), 0.6), 0.3));
    const double ringY = v.h * 0.76;
    cairo_save(s.cr()); // where the two stand
    cairo_translate(s.cr(), v.w / 2, ringY);
    // Squeezes circles into the flat ring of a floor seen at a slant. The strokes are squeezed
    // with it, from 5 at the sides to about 1.7 at front and back.
    cairo_scale(s.cr(), 1, 0.34);
    s.circle(0, 0, v.w * 0.4);
    s.glow(0, 0, v.w * 0.4, faint(p.frame, 0.34), faint(p.frame, 0.08));
    for (const double r : {0.4, 0.36}) {
        s.circle(0, 0, v.w * r);
        s.stroke(faint(gold, 0.7), 5);
    }
    cairo_restore(s.cr());
    // The size also gives the place: 0.24 stands 0.036 of the height below the horizon and 0.36
    // stands 0.144 below. The small ones are listed first, so the near ones cover them.
    for (const auto& [x, size] : {std::pair{0.16, 0.24}, {0.78, 0.24}, {0.03, 0.36}, {0.86, 0.36}})
        v.banner(v.w * x, horizon + v.h * (size - 0.2) * 0.9, v.h * size, x < 0.5 ? sealRed : Color::hex(0x2F4A6D),
                 x < 0.5 ? "战" : "勇");
}

void vistas::treasury(Sheet& s, const Painting& p) {
    Vista v(s, p);
    v.sky(darker(p.ground, 0.7), darker(p.ground, 0.3));
    const double floor = v.h * 0.72;
    for (int i = -3; i <= 3; ++i) { // light falls in
        cairo_move_to(s.cr(), v.w * (0.5 + i * 0.03), -10);
        // The shafts start close together above the upper edge and fan out, 0.24 of the width
        // apart on the floor.
        cairo_line_to(s.cr(), v.w * (0.5 + i * 0.24 - 0.07), floor);
        cairo_line_to(s.cr(), v.w * (0.5 + i * 0.24 + 0.07), floor);
        cairo_close_path(s.cr());
        s.fill(faint(p.frame, 0.09));
    }
    v.light(v.w * 0.5, v.h * 0.4, v.w * 0.75, p.frame, 0.5);
    v.flagstones(floor, darker(p.ground, 0.5));
    cairo_move_to(s.cr(), v.w * 0.36, floor); // a carpet to the middle
    cairo_line_to(s.cr(), v.w * 0.64, floor);
    cairo_line_to(s.cr(), v.w * 0.92, v.h);
    cairo_line_to(s.cr(), v.w * 0.08, v.h);
    cairo_close_path(s.cr());
    s.fill(darker(sealRed, 0.25));
    for (const double x : {0.09, 0.91, 0.22, 0.78}) { // columns with a dragon's gold
        // The two outer columns count as nearer and are thicker. The base painted at the end of
        // each round is deeper than the `half` by which the shaft passes the floor line, so it
        // hides the shaft's end.
        const double half = v.w * (x < 0.15 || x > 0.85 ? 0.052 : 0.032);
        v.box(v.w * x - half, 0, half * 2, floor + half, darker(sealRed, 0.35));
        v.box(v.w * x - half * 0.6, 0, half * 0.5, floor + half, lighter(sealRed, 0.12));
        for (double y = v.h * 0.05; y < floor; y += v.h * 0.1) {
            cairo_move_to(s.cr(), v.w * x - half, y);
            cairo_curve_to(s.cr(), v.w * x, y + v.h * 0.03, v.w * x, y + v.h * 0.04, v.w * x + half, y + v.h * 0.05);
            s.stroke(faint(gold, 0.85), half * 0.2);
        }
        v.box(v.w * x - half * 1.3, floor, half * 2.6, half * 1.1, darkGold);
    }
    for (const double side : {0.0, 1.0}) { // curtains
        cairo_save(s.cr());
        cairo_translate(s.cr(), side * v.w, 0);
        // The right curtain is the left one mirrored: the origin moves to the right edge first and
        // x then counts inwards from there.
        cairo_scale(s.cr(), side == 0 ? 1 : -1, 1);
        // Folds are 0.075 wide and 0.068 apart, so they overlap. The seventh ends at 0.483 of the
        // width, and the two curtains nearly meet at the top before they gather towards the sides.
        for (int fold = 0; fold < 7; ++fold) {
            const double x = fold * v.w * 0.068;
            cairo_move_to(s.cr(), x, 0);
            cairo_line_to(s.cr(), x + v.w * 0.075, 0);
            cairo_curve_to(s.cr(), x + v.w * 0.05, v.h * 0.12, x * 0.5, v.h * 0.2, x * 0.22, v.h * 0.3);
            cairo_line_to(s.cr(), x * 0.18, v.h * 0.3);
            cairo_curve_to(s.cr(), x * 0.4, v.h * 0.2, x * 0.9, v.h * 0.12, x, 0);
            s.fill(mixed(sealRed, p.ground, fold % 2 ? 0.25 : 0.0));
        }
        cairo_restore(s.cr());
    }
    for (const double x : {0.34, 0.66}) v.lantern(v.w * x, v.h * 0.14, v.w * 0.04, Color::hex(0xF07A3A));
}

void vistas::lair(Sheet& s, const Painting& p) {
    Vista v(s, p);
    v.sky(darker(p.ground, 0.8), darker(p.ground, 0.45));
    v.light(v.w * 0.5, v.h * 0.45, v.w * 0.85, p.frame, 0.85);
    v.light(v.w * 0.5, v.h * 0.45, v.w * 0.32, lighter(p.frame, 0.6), 0.8);
    const auto teeth = [&](double depth, Color rock) { // from above and below
        // `side` turns the direction round: -1 hangs the teeth from the upper edge, 1 raises them
        // from the lower.
        for (const double side : {-1.0, 1.0}) {
            const double edge = side < 0 ? 0 : v.h;
            cairo_move_to(s.cr(), 0, edge);
            for (double x = 0; x <= 1.001; x += 0.08) {
                // The rock reaches furthest at the sides and leaves an opening in the middle: at
                // depth 0 it is 0.11 of the height there and 0.51 at the sides. Nearer layers
                // reach less far, so the ones behind remain visible.
                const double reach = v.h * (0.1 + 0.36 * std::pow(std::abs(x - 0.5) * 2, 1.6)) * (1.1 - depth * 0.45);
                cairo_line_to(s.cr(), v.w * x, edge - side * reach * v.between(0.62, 0.8));
                cairo_line_to(s.cr(), v.w * (x + 0.04), edge - side * reach * v.between(0.95, 1.3));
            }
            cairo_line_to(s.cr(), v.w, edge);
            cairo_close_path(s.cr());
            s.fill(rock);
        }
    };
    // Has to go from 0 to 1, as the layers get darker towards the viewer and cover each other in
    // that order.
    for (const double depth : {0.0, 0.5, 1.0})
        teeth(depth, mixed(mixed(p.ground, p.frame, 0.22 - depth * 0.2), p.ink, 0.3 + depth * 0.5));
    for (int i = 0; i < 70; ++i)
        v.light(v.between(0, v.w), v.between(0.15, 0.95) * v.h, v.between(2, 7), lighter(p.frame, 0.4), 0.9);
}

namespace {

// A campaign's map in the old manner: mountains of malachite and azurite with gold along their ridges.
class Chart : public Vista {
public:
    using Vista::Vista;

    // Draws once more above and below, so that one map goes on where the next one ends.
    template <class Draw> void endless(Draw draw) {
        // Every pass starts from this copy of the generator, so all three paint the same things.
        // Without it a peak cut by the upper edge would not find its top again at the lower one.
        // `draw` must therefore keep no state of its own between passes.
        const auto chance = random;
        for (const double shift : {-h, 0.0, h}) {
            random = chance;
            cairo_save(c);
            cairo_translate(c, 0, shift);
            draw();
            cairo_restore(c);
        }
    }
    void parchment() {
        box(0, 0, w, h, lighter(p.ground, 0.05));
        endless([this] {
            for (int i = 0; i < 70; ++i)
                light(between(0, w), between(0, h), between(40, 150),
                      i % 2 ? darker(p.ground, 0.45) : lighter(p.ground, 0.6), 0.12);
            for (int i = 0; i < 44; ++i) // meadows and fields
                light(between(0, w), between(0, h), between(70, 170), Color::hex(i % 3 ? 0x8AAE62 : 0xC89A4A), 0.3);
        });
    }
    // `from` is the share of the height where the river enters. Both ends lie 20 outside the
    // sheet, which hides the ends of the strokes.
    void river(double from) {
        const auto bed = [&](double width, Color colour, double shift) {
            cairo_move_to(c, -20, h * from + shift);
            cairo_curve_to(c, w * 0.35, h * (from - 0.08) + shift, w * 0.3, h * (from + 0.1) + shift, w * 0.58,
                           h * (from + 0.05) + shift);
            cairo_curve_to(c, w * 0.8, h * (from + 0.01) + shift, w * 0.8, h * (from - 0.07) + shift, w + 20,
                           h * (from - 0.04) + shift);
            s.stroke(colour, width);
        };
        // From wide to narrow, as each stroke must leave the edge of the last one showing: a
        // shaded bank, the water, a lighter middle and then thin waves.
        bed(34, faint(p.ink, 0.22), 3);
        bed(30, mixed(Color::hex(0x3F8A94), p.ground, 0.12), 0);
        bed(20, mixed(Color::hex(0x62AEB4), p.ground, 0.1), -2);
        for (const double wave : {-8.0, -1.0, 7.0}) bed(1.2, faint(colors::white, 0.5), wave);
    }
    void peak(double x, double y, double size) {
        const double lean = between(-0.16, 0.16) * size, high = size * between(1.3, 1.7);
        const auto outline = [&] {
            cairo_move_to(c, x - size, y);
            cairo_curve_to(c, x - size * 0.62, y - high * 0.2, x - size * 0.42 + lean, y - high * 0.86, x + lean,
                           y - high);
            cairo_curve_to(c, x + size * 0.3 + lean, y - high * 0.9, x + size * 0.5, y - high * 0.3, x + size, y);
        };
        const Color azurite = Color::hex(0x2F6F8E), malachite = Color::hex(0x5E9C72);
        outline();
        // The foot fades away completely, so a mountain has no hard base and sinks into whatever
        // was painted before it.
        s.fillAlong(
            {x, y - high}, {x, y},
            {{0, azurite}, {0.42, malachite}, {0.8, mixed(malachite, p.ground, 0.55)}, {1, faint(p.ground, 0)}});
        cairo_move_to(c, x + lean, y - high); // the side in the shade
        cairo_curve_to(c, x + size * 0.3 + lean, y - high * 0.9, x + size * 0.5, y - high * 0.3, x + size * 0.94,
                       y - size * 0.05);
        cairo_curve_to(c, x + size * 0.4, y - high * 0.16, x + size * 0.26 + lean, y - high * 0.5, x + lean, y - high);
        s.fill(faint(Color::hex(0x1E4A5E), 0.4));
        outline();
        s.stroke(faint(p.ink, 0.55), 1.6);
        cairo_move_to(c, x - size * 0.55, y - high * 0.34);
        cairo_curve_to(c, x - size * 0.4, y - high * 0.6, x - size * 0.26 + lean, y - high * 0.9, x + lean,
                       y - high * 0.985);
        s.stroke(faint(paleGold, 0.9), 2);
        for (const double at : {0.3, 0.55}) { // folds
            cairo_move_to(c, x + lean * (1 - at) - size * 0.1 * at, y - high * (0.9 - at * 0.5));
            cairo_rel_curve_to(c, -size * 0.06, size * 0.14, size * 0.02, size * 0.3, -size * 0.1, size * 0.46);
            s.stroke(faint(Color::hex(0x1E4A5E), 0.5), 1.4);
        }
    }
    void pine(double x, double y, double size) {
        box(x - size * 0.05, y - size * 0.4, size * 0.1, size * 0.4, Color::hex(0x5A3A24));
        for (const auto& [dx, dy, r] : {std::tuple{-0.24, -0.42, 0.24}, {0.24, -0.5, 0.24}, {0.0, -0.76, 0.27}}) {
            cairo_save(c);
            cairo_translate(c, x + dx * size, y + dy * size);
            cairo_scale(c, 1, 0.62);
            s.circle(0, 0, r * size);
            // cairo keeps the path when the state is restored, so the flattened crown is still
            // there to be filled.
            cairo_restore(c);
            s.fill(mixed(Color::hex(0x3E7048), p.ground, dy < -0.7 ? 0.22 : 0.06));
        }
    }
    void town(double x, double y, double size) { // a hall behind its wall and gate
        // The hall stands on the height of the wall's top and comes first, so that wall and gate
        // hide its terrace.
        hall(x, y - size * 0.42, size * 0.62, 2, Color::hex(0x2F5A66), Color::hex(0xA8402E), Color::hex(0xFFD890));
        const Color stone = Color::hex(0x9A8A70);
        box(x - size, y - size * 0.42, size * 2, size * 0.42, stone);
        box(x - size, y - size * 0.06, size * 2, size * 0.06, darker(stone, 0.4));
        // Nine battlements: the outermost lies 0.944 of the size from the middle and ends at
        // 1.004, level with the end of the wall.
        for (int i = -4; i <= 4; ++i)
            box(x + i * size * 0.236 - size * 0.06, y - size * 0.52, size * 0.12, size * 0.12, stone);
        box(x - size * 0.16, y - size * 0.3, size * 0.32, size * 0.3, darker(p.ink, 0.2));
        cairo_move_to(c, x + size * 0.82, y - size * 0.5);
        cairo_rel_line_to(c, 0, -size * 0.62);
        s.stroke(p.ink, 1.6);
        cairo_move_to(c, x + size * 0.82, y - size * 1.12);
        cairo_rel_line_to(c, size * 0.34, size * 0.12);
        cairo_rel_line_to(c, -size * 0.34, size * 0.14);
        s.fill(sealRed);
    }
    void boat(double x, double y, double size) {
        cairo_move_to(c, x - size, y - size * 0.1);
        cairo_curve_to(c, x - size * 0.5, y + size * 0.3, x + size * 0.5, y + size * 0.3, x + size, y - size * 0.16);
        s.fill(Color::hex(0x5A3320));
        cairo_move_to(c, x - size * 0.1, y - size * 0.05);
        cairo_rel_curve_to(c, -size * 0.1, -size * 0.6, size * 0.2, -size * 1.1, size * 0.4, -size * 1.2);
        cairo_rel_curve_to(c, size * 0.2, size * 0.4, size * 0.2, size * 0.9, size * 0.1, size * 1.16);
        s.fill(Color::hex(0xF0E0C0));
    }
};

} // namespace

void vistas::chart(Sheet& s, const Painting& p) {
    Chart v(s, p);
    v.parchment();
    for (const double at : {0.21, 0.55, 0.87}) v.river(at);
    // 0.58 across and 0.05 down is the point where the two curves of river join, so each boat
    // floats on the water. Both must follow any change there.
    for (const double at : {0.21, 0.55, 0.87}) v.boat(v.w * 0.58, v.h * (at + 0.05), 13);
    // Sizes in the land below are written for a width of 640 and scaled with the sheet.
    const double unit = v.w / 640;
    v.endless([&] {
        for (double y = 0; y < 0.99; y += 0.021) { // what lies further down stands in front
            for (const double side : {-1.0, 1.0}) {
                // Keeps the high mountains in the outer 0.16 of the width on each side and the
                // middle open. Both numbers are drawn before the test, so a skipped peak still
                // uses them up.
                const double x = 0.5 + side * v.between(0.34, 0.5), size = v.between(30, 66) * unit;
                if (v.random() % 3) v.peak(v.w * x, v.h * y, size);
            }
            if (v.random() % 4 == 0) v.peak(v.w * v.between(0.24, 0.76), v.h * y, v.between(16, 26) * unit);
            for (int i = 0; i < 3; ++i)
                v.pine(v.w * v.between(0.1, 0.9), v.h * (y + 0.004 * i), v.between(17, 28) * unit);
            // 21 is the row height 0.021 in thousandths, so the quotient counts rows and about one
            // in seven gets a town. The step of the loop and this 21 must change together.
            if (int(y * 1000) / 21 % 7 == 3) v.town(v.w * v.between(0.3, 0.7), v.h * y, 25 * unit);
        }
    });
    for (double y = 0.08; y < 1; y += 0.16) // mist in the valleys
        for (int i = 0; i < 5; ++i)
            v.light(v.w * v.between(-0.05, 1.05), v.h * (y + v.between(-0.02, 0.02)), v.between(50, 120) * unit,
                    lighter(p.ground, 0.75), 0.4);
    for (const double side : {0.0, v.w}) { // darker towards both edges
        const Color dark = darker(p.ground, 0.75);
        // The shade is gone at 0.22 of the way to the middle, 0.11 of the width. It doesn't vary
        // with height, so maps placed one above the other still match.
        s.washAlong({side, 0}, {v.w / 2, 0}, {{0, faint(dark, 0.5)}, {0.22, faint(dark, 0)}});
    }
}

// Paints no sky. Both ridges have their ends at equal heights, so the strip can be repeated
// sideways.
void vistas::range(Sheet& s, const Painting& p) {
    Vista v(s, p);
    ridge(s, v.h * 0.72, v.h * 0.5, p.ground, v.random, true);
    ridge(s, v.h * 0.9, v.h * 0.34, darker(p.ground, 0.22), v.random, true);
    for (int i = 0; i < 26; ++i) { // pines
        const double x = v.w * (0.03 + 0.94 * i / 26), base = v.h * v.between(0.84, 0.98),
                     size = v.h * v.between(0.1, 0.2);
        // Three triangles from the top down, each wider, darker and overlapping the one above: for
        // a size of 100 they span heights 100 to 55, 78 to 33 and 56 to 11.
        for (int layer = 0; layer < 3; ++layer) {
            cairo_move_to(s.cr(), x, base - size * (1 - layer * 0.22));
            cairo_line_to(s.cr(), x + size * (0.16 + layer * 0.07), base - size * (0.55 - layer * 0.22));
            cairo_line_to(s.cr(), x - size * (0.16 + layer * 0.07), base - size * (0.55 - layer * 0.22));
            cairo_close_path(s.cr());
            s.fill(darker(p.ink, 0.1 * layer));
        }
    }
}

void vistas::clouds(Sheet& s, const Painting& p) {
    Vista v(s, p);
    for (int i = 0; i < 40; ++i) {
        const double x = v.between(0.12, 0.88);
        // Clouds shrink from 1.2 in the middle to 0.82 at the sides, so the bank thins out.
        // Nothing is painted behind them.
        v.cloud(v.w * x, v.h * v.between(0.45, 0.75), std::min(v.w, v.h) * 0.26 * (1.2 - std::abs(x - 0.5)),
                i % 4 ? p.ground : darker(p.ground, 0.12), 0.4);
    }
}

void vistas::feast(Sheet& s, const Painting& p) {
    Vista v(s, p);
    // A wide sheet has its shore at 0.82 of the height, a tall one at 0.47 of the width: 1000 by
    // 1600 gives 470, and the river takes the rest.
    const double shore = std::min(v.h * 0.82, v.w * 0.47); // all that matters stands above it
    const Color dusk = p.ground, tiles = mixed(p.ink, dusk, 0.25), warm = mixed(dusk, p.frame, 0.45);
    cairo_rectangle(s.cr(), 0, 0, v.w, shore);
    s.fill(darker(dusk, 0.45));
    v.light(v.w * 0.5, shore, v.w * 0.75, warm, 0.95);
    for (int i = 0; i < 60; ++i)
        v.light(v.between(0, v.w), v.between(0, shore * 0.7), v.between(1, 2.6), colors::white, 0.9);

    // `figure` picks what fills the sky. Any value but "firework" and "lantern" gets a full moon,
    // and only "moon" moves it aside and adds the rabbit.
    if (p.figure == "firework") {
        for (const auto& [x, y, size, colour] :
             {std::tuple{0.2, 0.44, 0.12, 0xFFC23Cu}, {0.5, 0.36, 0.1, 0xFF6A4Au}, {0.79, 0.46, 0.135, 0xFFD86Au}})
            v.firework(v.w * x, shore * y, v.w * size, Color::hex(colour));
    } else if (p.figure == "lantern") {
        for (int i = 0; i < 34; ++i) {
            const double near = i / 34.0; // the far ones first
            v.skyLantern(v.between(0.02, 0.98) * v.w, v.between(0.28, 0.8) * shore, v.w * (0.008 + 0.02 * near));
        }
    } else {
        const double x = v.w * (p.figure == "moon" ? 0.7 : 0.5), y = shore * 0.5, r = v.w * 0.105;
        v.light(x, y, r * 3, paleGold, 0.5);
        s.circle(x, y, r);
        s.fill(Color::hex(0xFFF4D6));
        // Things are some 100 wide, so dividing by 90 makes the rabbit about 1.1 times the moon's
        // radius and keeps it well inside the disc.
        if (p.figure == "moon") things::draw("rabbit", s, Color::hex(0xE8D2A0), {x, y + r * 0.1}, r / 90);
    }
    v.hall(v.w * 0.13, shore, v.w * 0.13, 1, darker(tiles, 0.1), sealRed, p.frame);
    v.hall(v.w * 0.87, shore, v.w * 0.13, 1, darker(tiles, 0.1), sealRed, p.frame);
    v.hall(v.w * 0.5, shore, v.w * 0.19, 2, tiles, sealRed, p.frame);

    cairo_rectangle(s.cr(), 0, shore, v.w, v.h - shore);
    s.fillDown(mixed(dusk, p.frame, 0.25), darker(dusk, 0.6)); // the river
    for (int i = 0; i < 110; ++i) {
        const double y = v.between(shore + 4, v.h), near = (y - shore) / (v.h - shore);
        cairo_move_to(s.cr(), v.between(0, v.w), y);
        cairo_rel_line_to(s.cr(), v.w * v.between(0.03, 0.12) * (0.5 + near), 0);
        s.stroke(faint(i % 3 ? lighter(dusk, 0.3) : p.frame, 0.35), 1 + 1.6 * near);
    }

    if (p.figure == "firework" || p.figure == "lantern") {
        const Color petals = Color::hex(p.figure == "lantern" ? 0xF6A8C0 : 0xF0603A);
        // Goes down the river row by row, so the lights grow and the near ones come last. On a
        // sheet with too little river below the shore none are painted.
        for (double y = shore + v.w * 0.08; y < v.h; y += v.w * 0.07)
            v.riverLight(v.between(0.03, 0.97) * v.w, y, v.w * (0.006 + 0.012 * (y - shore) / (v.h - shore)), petals);
    }
    if (p.figure == "firework") {
        v.lanternString(shore * 0.24, shore * 0.1, 7, v.w * 0.022);
    } else if (p.figure == "flower") { // the lovers' bridge of magpies
        constexpr int birds = 9;
        for (int i = 0; i < birds; ++i) {
            // The birds follow an arch: the middle one, with share 0.5, flies at 0.5 of the
            // shore's height and the outermost at about 0.69.
            const double share = (i + 0.5) / birds, arch = 1 - (2 * share - 1) * (2 * share - 1);
            things::draw("magpie", s, Color::hex(0x4A6AA8), {v.w * share, shore * (0.74 - 0.24 * arch)}, v.w / 1500);
        }
        for (int i = 0; i < 40; ++i) v.blossom(v.between(0, v.w), v.between(0.2, 1) * v.h, v.between(3, 7), p.frame);
    }
    if (p.figure == "flower" || p.figure == "moon") v.branch(-10, shore * 0.3, 0.2, v.w * 0.11, 12, p.frame);
}

void vistas::inkLand(Sheet& s, Color paper, std::uint32_t seed) {
    // Named before the Vista because that keeps a reference to it for as long as it lives.
    const Painting plain{.kind = "", .ground = paper, .seed = seed};
    Vista v(s, plain);
    const auto ink = [&](double strength) { return mixed(paper, Color::hex(0x6A4A2E), strength); };
    s.circle(v.w * 0.74, v.h * 0.34, v.w * 0.085);
    s.fill(mixed(paper, sealRed, 0.16));
    // The strength of the ink rises from 0.07 to 0.205 towards the viewer. Mist in the paper's own
    // colour fades the foot of each hill before the next covers it.
    for (int layer = 0; layer < 4; ++layer) {
        const double base = v.h * (0.62 + 0.12 * layer);
        ridge(s, base, v.h * (0.42 - 0.06 * layer), ink(0.07 + 0.045 * layer), v.random);
        for (int i = 0; i < 9; ++i) // mist between the hills
            v.light(v.w * (i + 0.5) / 9, base + v.h * 0.07, v.h * 0.17, paper, 0.62);
    }
    const double x = v.w * 0.2, low = v.h * 0.66;
    // Goes from the ground up: each storey is smaller, and its wall starts within the roof below,
    // so the tower has no gaps.
    for (int storey = 0; storey < 5; ++storey) {
        const double half = v.w * (0.036 - 0.004 * storey), y = low - storey * v.h * 0.045;
        v.box(x - half * 0.6, y - v.h * 0.035, half * 1.2, v.h * 0.04, ink(0.2));
        cairo_move_to(s.cr(), x - half * 1.5, y - v.h * 0.026);
        cairo_curve_to(s.cr(), x - half, y - v.h * 0.034, x - half * 0.6, y - v.h * 0.044, x, y - v.h * 0.054);
        cairo_curve_to(s.cr(), x + half * 0.6, y - v.h * 0.044, x + half, y - v.h * 0.034, x + half * 1.5,
                       y - v.h * 0.026);
        cairo_close_path(s.cr());
        s.fill(ink(0.26));
    }
    for (const auto& [at, size] : {std::pair{0.5, 9.0}, {0.55, 7.0}, {0.58, 10.0}, {0.63, 6.0}}) // birds
        for (const double side : {-1.0, 1.0}) {
            cairo_move_to(s.cr(), v.w * at, v.h * (0.2 + at * 0.1));
            cairo_rel_curve_to(s.cr(), side * size * 0.3, -size * 0.5, side * size * 0.8, -size * 0.6, side * size,
                               -size * 0.3);
            s.stroke(ink(0.3), 1.6);
        }
}

void vistas::ripples(Sheet& s, const Painting& p) { // a river between green hills, its waves as on old prints
    std::mt19937 random(p.seed);
    cairo_t* const c = s.cr();
    const double shore = s.h * 0.2, r = s.h * 0.075;
    cairo_rectangle(c, 0, 0, s.w, s.h);
    s.fillDown(Color::hex(0xF4E6C0), lighter(p.ground, 0.3));
    for (int i = 0; i < 3; ++i)
        ridge(s, shore * (0.8 + 0.14 * i), shore * 0.7,
              mixed(Color::hex(0x9CC0A0), Color::hex(0x2F6A4E), 0.15 + 0.35 * i), random);
    // Rows lie half a radius apart, so each covers most of the one before and leaves only its
    // upper arcs, like scales. The loop runs past the lower edge so that no strip stays bare.
    for (int row = 0; shore + row * r * 0.5 < s.h + r; ++row)
        for (double x = row % 2 * r - r; x < s.w + r; x += 2 * r)
            for (const double part : {1.0, 0.9, 0.62, 0.52, 0.26}) {
                const bool isFoam = part == 1.0 || part == 0.62;
                s.circle(x, shore + r + row * r * 0.5, r * part);
                const Color deep = mixed(lighter(p.ground, 0.12), darker(p.ground, 0.5), row * r * 0.5 / s.h);
                s.fill(isFoam ? mixed(deep, colors::white, 0.4) : deep);
            }
}
