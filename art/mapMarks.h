#pragma once

class Sheet;
struct Painting;

// What lies on a campaign's map.
namespace mapMarks {

void mirror(Sheet& sheet, const Painting& painting); // the bronze ring round a chapter's head; `ground` is its enamel
void dart(Sheet& sheet, const Painting& painting);   // a step of the road; points up
void cloudlet(Sheet& sheet, const Painting& painting);

} // namespace mapMarks
