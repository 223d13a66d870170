#pragma once

#include "engine/ui/Scroll.h"

// How a victory comes into view: the word falls like a seal, the board unrolls, the stars strike home one after
// another, and the spoils are dealt out.
namespace victoryShow {

void begin(Widget& page);
void dealSpoils(ListView& spoils);
void invite(Widget& button); // to the next stage

} // namespace victoryShow
