#pragma once

class Sheet;
struct Painting;

// People as cards and screens show them: somebody's figure (figures.h) before a land in the colours of the nation.
namespace portraits {

void portrait(Sheet& sheet, const Painting& painting); // with the name at the side
void risen(Sheet& sheet, const Painting& painting);    // the same before a halo
void likeness(Sheet& sheet, const Painting& painting); // without the name
void head(Sheet& sheet, const Painting& painting);
void cutout(Sheet& sheet, const Painting& painting); // alone, before whatever is there

void ground(Sheet& sheet, const Painting& painting, double edge, double radius); // of a card without a figure

} // namespace portraits
