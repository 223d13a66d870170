/*
 * Paints grounds with cairo in layers, each call lying over the ones before it. All pictures but
 * the shade of a card build one short-lived Ground on the sheet and use its brushes and its
 * generator, which starts from the painting's seed. The same painting on a sheet of the same size
 * therefore gives the same picture, while one more random number drawn early changes whatever is
 * strewn later. Things that may cross an edge go through strew, which repeats them at the opposite
 * edge; slabs, fences and posts are spaced in equal shares of the height instead. Where the sides
 * are darkened, that comes before fences, rails and lamps, so these keep their full brightness.
 */
#include "art/grounds.h"

#include "art/Sheet.h"
#include "art/paint.h"

#include <cmath>
#include <functional>
#include <random>
#include <tuple>

namespace {

// Keeps references to the sheet and the painting, so both must outlive it. The brushes draw around
// the current origin or over the whole sheet; callers move, turn or scale the context for the
// former.
class Ground {
public:
    Ground(Sheet& sheet, const Painting& painting)
        : s(sheet), p(painting), c(sheet.cr()), random_(painting.seed), w(sheet.w), h(sheet.h) {}

    // Works in steps of a ten-thousandth of the range: low can come up, high itself cannot. Each
    // call takes one number from the generator, so adding or dropping a call changes what follows.
    double between(double low, double high) { return low + (high - low) * double(random_() % 10000) / 10000; }

    // Draws a thing of that size wherever it may stand; what crosses an edge comes in again at the opposite one.
    void strew(int count, double left, double right, double size, const std::function<void()>& thing) {
        // left and right are shares of the width, while size is in the sheet's units and must
        // cover the farthest reach of the thing from its origin, or its copy at the other edge is
        // left out.
        for (int i = 0; i < count; ++i) {
            const double x = between(left, right) * w, y = between(0, h);
            // All copies of one thing must look alike, or the halves at opposite edges would not
            // fit. The state is kept here and put back before each copy, so the thing draws the
            // same random numbers every time.
            const std::mt19937 same = random_;
            for (const double atX : {x, x - w, x + w})
                for (const double atY : {y, y - h, y + h}) {
                    // With size 30, a thing at y = 10 is drawn there and again at h + 10, where
                    // its upper part enters from below; at 10 - h it would be out of sight and is
                    // skipped.
                    if (atX < -size || atX > w + size || atY < -size || atY > h + size) continue;
                    random_ = same;
                    // Saved for each copy, so a thing may turn or scale the context without
                    // putting it back.
                    cairo_save(c);
                    cairo_translate(c, atX, atY);
                    thing();
                    cairo_restore(c);
                }
        }
    }

    void base(double patches = 1) { // soft patches of light and shade
        cairo_rectangle(c, 0, 0, w, h);
        s.fill(p.ground);
        // The factor scales the number of patches, not their size: 1.4 gives 154. The size of 110
        // equals the largest radius, so no patch is cut at the seam.
        strew(int(110 * patches), 0, 1, 110, [this] {
            const double r = between(30, 110);
            const Color shade = random_() % 2 ? lighter(p.ground, 0.22) : darker(p.ground, 0.5);
            s.circle(0, 0, r);
            s.glow(0, 0, r, faint(shade, 0.3), faint(shade, 0));
        });
    }

    void grain(int count, double strength) {
        strew(count, 0, 1, 3, [this, strength] {
            s.circle(0, 0, between(0.5, 1.8));
            // Two specks in three are black, the third is light.
            s.fill(faint(random_() % 3 ? colors::black : lighter(p.ground, 0.6), strength));
        });
    }

    // The blades stand 2 apart, from -7 to 5, and lean up to 10 aside, so a tuft stays within 17
    // of its root sideways and 20 upwards.
    void tuft() {
        for (int blade = 0; blade < 7; ++blade) {
            const double lean = between(-10, 10), length = between(9, 20);
            cairo_move_to(c, blade * 2 - 7, 0);
            cairo_curve_to(c, blade * 2 - 7, -length * 0.5, blade * 2 - 7 + lean * 0.4, -length * 0.9,
                           blade * 2 - 7 + lean, -length);
            s.stroke(faint(mixed(p.ink, p.ground, between(0, 0.6)), 0.8), 1.7);
        }
    }

