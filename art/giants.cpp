/*
 * Paints huge foes out of a torso, an arm and a head, and builds the skeleton that moves such
 * parts. Body holds the colours, the random engine and the number of the foe, and the three draw
 * functions branch on that number. The parts are painted singly, put together directly in
 * portrait(), or painted on sheets of their own and laid over a lair in idol(). figureOf() needs
 * no painting: it turns the tables of joints and moves into bones and tracks.
 */
#include "art/giants.h"

#include "art/Pen.h"
#include "art/paint.h"
#include "art/vistas.h"

#include <cmath>
#include <map>
#include <random>
#include <string_view>

namespace {

// ---- bodies -------------------------------------------------------------------------------------------------------

enum Number { flameLord = 1, sorcerer, ghostKing, dragon, goldKing, shadow, beast };

using Outline = Pen::Outline;

// What the draw functions share. They work in fixed units with x = 0 on the middle line and y
// pointing down, so the caller must move the origin there first.
class Body {
public:
    // The first character of the label must be a digit from 1 to 7, in the order of the enum: "4"
    // is the dragon. An empty label means 3, the ghost king. The colours all come from the
    // painting's ground.
    Body(Sheet& sheet, const Painting& p)
        : s(sheet), c(sheet.cr()), random(p.seed), number(Number(p.label.empty() ? 3 : p.label[0] - '0')),
          glow(p.ground), dark(darker(p.ground, 0.82)), cloth(darker(p.ground, 0.62)), edge(lighter(p.ground, 0.35)) {}

    // With isMirrored the outline is drawn a second time with its sides exchanged, so pairs need
    // only their right half. The path is laid twice for each side, since hewn() leaves it empty
    // and the edge needs it again.
    void shape(Outline outline, Color colour, bool isMirrored = false) {
        for (const double side : {1.0, -1.0}) {
            if (side < 0 && !isMirrored) return;
            Pen::add(c, outline, side);
            cairo_close_path(c);
            hewn(colour);
            Pen::add(c, outline, side);
            cairo_close_path(c);
            s.stroke(faint(edge, 0.75), 2.2);
        }
    }
    // Fills the path like rock in the light of its own fire: bright along the rim, cracked, dark below.
    void hewn(Color colour) {
        // The extents and the copy have to be taken before the clip, which uses up the path. The
        // extents place the gradient and the cracks, the copy serves for the rim.
        double left = 0, top = 0, right = 0, low = 0;
        cairo_path_extents(c, &left, &top, &right, &low);
        cairo_path_t* path = cairo_copy_path(c);
        cairo_save(c);
        cairo_clip(c);
        s.washAlong({left, top}, {left + (right - left) * 0.4, low},
                    {{0, mixed(colour, glow, 0.5)}, {0.4, mixed(colour, glow, 0.12)}, {1, darker(colour, 0.55)}});
        const double wide = right - left, high = low - top;
        // One crack for every 900 square units of the surrounding box: a plate of 100 by 90 gets
        // ten, one below 900 none. They start anywhere in that box and wander downwards; the clip
        // hides what falls outside the shape. Every third one glows, beginning with the first.
        for (int crack = 0; crack < int(wide * high / 900); ++crack) {
            const auto chance = [this](double most) { return most * double(random() % 1000) / 1000; };
            cairo_move_to(c, left + chance(wide), top + chance(high));
            for (int bend = 0; bend < 3; ++bend) cairo_rel_line_to(c, chance(14) - 7, 3 + chance(9));
            s.stroke(faint(crack % 3 ? colors::black : lighter(glow, 0.2), 0.3), 1.2);
        }
        // Three strokes from wide to narrow lie over each other. The clip leaves their inner
        // halves, 8, 4.5 and 2.5 wide, so the light is strongest at the rim and fades inwards.
        for (const auto& [width, strength] : {std::pair{16.0, 0.1}, {9.0, 0.14}, {5.0, 0.2}}) {
            cairo_new_path(c);
            cairo_append_path(c, path);
            s.stroke(faint(edge, strength), width);
        }
        cairo_restore(c);
        // The path must end up empty, or the next outline would be added to this one. The copy
        // belongs to this function and is freed here.
        cairo_new_path(c);
        cairo_path_destroy(path);
    }
    // Strokes an open line twice, a faint halo three times as wide and then the bright core: a
    // width of 2.4 gets a halo of 7.2. Unlike shape(), it mirrors unless told not to.
    void vein(Outline outline, double width, bool isMirrored = true) { // light from within
        for (const double side : {1.0, -1.0}) {
            if (side < 0 && !isMirrored) return;
            for (const auto& [wide, colour] : {std::pair{width * 3, faint(glow, 0.35)}, {width, lighter(glow, 0.55)}}) {
                Pen::add(c, outline, side);
                s.stroke(colour, wide);
            }
        }
    }
    // Draws both eyes at once; x is their distance from the middle line.
    void eye(double x, double y, double r) {
        for (const double side : {1.0, -1.0}) {
            s.circle(x * side, y, r * 2.6);
            s.glow(x * side, y, r * 2.6, faint(lighter(glow, 0.4), 0.9), faint(glow, 0));
            s.circle(x * side, y, r);
            s.fill(lighter(glow, 0.85));
        }
    }

