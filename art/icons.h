#pragma once

class Sheet;
struct Painting;

// Cards with what lies on them, and the round signs that lead somewhere. A painting's figure is what they show.
namespace icons {

void frame(Sheet& sheet, const Painting& painting);    // of a card
void edge(Sheet& sheet, const Painting& painting);     // light along it
void vignette(Sheet& sheet, const Painting& painting); // darkness that leaves the middle free
void cardBack(Sheet& sheet, const Painting& painting);
void lock(Sheet& sheet, const Painting& painting);
void lockedCard(Sheet& sheet, const Painting& painting);

void item(Sheet& sheet, const Painting& painting);  // a thing on a cushion of its colour
void badge(Sheet& sheet, const Painting& painting); // the same, round and edged with gold
void thingAlone(Sheet& sheet, const Painting& painting);
void die(Sheet& sheet, const Painting& painting);
void stamp(Sheet& sheet, const Painting& painting); // a seal pressed on what is done

void medal(Sheet& sheet, const Painting& painting); // a badge with a ribbon below
void tag(Sheet& sheet, const Painting& painting);   // and with its words on the ribbon
void entry(Sheet& sheet, const Painting& painting); // the way to a place of its own

} // namespace icons
