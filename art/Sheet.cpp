/*
 * Holds a cairo image and the context that draws on it, and offers shapes, shaded fills, strokes
 * and brush lettering. Shapes add to the context's current path; a fill or stroke then colours
 * that path and clears it, so the shape has to come first. Coordinates are in design units, which
 * the constructor's scale turns into pixels. When the drawing is done, pixels() hands the image
 * out as plain red, green, blue, alpha bytes.
 */
#include "art/Sheet.h"

#include "engine/base/utf8.h"
#include "engine/text/fonts.h"

#include <algorithm>
#include <cairo-ft.h>

namespace {

void stop(cairo_pattern_t* pattern, double at, Color c) {
    cairo_pattern_add_color_stop_rgba(pattern, at, c.r / 255.0, c.g / 255.0, c.b / 255.0, c.a / 255.0);
}

// The caller owns the pattern it gets: fillWith() destroys it after use, and the other callers do
// so themselves.
cairo_pattern_t* along(Vec2 from, Vec2 to, Sheet::Shades shades) {
    cairo_pattern_t* pattern = cairo_pattern_create_linear(from.x, from.y, to.x, to.y);
    for (const auto& [at, colour] : shades) stop(pattern, at, colour);
    return pattern;
}

// Needs to run just once, which the static in brush() sees to. The FreeType face stays open
// because the cairo face made from it keeps reading from it. If the file can't be opened, a bold
// sans face takes its place.
cairo_font_face_t* brushFace() {
    static FT_Library library = nullptr;
    FT_Face face = nullptr;
    if (!library) FT_Init_FreeType(&library);
    if (FT_New_Face(library, fontFile("res/fonts/kaiti.ttf").c_str(), 0, &face) != 0)
        return cairo_toy_font_face_create("sans", CAIRO_FONT_SLANT_NORMAL, CAIRO_FONT_WEIGHT_BOLD);
    return cairo_ft_font_face_create_for_ft_face(face, 0);
}

cairo_font_face_t* brush() {
    static cairo_font_face_t* face = brushFace();
    return face;
}

} // namespace

void openBrush() { brush(); }

// A share of 0 gives a, 1 gives b: 100 and 200 at 0.25 make 125. The clamp keeps shares outside
// that range from leaving the byte. Alpha is mixed too, which is why lighter() and darker() pass
// the colour's own.
Color mixed(Color a, Color b, double share) {
    const auto mix = [share](int x, int y) { return std::uint8_t(std::clamp(x + (y - x) * share, 0.0, 255.0)); };
    return {mix(a.r, b.r), mix(a.g, b.g), mix(a.b, b.b), mix(a.a, b.a)};
}

Sheet::Sheet(int width, int height, int density)
    : surface_(cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width * density, height * density)),
      cr_(cairo_create(surface_)), w(width), h(height) {
    // A sheet of 96 by 96 at density 2 has 192 by 192 pixels but is still drawn on from 0 to 96.
    cairo_scale(cr_, density, density);
}

Sheet::~Sheet() {
    cairo_destroy(cr_);
    cairo_surface_destroy(surface_);
}

void Sheet::box(double x, double y, double width, double height, double radius) {
    // Corners can't be rounder than half the shorter side, or the arcs would overlap: 30 by 10
    // with a radius of 8 gets 5. Cairo joins the four arcs with the straight edges by itself.
    radius = std::min({radius, width / 2, height / 2});
    cairo_new_sub_path(cr_);
    cairo_arc(cr_, x + width - radius, y + radius, radius, -pi / 2, 0);
    cairo_arc(cr_, x + width - radius, y + height - radius, radius, 0, pi / 2);
    cairo_arc(cr_, x + radius, y + height - radius, radius, pi / 2, pi);
    cairo_arc(cr_, x + radius, y + radius, radius, pi, pi * 1.5);
    cairo_close_path(cr_);
}

void Sheet::circle(double x, double y, double radius) {
    cairo_new_sub_path(cr_);
    cairo_arc(cr_, x, y, radius, 0, 2 * pi);
    cairo_close_path(cr_);
}

void Sheet::fill(Color c) {
    source(c);
    cairo_fill(cr_);
}

// The shading spans the sheet and not the shape, so a shape that ends halfway down gets no further
// than halfway to `bottom`.
void Sheet::fillDown(Color top, Color bottom) { fillAlong({0, 0}, {0, double(h)}, {{0, top}, {1, bottom}}); }
void Sheet::fillAlong(Vec2 from, Vec2 to, Shades shades) { fillWith(along(from, to, shades)); }