    Sheet& s;
    cairo_t* const c;
    // Begins anew with every Body, so a part starts from the same chance values whether it is
    // painted alone or in the portrait.
    std::mt19937 random;
    const Number number;
    const Color glow, dark, cloth, edge;
};

// Works from back to front: robe or legs, chest, belly plates, veins, heart, shoulders. Later
// shapes hide the upper ends of earlier ones, so the order matters.
void drawTorso(Body& b) {
    Sheet& sheet = b.s;
    const bool isRobed = b.number == sorcerer || b.number == ghostKing || b.number == goldKing;
    if (isRobed) { // a robe that ends in shreds
        b.shape({{-96, 60},
                 {-120, 200, -150, 300, -160, 380},
                 {-120, 350},
                 {-96, 396},
                 {-60, 356},
                 {-24, 398},
                 {10, 358},
                 {48, 398},
                 {86, 354},
                 {118, 392},
                 {160, 372},
                 {150, 300, 120, 200, 96, 60}},
                b.cloth);
        b.vein({{-30, 110}, {-44, 220, -60, 300, -70, 360}}, 2);
    } else { // two pillars of legs
        // Only the right leg is given; the mirrored copy makes the left.
        b.shape(
            {{14, 210}, {30, 300, 20, 340, 26, 380}, {10, 398}, {110, 398}, {96, 360}, {110, 290, 104, 240, 92, 190}},
            b.dark, true);
        b.vein({{60, 250}, {52, 300}, {66, 330}, {58, 372}}, 2.4);
    }
    b.shape({{-124, 40},
             {-60, 8, 60, 8, 124, 40},
             {128, 120, 96, 190, 84, 236},
             {40, 262, -40, 262, -84, 236},
             {-96, 190, -128, 120, -124, 40}},
            b.dark);
    // Each row is 32 lower and 5 narrower on either side: the first reaches 58 from the middle at
    // y = 112, the last 43 at y = 208.
    for (int row = 0; row < 4; ++row) // plates over the belly
        b.shape({{-58.0 + row * 5, 112.0 + row * 32},
                 {-20, 126.0 + row * 32, 20, 126.0 + row * 32, 58.0 - row * 5, 112.0 + row * 32},
                 {50.0 - row * 5, 138.0 + row * 32},
                 {20, 150.0 + row * 32, -20, 150.0 + row * 32, -50.0 + row * 5, 138.0 + row * 32}},
                b.cloth);
    b.vein({{16, 60}, {40, 66}, {52, 90}, {88, 84}}, 2.6);
    b.vein({{84, 120}, {74, 150}, {86, 180}}, 2.2);
    // Painted after the plates, because its glow reaches down to 124 and should fall on the first
    // row.
    sheet.circle(0, 84, 40); // the heart
    sheet.glow(0, 84, 40, faint(lighter(b.glow, 0.7), 0.95), faint(b.glow, 0));
    sheet.circle(0, 84, 15);
    sheet.fill(lighter(b.glow, 0.8));
    b.shape({{70, 16}, {110, -2, 150, 16, 160, 58}, {146, 92, 110, 96, 84, 74}}, b.cloth, true); // shoulders
    // Spikes on the shoulders. This is not the same choice as the robe: the gold king wears a robe
    // and has spikes too.
    if (b.number != sorcerer && b.number != ghostKing)
        b.shape({{110, 10}, {128, -14, 150, -10, 168, -6}, {156, 10, 150, 30, 140, 40}}, b.dark, true);
}

// One picture serves for both arms, and whoever places it mirrors it. Its upper end is the
// shoulder, at the origin.
void drawArm(Body& b) {
    b.shape({{-34, 8},
             {-46, 70, -30, 104, -30, 130},
             {-40, 170, -34, 200, -24, 222},
             {24, 222},
             {34, 200, 38, 170, 28, 130},
             {30, 104, 44, 70, 34, 8}},
            b.dark);
    b.shape({{-40, 128}, {-20, 118, 20, 118, 40, 128}, {38, 186}, {16, 196, -16, 196, -38, 186}}, b.cloth);
    // Runs down the middle of the arm, so a mirrored copy would cross it.
    b.vein({{-6, 30}, {8, 60}, {-8, 92}, {4, 118}}, 2.4, false);
    const bool isBeast = b.number == beast || b.number == dragon;
    // The factor 1.15 spreads the tips: a finger at 26 ends at 29.9. Beasts and the dragon have
    // longer, paler claws that end at 286, just within the height of 290 that idol() gives an arm.
    for (const double finger : {-26.0, -9.0, 9.0, 26.0}) // claws
        b.shape({{finger - 9, 216},
                 {finger - 12, 244, finger - 4, 262, finger * 1.15, isBeast ? 286.0 : 268},
                 {finger + 6, 262, finger + 10, 240, finger + 9, 216}},
                isBeast ? mixed(b.dark, paper, 0.6) : b.dark);
}

// What belongs behind the skull comes first: mane, horns and halo. Then follow the skull, the
// face, and last what is worn or grows in front.
void drawHead(Body& b) {
    Sheet& sheet = b.s;
    // Reach moves the tip outwards and height moves it up. For 26 and 78 it is at x = 80, y = 18;
    // the dragon's 4 and 92 give 58 and 4, steeper and higher.
    const auto horns = [&](double reach, double height) {
        b.shape({{34, 96},
                 {50, 70, 60 + reach, 70, 54 + reach, 96.0 - height},
                 {72 + reach, 110.0 - height * 0.4, 70, 120, 40, 122}},
                mixed(b.dark, paper, 0.35), true);
    };
    if (b.number == beast) // a mane of flames
        for (int lock = 0; lock < 16; ++lock) {
            // Turns around a point in the middle of the head. Each of the 16 locks is drawn
            // upright and turned by 22.5 degrees more; the restore keeps the turns from adding up.
            cairo_save(b.c);
            cairo_translate(b.c, 0, 130);
            cairo_rotate(b.c, lock * 2 * pi / 16);
            b.shape({{-20, -54}, {-24, -84, -4, -96, 8, -122}, {16, -90, 26, -76, 20, -52}},
                    lock % 2 ? b.cloth : mixed(b.glow, b.dark, 0.35));
            cairo_restore(b.c);
        }
    if (b.number == flameLord || b.number == shadow) horns(26, 78);
    if (b.number == dragon) horns(4, 92);
    if (b.number == goldKing) { // light behind it
        sheet.circle(0, 110, 104);
        sheet.glow(0, 110, 104, faint(lighter(b.glow, 0.5), 0.6), faint(b.glow, 0));
        sheet.circle(0, 110, 86);
        sheet.stroke(faint(paleGold, 0.8), 4);
    }
    b.shape({{0, 60},
             {40, 60, 56, 86, 52, 124},
             {48, 160, 28, 184, 0, 192},
             {-28, 184, -48, 160, -52, 124},
             {-56, 86, -40, 60, 0, 60}},
            b.dark);
    b.shape({{8, 122}, {24, 104, 44, 100, 54, 106}, {44, 92, 20, 92, 4, 108}}, b.cloth, true); // brows
    b.eye(24, 122, 6.5);
    b.shape({{-22, 156}, {-8, 150, 8, 150, 22, 156}, {12, 168, -12, 168, -22, 156}},
            mixed(colors::black, b.glow, 0.35));
    for (const double tooth : {9.0, 17.0}) b.shape({{tooth - 4, 154}, {tooth, 168}, {tooth + 4, 154}}, paper, true);
    // Each foe has its own sign here. The flame lord and the shadow have no case of their own and
    // share the crown of fire, besides their horns.
    switch (b.number) {
    case sorcerer: // a tall cap with a charm on it
        b.shape({{-50, 92}, {-40, 40, -24, 10, 0, 6}, {24, 10, 40, 40, 50, 92}, {20, 78, -20, 78, -50, 92}}, b.cloth);
        b.shape({{-15, 60}, {15, 60}, {15, 128}, {-15, 128}}, Color::hex(0xD8B040));
        sheet.write("敕", {-13, 70, 26, 40}, sealRed);
        b.shape({{-20, 178}, {-16, 220, -6, 236, 0, 244}, {6, 236, 16, 220, 20, 178}}, mixed(b.dark, paper, 0.5));
        break;
    case ghostKing: // an emperor's crown
    case goldKing:
        b.shape({{-40, 88}, {-34, 56}, {34, 56}, {40, 88}}, b.cloth);
        b.shape({{-86, 56}, {-78, 40}, {78, 40}, {86, 56}}, b.number == goldKing ? gold : mixed(b.dark, gold, 0.5));
        // Strings of beads at 40, 53, 66 and 79 on both sides, six beads each, from y = 64 down to
        // 114.
        for (double x = 40; x <= 80; x += 13)
            for (int bead = 0; bead < 6; ++bead)
                for (const double side : {1.0, -1.0}) {
                    sheet.circle(x * side, 64 + bead * 10, 3.2);
                    sheet.fill(bead % 2 ? b.edge : gold);
                }
        break;
    case dragon: // whiskers
        b.vein({{22, 160}, {60, 156, 84, 190, 76, 226}}, 2.6);
        break;
    case beast: // one horn
        b.shape({{-14, 74}, {-10, 40, -4, 24, 0, 2}, {4, 24, 10, 40, 14, 74}}, mixed(b.dark, paper, 0.6));
        break;
    default: // a crown of fire
        // The middle flame is the highest, with its tip at 12; the outer ones end at 12 + 32 * 0.6
        // = 31.2.
        for (const double x : {-32.0, -16.0, 0.0, 16.0, 32.0})
            b.shape(
                {{x - 12, 74}, {x - 14, 48, x - 2, 40, x, 12 + std::abs(x) * 0.6}, {x + 4, 40, x + 14, 50, x + 12, 74}},
                mixed(b.glow, gold, 0.3));
    }
}

// A part of its own: its origin is the middle of the upper edge.
void paintPart(Sheet& s, const Painting& p, void (*draw)(Body&)) {
    // The shift stays on the sheet afterwards, so each part wants a fresh one, as idol() gives it.
    cairo_translate(s.cr(), s.w / 2.0, 0);
    Body body(s, p);
    draw(body);
}

} // namespace

