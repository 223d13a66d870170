/*
 * Turns small path texts into glowing emblems. The painting's kind picks an outline from the
 * table, draw() reads it step by step into the cairo path, and paint() repeats that around the
 * middle where the outline asks for it. Only then is the gathered path filled, once, so that inner
 * outlines become holes.
 */
#include "art/emblems.h"

#include "art/Sheet.h"
#include "art/paint.h"

#include <map>
#include <numbers>
#include <sstream>

namespace {

// Outlines on a field of 100 by 100, from its upper left corner: M moves, L draws a line, C a curve, Z closes. What
// lies within another outline is cut out. *5 repeats the whole five times around the middle.
const std::map<std::string, const char*> outlines{
    {"shaft",
     "M47 30 L53 30 L53 82 L47 82 Z M50 0 L68 36 L50 27 L32 36 Z M50 72 L66 88 L66 100 L50 86 L34 100 L34 88 Z"},
    {"archer", "M46 0 L66 13 L26 13 Z M36 14 C36 27 56 27 56 14 Z M32 27 L60 27 L70 100 L22 100 Z "
               "M60 30 L88 30 L88 36 L62 40 Z M80 2 C106 20 106 48 80 66 L80 60 C96 46 96 22 80 8 Z"},
    {"axe",
     "M46 18 L54 18 L54 100 L46 100 Z M54 12 C80 0 98 24 92 58 C82 42 68 42 54 48 Z M46 16 L28 26 L28 40 L46 46 Z"},
    {"flag", "M28 0 L35 0 L35 100 L28 100 Z M35 6 C56 -2 66 18 94 8 L84 30 L94 54 C68 62 56 44 35 54 Z"},
    {"bee", "M50 18 C64 18 62 80 50 92 C38 80 36 18 50 18 Z M46 42 C20 4 -6 34 44 60 Z M54 42 C80 4 106 34 56 60 Z"},
    {"chain", "M50 0 C78 0 78 54 50 54 C22 54 22 0 50 0 Z M50 12 C62 12 62 42 50 42 C38 42 38 12 50 12 Z "
              "M50 60 C78 60 78 100 50 100 C22 100 22 60 50 60 Z M50 70 C62 70 62 90 50 90 C38 90 38 70 50 70 Z"},
    {"claw", "M14 4 C36 36 36 70 12 98 C50 72 50 32 14 4 Z M44 0 C66 34 66 72 42 100 C80 72 80 30 44 0 Z "
             "M74 6 C92 38 92 68 72 94 C102 68 102 34 74 6 Z"},
    {"drum", "M12 24 C12 6 88 6 88 24 L88 76 C88 94 12 94 12 76 Z M24 25 C24 16 76 16 76 25 C76 34 24 34 24 25 Z"},
    {"eye", "M0 50 C26 12 74 12 100 50 C74 88 26 88 0 50 Z M30 50 C30 24 70 24 70 50 C70 76 30 76 30 50 Z "
            "M42 50 C42 40 58 40 58 50 C58 60 42 60 42 50 Z"},
    {"feather", "M52 0 C90 20 86 64 54 92 L54 100 L47 100 L47 90 C14 62 18 20 52 0 Z M50 22 L54 78 L47 78 Z"},
    {"flower", "*5 M50 47 C26 30 32 4 50 2 C68 4 74 30 50 47 Z"},
    {"ghost", "M50 2 C82 2 86 36 84 60 C84 78 92 88 98 98 C82 98 76 86 68 94 C60 102 52 88 46 96 C36 104 24 92 8 98 "
              "C20 80 14 64 16 46 C18 18 30 2 50 2 Z M36 34 L44 44 L36 54 L28 44 Z M62 34 L70 44 L62 54 L54 44 Z"},
    {"hammer", "M18 6 L82 6 L90 18 L90 34 L82 46 L18 46 L10 34 L10 18 Z M45 46 L55 46 L55 100 L45 100 Z"},
    {"horseshoe", "M18 98 C-8 50 8 2 50 2 C92 2 108 50 82 98 L66 90 C86 54 78 22 50 22 C22 22 14 54 34 90 Z"},
    {"lantern", "M40 2 L60 2 L60 12 L40 12 Z M30 14 L70 14 C94 30 94 62 70 78 L30 78 C6 62 6 30 30 14 Z "
                "M44 20 L56 20 L56 72 L44 72 Z M47 80 L53 80 L56 100 L44 100 Z"},
    {"moon", "M64 2 C28 6 8 36 18 68 C28 94 62 104 88 84 C58 86 38 66 40 42 C41 24 50 12 64 2 Z"},
    {"note",
     "M58 4 L67 4 L67 74 C67 94 32 98 32 79 C32 64 50 62 58 68 Z M67 4 C86 14 92 28 84 46 C82 32 76 26 67 25 Z"},
    {"rock", "M30 10 L64 4 L90 28 L96 62 L72 92 L36 96 L8 70 L6 36 Z M34 24 L58 20 L46 50 L22 46 Z"},
    {"scroll", "M14 10 L86 10 L86 22 L78 22 L78 78 L86 78 L86 90 L14 90 L14 78 L22 78 L22 22 L14 22 Z "
               "M34 32 L66 32 L66 38 L34 38 Z M34 47 L66 47 L66 53 L34 53 Z M34 62 L66 62 L66 68 L34 68 Z"},
    {"shield",
     "M50 0 L92 12 C94 56 80 86 50 100 C20 86 6 56 8 12 Z M50 16 L78 24 C80 54 70 74 50 84 C30 74 20 54 22 24 Z"},
    {"spear", "M50 0 L64 28 L54 38 L54 100 L46 100 L46 38 L36 28 Z M30 50 L46 42 L54 42 L70 50 L50 54 Z"},
    {"sword", "M50 0 L61 14 L58 66 L42 66 L39 14 Z M26 66 L74 66 L74 75 L26 75 Z M45 75 L55 75 L55 98 L45 98 Z"},
    {"trigram", "*8 M35 2 L65 2 L65 8 L35 8 Z M35 12 L47 12 L47 18 L35 18 Z M53 12 L65 12 L65 18 L53 18 Z"},
    {"wave", "M0 74 C8 30 44 6 76 22 C98 34 92 60 74 60 C82 46 72 36 60 38 C42 42 40 62 56 74 C72 84 90 80 100 70 "
             "L100 92 L0 92 Z"},
    {"whirl", "M50 52 C48 40 64 38 67 52 C70 72 38 76 32 54 C24 24 62 10 82 32 C102 54 90 90 56 96 C88 80 90 50 74 40 "
              "C58 30 42 40 46 53 C48 62 58 61 57 54 C56 50 52 49 50 52 Z"},
};

// Adds to the current path and neither clears nor fills it, which lets several calls build one
// shape. The stream skips blanks, so letters and numbers need only be kept apart by spaces. A
// number that cannot be read puts the stream into failure and ends the outline there.
void draw(cairo_t* c, const char* outline) {
    std::istringstream path(outline);
    const auto next = [&path] {
        double number = 0;
        path >> number;
        return number;
    };
    for (char step = 0; path >> step;) {
        // Has no numbers after it and so must be dealt with before any are read; otherwise the
        // next letter would be taken for a number and the rest of the outline lost.
        if (step == 'Z') {
            cairo_close_path(c);
            continue;
        }
        // Declared one after another, so they are read in this order. As arguments of a single
        // call, the order of the two reads would be left to the compiler.
        const double x = next(), y = next();
        if (step == 'M') cairo_move_to(c, x, y);
        if (step == 'L') cairo_line_to(c, x, y);
        if (step != 'C') continue;
        // For a curve the pair already read is the first control point: C 36 27 56 27 56 14 bends
        // by (36, 27) and (56, 27) and ends at (56, 14).
        const double x2 = next(), y2 = next(), x3 = next(), y3 = next();
        cairo_curve_to(c, x, y, x2, y2, x3, y3);
    }
}

} // namespace

