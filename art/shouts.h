#pragma once

class Sheet;
struct Painting;

// What flies up from a blow: thick strokes in a dark rim, bright above and deep below, so that they can be read on any
// light.
namespace shouts {

void digit(Sheet& sheet, const Painting& painting); // leans forward
void shout(Sheet& sheet, const Painting& painting); // a word; "+" or "-" behind it points an arrow up or down

} // namespace shouts