void giants::torso(Sheet& s, const Painting& p) { paintPart(s, p, drawTorso); }
void giants::arm(Sheet& s, const Painting& p) { paintPart(s, p, drawArm); }
void giants::head(Sheet& s, const Painting& p) { paintPart(s, p, drawHead); }

void giants::portrait(Sheet& s, const Painting& p) {
    cairo_rectangle(s.cr(), 0, 0, s.w, s.h);
    s.fillDown(darker(p.ground, 0.45), darker(p.ground, 0.86));
    // The parts keep their fixed units, and this fits them to the width: on a sheet of 330 one
    // unit is one unit of the sheet.
    const double x = s.w / 2.0, unit = s.w / 330.0;
    s.circle(x, s.h * 0.36, s.w * 0.7);
    s.glow(x, s.h * 0.36, s.w * 0.7, faint(lighter(p.ground, 0.3), 0.8), faint(p.ground, 0));
    // Every part gets its own Body and its own transformation, undone at the end, so that the
    // second is not placed relative to the first.
    const auto place = [&](double y, double scale, void (*draw)(Body&)) {
        cairo_save(s.cr());
        cairo_translate(s.cr(), x, y);
        cairo_scale(s.cr(), scale * unit, scale * unit);
        Body body(s, p);
        draw(body);
        cairo_restore(s.cr());
    };
    // The head must follow the torso, as it hangs over the chest: at 330 by 440 the torso begins
    // at 211 and the chin reaches 44 + 192 * 1.15 = 265.
    place(s.h * 0.48, 1.05, drawTorso);
    place(s.h * 0.1, 1.15, drawHead);
}

