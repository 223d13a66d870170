#pragma once

#include "engine/base/geometry.h"

#include <random>

class Sheet;
struct Painting;

// Where a screen takes place, painted from edge to edge. `ground` is the colour of the air, `ink` that of what stands
// in it, `frame` that of its lights; `seed` varies the land.
namespace vistas {

void mountains(Sheet& sheet, const Painting& painting); // in the mist, under a red sun
void garden(Sheet& sheet, const Painting& painting);    // of a palace by night: halls, blossoms, a pond
void pagoda(Sheet& sheet, const Painting& painting);    // where a high tower begins, above the clouds
void storey(Sheet& sheet, const Painting& painting);    // one floor of it; they stand on each other
void court(Sheet& sheet, const Painting& painting);     // banners and drums before a gate: here is fought
void treasury(Sheet& sheet, const Painting& painting);  // curtains, columns, and light from above
void feast(Sheet& sheet, const Painting& painting);     // a town by the river on a festival's night (see its figure)
void lair(Sheet& sheet, const Painting& painting);      // rocks around a glow
void chart(Sheet& sheet, const Painting& painting);     // a campaign's map on parchment
void range(Sheet& sheet, const Painting& painting);     // hills before a clear sky, to ride past; both ends meet
void clouds(Sheet& sheet, const Painting& painting);    // a bank of them; all else is clear
void ripples(Sheet& sheet, const Painting& painting);   // a river between green hills

// Hills, pines, a pagoda and a boat in thin ink, hardly darker than the paper; the upper edge stays clear.
void inkLand(Sheet& sheet, Color paper, std::uint32_t seed);

// A skyline that breaks in two halves, and each half again, as rock does.
void ridge(Sheet& sheet, double base, double height, Color colour, std::mt19937& random, bool endsMeet = false);

} // namespace vistas