// Paints without a path, so it covers everything within the current clip and leaves a path that is
// being laid as it was.
void Sheet::washAlong(Vec2 from, Vec2 to, Shades shades) {
    cairo_pattern_t* colours = along(from, to, shades);
    cairo_set_source(cr_, colours);
    cairo_paint(cr_);
    cairo_pattern_destroy(colours);
}

// Colours the current path, so a shape must be laid before. The glow by itself has no outline.
void Sheet::glow(double x, double y, double radius, Color centre, Color edge) {
    cairo_pattern_t* light = cairo_pattern_create_radial(x, y, 0, x, y, radius);
    stop(light, 0, centre);
    stop(light, 1, edge);
    fillWith(light);
}

void Sheet::stroke(Color c, double width) {
    source(c);
    cairo_set_line_width(cr_, width);
    cairo_stroke(cr_);
}

void Sheet::strokeGold(double width) {
    cairo_pattern_t* metal =
        along({0, 0}, {w * 0.4, double(h)}, {{0, paleGold}, {0.35, gold}, {0.7, darkGold}, {1, gold}});
    cairo_set_source(cr_, metal);
    cairo_set_line_width(cr_, width);
    cairo_stroke(cr_);
    cairo_pattern_destroy(metal);
}

void Sheet::write(const std::string& text, Rect area, Color ink, Color rim, bool column) {
    const std::u32string characters = utf8::decode(text);
    // Leaves before the divisions by the count below.
    if (characters.empty()) return;
    cairo_set_font_face(cr_, brush());
    const double count = double(characters.size());
    // Four characters in a row of 200 by 60 get min(60, 51) = 51, and their centres lie at -76.5,
    // -25.5, 25.5 and 76.5 from the middle of the area.
    const double size =
        column ? std::min(area.width, area.height / count) : std::min(area.height, area.width / count * 1.02);
    cairo_set_font_size(cr_, size * 0.96);
    for (std::size_t i = 0; i < characters.size(); ++i) {
        const double along = (double(i) - (count - 1) / 2) * size;
        character(utf8::encode(characters[i]), area.centre() + (column ? Vec2{0, along} : Vec2{along, 0}), ink, rim,
                  size);
    }
}

std::string Sheet::pixels() const {
    // Cairo may hold back drawing; the flush brings it into the bytes before they are read.
    cairo_surface_flush(surface_);
    const unsigned char* data = cairo_image_surface_get_data(surface_);
    const int stride = cairo_image_surface_get_stride(surface_);
    const int width = cairo_image_surface_get_width(surface_), height = cairo_image_surface_get_height(surface_);
    std::string out(std::size_t(width) * std::size_t(height) * 4, '\0');
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const unsigned char* from = data + y * stride + x * 4; // blue, green, red, alpha; multiplied
            char* to = out.data() + (std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4;
            // Cairo stores colours multiplied by alpha, so they are divided again: 64 at alpha 128
            // becomes 127. Pixels with alpha 0 keep the zeros that `out` was filled with, which
            // also avoids dividing by zero.
            const int alpha = from[3];
            if (alpha == 0) continue;
            for (int i = 0; i < 3; ++i) // most are opaque, and divisions take their time
                to[i] = char(alpha == 255 ? from[2 - i] : std::min(255, from[2 - i] * 255 / alpha));
            to[3] = char(alpha);
        }
    return out;
}

void Sheet::source(Color c) { cairo_set_source_rgba(cr_, c.r / 255.0, c.g / 255.0, c.b / 255.0, c.a / 255.0); }

void Sheet::fillWith(cairo_pattern_t* pattern) {
    cairo_set_source(cr_, pattern);
    cairo_fill(cr_);
    cairo_pattern_destroy(pattern);
}

void Sheet::character(const std::string& text, Vec2 centre, Color ink, Color rim, double size) {
    cairo_text_extents_t extents;
    cairo_text_extents(cr_, text.c_str(), &extents);
    // Centres the ink itself: the bearings tell how far it starts from the writing origin, so they
    // are taken off along with half its size.
    cairo_move_to(cr_, centre.x - extents.x_bearing - extents.width / 2,
                  centre.y - extents.y_bearing - extents.height / 2);
    cairo_text_path(cr_, text.c_str());
    if (rim.a > 0) {
        source(rim);
        cairo_set_line_width(cr_, size * 0.09);
        cairo_set_line_join(cr_, CAIRO_LINE_JOIN_ROUND);
        // Keeps the path for the fill, which then covers the inner half of the rim.
        cairo_stroke_preserve(cr_);
    }
    fill(ink);
}