void giants::idol(Sheet& s, const Painting& p) {
    // A changed copy for the background alone; the parts below still use the painting as given.
    Painting lair = p;
    lair.ground = darker(p.ground, 0.6);
    lair.frame = p.ground;
    vistas::lair(s, lair);
    // Puts the middle of a piece at the given shares of the sheet. The piece is taken to have two
    // pixels to a unit, so the scale is halved, and a shift by its width and height is half of its
    // doubled size. A negative horizontal scale mirrors it around that middle.
    const auto part = [&](void (*paint)(Sheet&, const Painting&), double width, double height, double x, double y,
                          double scale, bool mirrored = false) {
        Sheet piece(int(width), int(height), 2);
        paint(piece, p);
        cairo_save(s.cr());
        cairo_translate(s.cr(), s.w * x, s.h * y);
        cairo_scale(s.cr(), (mirrored ? -scale : scale) / 2, scale / 2);
        cairo_translate(s.cr(), -width, -height);
        // Finishes all pending drawing on the piece before its surface is read as a source.
        cairo_surface_flush(cairo_get_target(piece.cr()));
        cairo_set_source_surface(s.cr(), cairo_get_target(piece.cr()), 0, 0);
        cairo_paint(s.cr());
        cairo_restore(s.cr());
    };
    const double scale = s.w / 470.0;
    // Arms first, so that the torso covers their upper ends, and the head over everything.
    part(arm, 110, 290, 0.2, 0.68, scale, true);
    part(arm, 110, 290, 0.8, 0.68, scale);
    part(torso, 360, 400, 0.5, 0.68, scale);
    part(head, 260, 250, 0.5, 0.36, scale);
}