    void stone(double r) {
        // The flattening must not outlast the stone when it is drawn outside strew. The shadow
        // comes first, moved by 2 and 4, so that only its lower right rim shows.
        cairo_save(c);
        cairo_scale(c, 1, between(0.6, 0.9));
        s.circle(2, 4, r);
        s.fill(faint(colors::black, 0.4));
        s.circle(0, 0, r);
        s.fill(lighter(p.ground, between(0.08, 0.2)));
        s.circle(-r * 0.25, -r * 0.3, r * 0.5);
        s.fill(faint(colors::white, 0.08));
        cairo_restore(c);
    }

    // Slabs in rows, each row shifted against the last; rows and slabs divide the sheet evenly.
    void slabs(int rows, int columns, double shift, double uneven,
               const std::function<void(double, double)>& decor = {}) {
        // Columns start at -1 because a shifted row begins inside the sheet: with a shift of 0.5,
        // slab -1 runs from minus half a width to half a width and fills the gap at the left.
        const double width = w / columns, height = h / rows;
        for (int row = 0; row < rows; ++row)
            for (int column = -1; column <= columns; ++column) {
                const double x = (column + (row % 2) * shift) * width, y = row * height;
                // One number decides both direction and strength: 0.1 lightens by 0.1, -0.1
                // darkens by 0.1. The fill is not quite opaque, so the patches of the base shimmer
                // through.
                const double tone = between(-uneven, uneven);
                const Color colour = tone > 0 ? lighter(p.ground, tone) : darker(p.ground, -tone);
                // An inset of 1.5 on every side leaves a joint 3 wide between neighbours.
                s.box(x + 1.5, y + 1.5, width - 3, height - 3, 3);
                s.fill(faint(colour, 0.85));
                // A light line at the left and top and a dark one at the right and bottom make the
                // slab look raised, lit from the upper left.
                cairo_move_to(c, x + 3, y + height - 3);
                cairo_line_to(c, x + 3, y + 3);
                cairo_line_to(c, x + width - 3, y + 3);
                s.stroke(faint(lighter(p.ground, 0.5), 0.22), 1.4);
                cairo_move_to(c, x + width - 2, y + 3);
                cairo_line_to(c, x + width - 2, y + height - 2);
                cairo_line_to(c, x + 3, y + height - 2);
                s.stroke(faint(colors::black, 0.5), 2);
                // An empty std::function throws when called, so slabs without decor stop here.
                // Otherwise decor draws with the slab's upper left corner as its origin.
                if (!decor) continue;
                cairo_save(c);
                cairo_translate(c, x, y);
                decor(width, height);
                cairo_restore(c);
            }
    }

    void crack() {
        cairo_move_to(c, 0, 0);
        double x = 0, y = 0;
        // Each point is added to the last. A step averages 5 to the right and 5 down, so the crack
        // wanders but mostly runs that way.
        for (int i = 0; i < 5; ++i) cairo_line_to(c, x += between(-6, 16), y += between(-4, 14));
        s.stroke(faint(colors::black, 0.4), 1.3);
    }

    // Draws a thing in the middle between two pieces: half of it at each edge.
    void across(const std::function<void()>& thing) {
        // The generator is not put back between the two halves as it is in strew, so the thing
        // must draw no random numbers, or the halves would differ at the seam.
        for (const double y : {0.0, h}) {
            cairo_save(c);
            cairo_translate(c, w / 2, y);
            thing();
            cairo_restore(c);
        }
    }

