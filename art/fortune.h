#pragma once

class Sheet;
struct Painting;

// The wheel of fortune, in layers that a screen turns and lets blink by themselves.
namespace fortune {

void wheel(Sheet& sheet, const Painting& painting);  // eight fields, the first one at the top
void lights(Sheet& sheet, const Painting& painting); // every other lamp on its rim; turned by one, the rest
void needle(Sheet& sheet, const Painting& painting); // points up

} // namespace fortune
