#pragma once

class Sheet;
struct Painting;

// Writing, small signs, and what blows are made of. Most of it is light in the colour of `ground`.
namespace marks {

void word(Sheet& sheet, const Painting& painting);
void glyph(Sheet& sheet, const Painting& painting); // a character over a blow

void arrow(Sheet& sheet, const Painting& painting); // points right
void hand(Sheet& sheet, const Painting& painting);  // its finger points to the upper left
void cross(Sheet& sheet, const Painting& painting); // closes a dialog
void check(Sheet& sheet, const Painting& painting);
void outline(Sheet& sheet, const Painting& painting);
void lightning(Sheet& sheet, const Painting& painting);
void plain(Sheet& sheet, const Painting& painting);

void ring(Sheet& sheet, const Painting& painting);  // drawn by a brush
void wheel(Sheet& sheet, const Painting& painting); // the eight trigrams: it turns under whatever is made
void glow(Sheet& sheet, const Painting& painting);
void star(Sheet& sheet, const Painting& painting);
void ray(Sheet& sheet, const Painting& painting);    // one of them, from below
void rays(Sheet& sheet, const Painting& painting);   // around the middle
void streak(Sheet& sheet, const Painting& painting); // points up

void slash(Sheet& sheet, const Painting& painting);
void shard(Sheet& sheet, const Painting& painting);
void flame(Sheet& sheet, const Painting& painting);
void bolt(Sheet& sheet, const Painting& painting);
void cloud(Sheet& sheet, const Painting& painting);
void petal(Sheet& sheet, const Painting& painting);

} // namespace marks