    // Where carts and armies pass: bare, full of prints, with two winding ruts.
    void road(double width, Color soil) {
        // The largest stretch makes the radius 90 * 1.6 = 144, which the size of 150 still covers.
        strew(80, 0.5 - width / 3, 0.5 + width / 3, 150, [&] {
            cairo_scale(c, between(0.6, 1.2), between(0.8, 1.6));
            s.circle(0, 0, 90);
            s.glow(0, 0, 90, faint(random_() % 4 ? soil : darker(p.ground, 0.5), 0.13), faint(soil, 0));
        });
        for (const double side : {-1.0, 1.0})
            for (double y = 0; y < h; y += 5) {
                // The sines make one and three whole waves over the height, so a rut leaves at the
                // bottom where it enters at the top, but for a jitter of 2. Adding side shifts the
                // smaller wave, so the two ruts are not parallel.
                const double x = w * (0.5 + side * width * 0.25) + 16 * std::sin(2 * pi * y / h) +
                                 5 * std::sin(6 * pi * y / h + side) + between(-2, 2);
                // Stays between 0.02 and 0.18, so the strength never drops below zero. Its four
                // whole waves also close at the seam.
                const double deep = 0.1 + 0.08 * std::sin(8 * pi * y / h + 2 * side);
                // Boxes 7 high at steps of 5 overlap by 2, which leaves no gaps in the rut.
                s.box(x - 7, y, 14, 7, 3);
                s.fill(faint(colors::black, deep));
                s.box(x + 7, y, 3, 6, 1);
                s.fill(faint(lighter(soil, 0.4), deep * 0.7));
            }
        strew(150, 0.5 - width / 2.4, 0.5 + width / 2.4, 12, [&] { // hooves
            cairo_rotate(c, between(-0.5, 0.5));
            // Three quarters of a circle, open towards the bottom of the sheet before it is
            // turned.
            cairo_arc(c, 0, 0, 4.5, 0.75 * pi, 2.25 * pi);
            s.stroke(faint(colors::black, between(0.12, 0.34)), 2.4);
        });
    }

    // Sharpened logs on both sides, tied to each other.
    void palisade(double inset) {
        constexpr int logs = 30;
        const double apart = h / logs;
        for (const double side : {0.0, 1.0}) {
            const double x = side ? w - inset : inset, inwards = side ? -1 : 1;
            // The shadow falls towards the middle on both sides. A rectangle starts at its left
            // edge, hence the minimum: with an inset of 96 it covers 96 to 126 on the left and w -
            // 126 to w - 96 on the right.
            cairo_rectangle(c, std::min(x, x + inwards * 30), 0, 30, h);
            s.fill(faint(colors::black, 0.3));
            for (int i = 0; i < logs; ++i) {
                // Half a step from the edge at both ends, so the last log and the first of the
                // next piece are one full step apart.
                const double y = (i + 0.5) * apart, lean = between(-2, 2);
                s.circle(x + inwards * 5 + lean, y + 4, 12.5);
                s.fill(faint(colors::black, 0.6));
                s.circle(x + lean, y, 12);
                s.fill(mixed(Color::hex(0x6E4A2A), p.ground, between(0.1, 0.45)));
                s.circle(x + lean - 2, y - 2, 7);
                s.fill(faint(Color::hex(0xC09A68), 0.5));
                s.circle(x + lean - 2, y - 2, 2.4);
                s.fill(faint(colors::black, 0.35));
            }
            // The rope comes after all logs of its side, so it lies across them.
            cairo_move_to(c, x + inwards * 8, 0);
            cairo_line_to(c, x + inwards * 8, h);
            s.stroke(faint(Color::hex(0xB89868), 0.5), 3);
        }
    }

    // A low wall on both sides, with a coping of long stones.
    void wall(double inset) {
        constexpr int stones = 10;
        const double length = h / stones;
        for (const double side : {0.0, 1.0}) {
            const double x = side ? w - inset : inset;
            cairo_rectangle(c, side ? x - 34 : x, 0, 34, h);
            s.fill(faint(colors::black, 0.34));
            for (int i = 0; i < stones; ++i) {
                // Shortened by 1.5 at both ends, so the joint at the seam is as wide as the
                // others.
                s.box(x - 15, i * length + 1.5, 30, length - 3, 4);
                s.fill(lighter(p.ground, between(0.12, 0.24)));
                s.box(x - 15, i * length + 1.5, 30, length - 3, 4);
                s.stroke(faint(colors::black, 0.5), 2);
                s.box(x - 8, i * length + 10, 16, length - 20, 3);
                s.stroke(faint(colors::white, 0.12), 1.5);
            }
        }
    }