bool emblems::exists(const std::string& name) { return outlines.contains(name); }

void emblems::paint(Sheet& s, const Painting& p) {
    cairo_t* const c = s.cr();
    // Throws for a kind that is not in the table, so exists() has to be asked first.
    const char* outline = outlines.at(p.kind);
    // One digit is read after the star, which allows at most nine repeats: for "*5" it is '5' -
    // '0' = 5. The two characters are skipped when the outline is drawn.
    const int times = outline[0] == '*' ? outline[1] - '0' : 1;
    cairo_save(c);
    cairo_translate(c, s.w / 2.0, s.h / 2.0);
    // The field of 100 is spread over 100/104 of the sheet, which leaves a margin of 2 units on
    // each side: 4 on a sheet of 208. Width and height scale apart, so a sheet that is not square
    // stretches the emblem.
    cairo_scale(c, s.w / 104.0, s.h / 104.0);
    for (int i = 0; i < times; ++i) {
        cairo_save(c);
        // Cairo applies the latest change to a point first: the field is moved so that its middle
        // is the origin, then turned, then scaled and put at the middle of the sheet. With five
        // repeats each is turned by 72 degrees more.
        cairo_rotate(c, 2 * std::numbers::pi * i / times);
        cairo_translate(c, -50, -50);
        draw(c, times > 1 ? outline + 2 : outline);
        cairo_restore(c);
    }
    // Restoring resets the transformation but not the path, which cairo keeps apart from the saved
    // state. The outlines therefore stay where they were laid, and the gradient below is set in
    // the sheet's own measures.
    cairo_restore(c);
    // A point inside two outlines counts as outside, whichever way they were drawn; this opens the
    // handle of the lantern's frame and the links of the chain. It also cuts out where repeats
    // overlap. The rule belongs to the shared context, so it is set back for whatever is drawn
    // next.
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_EVEN_ODD);
    s.fillDown(lighter(p.ground, 0.75), faint(lighter(p.ground, 0.15), 0.95));
    cairo_set_fill_rule(c, CAIRO_FILL_RULE_WINDING);
}
