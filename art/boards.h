#pragma once

class Sheet;
struct Painting;

// What screens are built of: lacquer and paper, edged with gold. Most of it stretches.
namespace boards {

void page(Sheet& sheet, const Painting& painting);  // a whole screen
void panel(Sheet& sheet, const Painting& painting); // a dialog
void slip(Sheet& sheet, const Painting& painting);  // lies on it: a row to choose
void inlay(Sheet& sheet, const Painting& painting); // lies deeper
void glass(Sheet& sheet, const Painting& painting);
void place(Sheet& sheet, const Painting& painting); // for a hero
void rim(Sheet& sheet, const Painting& painting);   // around a view
void drape(Sheet& sheet, const Painting& painting);

void header(Sheet& sheet, const Painting& painting); // a dialog's sign
void title(Sheet& sheet, const Painting& painting);  // the same with its words
void banner(Sheet& sheet, const Painting& painting);
void plate(Sheet& sheet, const Painting& painting); // under a text: fades to both sides
void ribbon(Sheet& sheet, const Painting& painting);

void button(Sheet& sheet, const Painting& painting);
void bar(Sheet& sheet, const Painting& painting);

} // namespace boards