// ---- movements ----------------------------------------------------------------------------------------------------

namespace {

// Positions are relative to the parent, and here y points up, against the pictures: a hand at -118
// hangs below its shoulder. A joint without a picture is a mere pivot.
struct Joint {
    const char *name, *parent;
    int z;
    double x, y;
    const char* picture;
    double size = 1, width = 1; // a width of -1 mirrors
};
// Turning an arm joint swings the hand's picture from the shoulder, because the picture hangs on a
// child set 118 lower. The neck carries the face in the same way.
constexpr Joint joints[] = {
    {"root", "", 0, 0, 0, nullptr, 0.72},          {"aura", "root", 0, 0, 220, "aura"},
    {"body", "root", 2, 0, 196, "body"},           {"armL", "root", 3, -128, 330, nullptr},
    {"handL", "armL", 3, -8, -118, "arm", 1.1},    {"armR", "root", 3, 128, 330, nullptr},
    {"handR", "armR", 3, 8, -118, "arm", 1.1, -1}, {"neck", "root", 4, 0, 372, nullptr},
    {"face", "neck", 4, 0, 26, "head", 1.3},
};

// Offsets are added to the joint's place and size multiplies its own. What is left out means rest,
// so {"root", 0.55} brings the root back to its normal stand.
struct Key { // how a joint stands at a share of the movement, besides where it always does
    const char* joint;
    double at, x = 0, y = 0, turn = 0, size = 1, opacity = 255;
};
using Keys = std::vector<Key>;

// The keys of one joint must stand in rising order of time, since trackOf() takes its first and
// last for the ends. Times 0 and 1 need a key only where the joint is not at rest then, as when
// the root of "boss_sw" ends faded out.
const std::map<std::string, Keys, std::less<>>& moves() {
    static const std::map<std::string, Keys, std::less<>> all{
        {"wait",
         {{"root", 0.5, 0, 4, 0, 1.012},
          {"armL", 0.5, 0, 3, 5},
          {"armR", 0.5, 0, 3, -5},
          {"neck", 0.5, 0, 5, 2},
          {"aura", 0, 0, 0, 0, 1, 110},
          {"aura", 0.5, 0, 0, 0, 1.1, 70},
          {"aura", 1, 0, 0, 0, 1, 110}}},
        {"piaodong", // it floats
         {{"root", 0.5, 0, 22, 0, 1.015},
          {"armL", 0.5, 0, 4, 12},
          {"armR", 0.5, 0, 4, -12},
          {"neck", 0.5, 0, 6, 3},
          {"aura", 0, 0, 0, 0, 1.2, 130},
          {"aura", 0.5, 0, 0, 0, 1.4, 90},
          {"aura", 1, 0, 0, 0, 1.2, 130}}},
        {"Appear",
         {{"root", 0, 0, 620, 0, 1.5, 0},
          {"root", 0.35, 0, 0, 0, 1.12},
          {"root", 0.45, 0, 0, 0, 0.95},
          {"root", 0.55},
          {"armL", 0.35, 0, 0, 70},
          {"armL", 0.6, 0, 0, 120},
          {"armL", 0.85, 0, 0, 110},
          {"armR", 0.35, 0, 0, -70},
          {"armR", 0.6, 0, 0, -120},
          {"armR", 0.85, 0, 0, -110},
          {"neck", 0.6, 0, 10, 0, 1.15},
          {"neck", 0.85, 0, 10, 0, 1.12},
          {"aura", 0.6, 0, 0, 0, 1.9}}},
        {"attack",
         {{"root", 0.25, 0, 26, -5, 1.03},
          {"root", 0.5, 0, -70, 6, 1.2},
          {"armR", 0.25, 0, 10, -150},
          {"armR", 0.5, -30, -10, 40},
          {"neck", 0.5, 0, -8, 8, 1.1}}},
        {"boss_sw",
         {{"root", 0.1, -12},
          {"root", 0.2, 12},
          {"root", 0.3, -14},
          {"root", 0.4, 10, 0, 0, 1.04},
          {"root", 1, 0, -70, 0, 0.82, 0},
          {"armL", 0.4, 0, 0, 40},
          {"armR", 0.4, 0, 0, -40},
          {"neck", 0.4, 0, 6, -14},
          {"neck", 1, 0, -24, 22},
          {"aura", 0.6, 0, 0, 0, 2.6},
          {"aura", 1, 0, 0, 0, 3.2, 0}}},
        {"hurt_1", {{"root", 0.3, -26, 8, -7}, {"neck", 0.3, 0, 0, -12}, {"armR", 0.3, 0, 0, -30}}},
        {"hurt_2", {{"root", 0.3, 26, 8, 7}, {"neck", 0.3, 0, 0, 12}, {"armL", 0.3, 0, 0, 30}}},
        {"skill1",
         {{"armL", 0.4, 0, 10, 155},
          {"armL", 0.75, 0, 10, 150},
          {"armR", 0.4, 0, 10, -155},
          {"armR", 0.75, 0, 10, -150},
          {"root", 0.4, 0, 24, 0, 1.05},
          {"root", 0.75, 0, 24, 0, 1.06},
          {"root", 0.85, 0, -30, 0, 1.14},
          {"aura", 0.6, 0, 60, 0, 2.4}}},
        {"skill2",
         {{"root", 0.3, 0, 60, 0, 1.05},
          {"root", 0.5, 0, -24, 0, 1.16},
          {"armL", 0.3, 0, 0, 140},
          {"armL", 0.5, 0, 0, -12},
          {"armR", 0.3, 0, 0, -140},
          {"armR", 0.5, 0, 0, 12},
          {"aura", 0.55, 0, -60, 0, 2.2}}},
        {"skill3",
         {{"neck", 0.3, 0, 18, 0, 1.1},
          {"neck", 0.5, 0, -10, 0, 1.3},
          {"neck", 0.8, 0, -8, 0, 1.25},
          {"armL", 0.5, 0, 0, 50},
          {"armR", 0.5, 0, 0, -50},
          {"root", 0.5, 0, -30, 0, 1.08},
          {"aura", 0.5, 0, 100, 0, 1.9}}},
    };
    return all;
}

RigTrack trackOf(const Joint& joint, const Keys& keys, int frames) {
    RigTrack track{joint.name, {}};
    const auto add = [&](const Key& key) {
        // Shares become whole frames, with halves rounded up: 0.25 of 30 frames is 7.5 and gives
        // 8. The width enters scaleX alone, so the right hand gets -1.1 by 1.1.
        track.keys.push_back({.frame = int(std::lround(key.at * frames)),
                              .x = joint.x + key.x,
                              .y = joint.y + key.y,
                              .scaleX = key.size * joint.size * joint.width,
                              .scaleY = key.size * joint.size,
                              .rotation = key.turn,
                              .opacity = key.opacity});
    };
    Keys own;
    for (const Key& key : keys)
        if (std::string_view(key.joint) == joint.name) own.push_back(key);
    // Adds rest at the start unless a key is there. A joint without keys gets this one only, which
    // still fixes its place and size during the movement.
    if (own.empty() || own.front().at > 0) add({joint.name, 0});
    for (const Key& key : own) add(key);
    if (!own.empty() && own.back().at < 1) add({joint.name, 1});
    return track;
}

} // namespace

