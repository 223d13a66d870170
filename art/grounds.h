#pragma once

class Sheet;
struct Painting;

// Ground to fight on, seen from above: dark, so that light can lie on it, and without a seam where one piece follows
// another upwards. `ground` is its colour, `frame` that of the lamps at both sides, `ink` that of what grows or glows.
namespace grounds {

void earth(Sheet& sheet, const Painting& painting);     // a trodden road between tufts of grass, and fences
void wasteland(Sheet& sheet, const Painting& painting); // bare earth without an end
void meadow(Sheet& sheet, const Painting& painting);    // grass and a few flowers
void flagstones(Sheet& sheet, const Painting& painting);
void planks(Sheet& sheet, const Painting& painting); // a bridge over water, which is seen beside it
void palace(Sheet& sheet, const Painting& painting); // a carpet on tiles
void lava(Sheet& sheet, const Painting& painting);   // slabs of rock over fire
void altar(Sheet& sheet, const Painting& painting);  // signs that glow in the stone
void water(Sheet& sheet, const Painting& painting);  // also without a seam from side to side
void mist(Sheet& sheet, const Painting& painting);   // thin enough to see everything through it
void shade(Sheet& sheet, const Painting& painting);  // of a card that lies a little above it

} // namespace grounds