    void night() { // the light fades towards both sides
        // The dark ends at 34% of the width from each side and leaves the middle 32% as it was.
        // The halfway tone sits at 0.35 of that stretch, some 12% in from the edge.
        for (const double side : {0.0, 1.0})
            s.washAlong({side * w, 0}, {w * (side ? 0.66 : 0.34), 0},
                        {{0, faint(colors::black, 0.72)}, {0.35, faint(colors::black, 0.34)}, {1, colors::clear}});
    }

    void lamps(double inset = 86) {
        for (const double side : {0.0, 1.0})
            for (const double share : {0.25, 0.75}) {
                // The lamps on the right hang 90 lower than those on the left. Their glow is not
                // repeated over the seam: the lowest reaches 0.75 * h + 200, so a sheet must be at
                // least 800 high to hold it.
                const double x = side ? w - inset : inset, y = h * share + (side ? 90 : 0) - 40;
                s.circle(x, y, 150);
                s.glow(x, y, 150, faint(p.frame, 0.34), faint(p.frame, 0));
                s.circle(x + 3, y + 6, 13);
                s.fill(faint(colors::black, 0.5));
                s.circle(x, y, 12);
                s.fill(lacquer);
                s.circle(x, y, 11);
                s.stroke(darkGold, 2.5);
                s.circle(x, y, 9);
                s.glow(x, y, 9, lighter(p.frame, 0.8), p.frame);
            }
    }

    Sheet& s;
    const Painting& p;
    cairo_t* const c;

private:
    // Private, so the pictures reach it only through between and the brushes; strew copies it and
    // sets it back.
    std::mt19937 random_;

public:
    const double w, h;
};

} // namespace

void grounds::wasteland(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base(1.4);
    g.grain(2600, 0.16);
    g.strew(40, 0.05, 0.95, 20, [&] { g.stone(g.between(3, 12)); });
    g.strew(60, 0.05, 0.95, 60, [&] { g.crack(); });
}

void grounds::earth(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base(1.4);
    g.road(0.5, lighter(p.ground, 0.16));
    g.grain(2600, 0.16);
    g.strew(26, 0.05, 0.95, 20, [&] { g.stone(g.between(3, 9)); });
    g.strew(16, 0.2, 0.8, 60, [&] { g.crack(); });
    g.strew(60, 0.04, 0.24, 30, [&] { g.tuft(); });
    g.strew(60, 0.76, 0.96, 30, [&] { g.tuft(); });
    g.strew(10, 0.25, 0.75, 30, [&] { g.tuft(); });
    // Comes before the fence and the lamps, which would otherwise be darkened too. Both get the
    // same inset, so the lamps hang on the fence.
    g.night();
    g.palisade(96);
    g.lamps(96);
}

void grounds::meadow(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base(1.4);
    g.road(0.4, mixed(p.ground, Color::hex(0x6A5236), 0.7));
    // Grass grows thick on both outer thirds and thin on the road between them: 330, 90 and 330
    // tufts.
    for (const auto& [count, left, right] : {std::tuple{330, 0.0, 0.33}, {330, 0.67, 1.0}, {90, 0.33, 0.67}})
        g.strew(count, left, right, 30, [&] {
            cairo_scale(g.c, 0.7, 0.7);
            g.tuft();
        });
    g.strew(40, 0.04, 0.96, 10, [&] {
        for (int i = 0; i < 5; ++i) {
            // The turns add up, five times 72 degrees, so the petals close into a ring; strew
            // undoes them after each flower.
            cairo_rotate(g.c, 2 * pi / 5);
            g.s.circle(0, -2.6, 1.9);
            g.s.fill(faint(mixed(paper, p.frame, 0.3), 0.55));
        }
    });
    g.strew(14, 0.05, 0.95, 20, [&] { g.stone(g.between(4, 11)); });
    g.night();
    g.palisade(96);
    g.lamps(96);
}