// Each movement gets one track for every joint, even for those that keep still. The folder is put
// straight before the picture's name and must bring its own separator at the end.
RigFigure giants::figureOf(const std::string& name, const std::string& folder,
                           const std::vector<std::pair<std::string, int>>& movements) {
    RigFigure figure{.name = name, .width = 420, .height = 480};
    for (const Joint& joint : joints) {
        RigBone bone{.name = joint.name, .parent = joint.parent, .z = joint.z};
        if (joint.picture) bone.pictures = {folder + joint.picture + ".png"};
        bone.additive = std::string_view(joint.name) == "aura";
        figure.bones.push_back(bone);
    }
    for (const auto& [movement, frames] : movements) {
        // A movement's name must not be empty, or substr() throws.
        const std::string last = movement.substr(movement.size() - 1);
        const auto found = moves().find(movement);
        // A movement without an entry borrows one of the three skills by its last character:
        // "skill4" takes 4 % 3 + 1 = 2, "skill5" takes 3. A name that ends in a letter also lands
        // on one of them.
        const Keys& keys =
            found != moves().end() ? found->second : moves().at("skill" + std::to_string((last[0] - '0') % 3 + 1));
        // The reference holds until the next movement is added, so the tracks are filled in before
        // that.
        RigMovement& made =
            figure.movements.emplace_back(RigMovement{.name = movement, .frames = frames, .loop = movement == "wait"});
        for (const Joint& joint : joints) made.tracks.push_back(trackOf(joint, keys, frames));
    }
    return figure;
}