void grounds::flagstones(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base();
    // Of ten rows the last is shifted and the first is not, so the bond goes on over the seam.
    g.slabs(10, 8, 0.5, 0.16);
    g.grain(1800, 0.14);
    g.strew(24, 0.05, 0.95, 60, [&] { g.crack(); });
    g.across([&] { // a wheel of stone, worn by many feet
        // Each ring is drawn twice, first light and 1.6 aside, then dark in its place, which makes
        // it look cut into the stone.
        for (const auto& [r, width] : {std::pair{188.0, 5.0}, {172.0, 2.0}, {92.0, 4.0}, {40.0, 3.0}})
            for (const auto& [aside, colour] :
                 {std::pair{1.6, faint(lighter(p.ground, 0.6), 0.4)}, {0.0, faint(colors::black, 0.5)}}) {
                g.s.circle(aside, aside, r);
                g.s.stroke(colour, width);
            }
        // Sixteen turns of an eighth of pi make one full circle. The petals reach from 98 to 166
        // and so stay between the rings at 92 and 172.
        for (int spoke = 0; spoke < 16; ++spoke) {
            cairo_rotate(g.c, pi / 8);
            cairo_move_to(g.c, 0, -98);
            cairo_curve_to(g.c, 26, -112, 26, -150, 0, -166);
            cairo_curve_to(g.c, -10, -146, -10, -118, 0, -98);
            g.s.stroke(faint(spoke % 2 ? colors::black : lighter(p.ground, 0.6), 0.36), 2.6);
        }
    });
    g.strew(22, 0, 1, 40, [&] { // moss
        g.s.circle(0, 0, 36);
        g.s.glow(0, 0, 36, faint(p.ink, 0.28), faint(p.ink, 0));
    });
    g.night();
    g.wall(96);
    g.lamps(96);
}

void grounds::planks(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    constexpr double rail = 122; // the river shows beyond it
    // The clip holds until the restore below. The base, slabs, grain and darkening all work on the
    // whole sheet, and without it they would cover the river.
    cairo_save(g.c);
    cairo_rectangle(g.c, rail, 0, g.w - 2 * rail, g.h);
    cairo_clip(g.c);
    g.base();
    g.slabs(15, 3, 0.45, 0.11, [&](double width, double height) {
        for (int line = 0; line < 4; ++line) { // its grain
            const double y = height * g.between(0.15, 0.85);
            cairo_move_to(g.c, 4, y);
            cairo_curve_to(g.c, width * 0.3, y + g.between(-5, 5), width * 0.7, y + g.between(-5, 5), width - 4, y);
            g.s.stroke(faint(colors::black, 0.22), 1.2);
        }
        for (const double x : {9.0, width - 9}) {
            g.s.circle(x, height / 2, 2.6);
            g.s.fill(faint(colors::black, 0.6));
            g.s.circle(x - 0.6, height / 2 - 0.6, 1.2);
            g.s.fill(faint(paleGold, 0.45));
        }
    });
    g.grain(900, 0.12);
    g.night();
    cairo_restore(g.c);
    // Drawn after the clip is lifted, since a beam 15 wide on the clip's edge would lose its outer
    // half. The three strokes grow narrower, so each leaves a rim of the one below.
    for (const double x : {rail, g.w - rail}) {
        for (const auto& [width, colour] :
             {std::pair{15.0, darker(p.ground, 0.7)}, {9.0, lighter(p.ground, 0.1)}, {2.0, faint(paleGold, 0.3)}}) {
            cairo_move_to(g.c, x, 0);
            cairo_line_to(g.c, x, g.h);
            g.s.stroke(colour, width);
        }
        for (int post = 0; post < 5; ++post) {
            g.s.circle(x, (post + 0.5) * g.h / 5, 11);
            g.s.fill(darker(p.ground, 0.55));
            g.s.circle(x - 2, (post + 0.5) * g.h / 5 - 2, 7);
            g.s.fill(lighter(p.ground, 0.16));
        }
    }
    g.lamps(rail);
}

void grounds::palace(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base();
    g.slabs(10, 10, 0, 0.1, [&](double width, double height) {
        cairo_move_to(g.c, width / 2, 8);
        for (const auto& [x, y] :
             {std::pair{width - 8, height / 2}, {width / 2, height - 8}, {8.0, height / 2}, {width / 2, 8.0}})
            cairo_line_to(g.c, x, y);
        g.s.stroke(faint(gold, 0.16), 1.4);
    });
    const double left = g.w * 0.2, width = g.w * 0.6;
    // Starts 5 further right than the carpet and ends 10 beyond it, so the shadow shows on the
    // right side only.
    cairo_rectangle(g.c, left + 5, 0, width + 5, g.h);
    g.s.fill(faint(colors::black, 0.35));
    cairo_rectangle(g.c, left, 0, width, g.h);
    g.s.fill(mixed(p.ink, colors::black, 0.5));
    g.strew(60, 0.24, 0.76, 70, [&] {
        g.s.circle(0, 0, 66);
        g.s.glow(0, 0, 66, faint(lighter(p.ink, 0.2), 0.16), faint(p.ink, 0));
    });
    for (const double inset : {10.0, 26.0})
        for (const double x : {left + inset, left + width - inset}) {
            cairo_move_to(g.c, x, 0);
            cairo_line_to(g.c, x, g.h);
            g.s.stroke(faint(gold, 0.55), inset == 10 ? 4 : 1.6);
        }
    for (int row = 0; row < 5; ++row) // clouds woven in gold
        for (const double x : {0.34, 0.5, 0.66}) {
            // The middle column is moved by half a row so that the clouds alternate. The 36 keeps
            // the topmost curl, which rises 30, below the upper edge.
            const double y = (row + (x == 0.5 ? 0.5 : 0)) * g.h / 5 + 36;
            // The same curl drawn again after half a turn completes the cloud.
            for (const double turn : {0.0, pi}) {
                cairo_save(g.c);
                cairo_translate(g.c, x * g.w, y);
                cairo_rotate(g.c, turn);
                cairo_move_to(g.c, 0, 0);
                cairo_curve_to(g.c, 26, -4, 32, -30, 12, -30);
                cairo_curve_to(g.c, -2, -30, -2, -14, 10, -15);
                g.s.stroke(faint(gold, 0.26), 2.4);
                cairo_restore(g.c);
            }
        }
    g.grain(1200, 0.1);
    g.night();
    g.lamps();
}

void grounds::lava(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    cairo_rectangle(g.c, 0, 0, g.w, g.h);
    g.s.fill(mixed(p.ink, colors::black, 0.5));
    constexpr int rows = 9, columns = 8;
    const double width = g.w / columns, height = g.h / rows;
    for (int row = 0; row < rows; ++row)
        for (int column = -1; column <= columns; ++column) {
            const double x = (column + 0.5 + (row % 2) * 0.5) * width, y = (row + 0.5) * height, r = width * 0.62;
            for (const auto& [size, colour] :
                 {std::pair{1.2, mixed(p.ink, p.ground, 0.72)}, {1.1, p.ground}, {0.92, lighter(p.ground, 0.05)}}) {
                // The corners come from sines of row and column, not from the generator, so the
                // three sizes share one outline and lie inside each other as rim, edge and face.
                // The reach varies between 0.68 and 1 of the radius.
                for (int corner = 0; corner < 7; ++corner) {
                    const double angle = corner * 2 * pi / 7 + row + column,
                                 reach = r * size * (0.84 + 0.16 * std::sin(corner * 2.3 + column * 3 + row));
                    // The clamp keeps a slab 1.5 within its row, which leaves a glowing gap of 3
                    // between rows and nothing that crosses the seam. After a fill has used up the
                    // path, the first cairo_line_to acts as a move.
                    cairo_line_to(g.c, x + std::cos(angle) * reach,
                                  std::clamp(y + std::sin(angle) * reach * height / width, row * height + 1.5,
                                             (row + 1) * height - 1.5));
                }
                cairo_close_path(g.c);
                g.s.fill(colour);
            }
        }
    g.grain(1800, 0.2);
    g.strew(26, 0.05, 0.95, 60, [&] { g.crack(); });
    g.strew(30, 0, 1, 120, [&] { // heat from below
        g.s.circle(0, 0, 110);
        g.s.glow(0, 0, 110, faint(p.ink, 0.13), faint(p.ink, 0));
    });
    g.night();
    g.lamps();
}

void grounds::altar(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    g.base();
    g.slabs(10, 8, 0.5, 0.1);
    g.grain(1500, 0.14);
    const double x = g.w / 2, y = g.h / 2;
    const auto light = [&](double width) {
        // A stroke uses up the path, so it is copied for the second one: a faint line five times
        // as wide as the glow, then a bright one over it. The copy belongs to the caller and has
        // to be destroyed.
        cairo_path_t* line = cairo_copy_path(g.c);
        g.s.stroke(faint(p.ink, 0.1), width * 5);
        cairo_append_path(g.c, line);
        g.s.stroke(faint(lighter(p.ink, 0.3), 0.34), width);
        cairo_path_destroy(line);
    };
    for (const double r : {236.0, 214.0, 120.0}) {
        g.s.circle(x, y, r);
        light(r == 236 ? 3 : 1.6);
    }
    for (int i = 0; i < 8; ++i) { // the eight trigrams
        cairo_save(g.c);
        cairo_translate(g.c, x, y);
        cairo_rotate(g.c, i * pi / 4);
        for (int line = 0; line < 3; ++line) {
            // The lines lie at 190, 173 and 156 from the centre, between the circles of 120 and
            // 214.
            const double up = -190 + line * 17;
            // The three bits of i choose the lines, so 0 to 7 give each combination once. For i =
            // 5, binary 101, the outer and inner lines are whole and the middle one is broken.
            const bool isWhole = (i >> line & 1) != 0;
            // A broken line runs from -30 to -6 and from 6 to 30. A whole one is all in the first
            // piece, and the second shrinks to a point at its end.
            for (const auto& [from, to] : {std::pair{-30.0, isWhole ? 30.0 : -6.0}, {isWhole ? 30.0 : 6.0, 30.0}}) {
                cairo_move_to(g.c, from, up);
                cairo_line_to(g.c, to, up);
            }
            light(5);
        }
        cairo_restore(g.c);
    }
    for (const double up : {0.0, g.h}) { // from one circle to the next
        cairo_move_to(g.c, x, up);
        // Ends on the outer circle, of radius 236. The two lines leave the sheet at the same x, so
        // they join over the seam.
        cairo_line_to(g.c, x, up ? y + 236 : y - 236);
        light(2.4);
    }
    g.night();
    g.lamps();
}

void grounds::mist(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    for (int i = 0; i < 26; ++i) {
        // At most 0.42 of the height around the middle, so the mist ends 0.08 of it before the
        // upper and lower edges and needs no copies there. Nothing is filled beneath it.
        const double r = g.h * g.between(0.2, 0.42);
        cairo_save(g.c);
        cairo_translate(g.c, g.w * g.between(0.25, 0.75), g.h * 0.5);
        cairo_scale(g.c, 1.5, 1);
        g.s.circle(0, 0, r);
        g.s.glow(0, 0, r, faint(p.ground, 0.028), faint(p.ground, 0));
        cairo_restore(g.c);
    }
}

void grounds::water(Sheet& sheet, const Painting& p) {
    Ground g(sheet, p);
    cairo_rectangle(g.c, 0, 0, g.w, g.h);
    g.s.fill(p.ground);
    for (const double aside : {0.0, -1.0, 1.0}) { // has no seam on any side
        cairo_save(g.c);
        cairo_translate(g.c, aside * g.w, 0);
        // Built anew from the same seed in each pass, so all three strew the same waves, whereas g
        // would go on to other numbers.
        Ground same(sheet, p);
        same.strew(70, 0, 1, 60, [&] {
            const double length = same.between(14, 46);
            cairo_move_to(g.c, -length, 0);
            cairo_curve_to(g.c, -length * 0.3, -7, length * 0.3, 7, length, 0);
            g.s.stroke(faint(same.between(0, 1) < 0.5 ? lighter(p.ground, 0.4) : darker(p.ground, 0.4),
                             same.between(0.2, 0.5)),
                       same.between(1.5, 4));
        });
        cairo_restore(g.c);
    }
}

void grounds::shade(Sheet& s, const Painting& p) {
    constexpr int steps = 9;
    for (int i = 0; i < steps; ++i) {
        // Each box is 2 further in on every side, so the shade deepens inwards: one layer at the
        // rim, nine in the middle, about 0.48 together. The last is 32 smaller than the sheet,
        // which must be larger than that.
        s.box(i * 2, i * 2, s.w - 4.0 * i, s.h - 4.0 * i, 18 - i);
        s.fill(faint(p.ground, 0.07));
    }
}
