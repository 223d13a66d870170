#pragma once

#include "engine/ui/Scroll.h"

#include <functional>

// Fills a list whose rows are made as the player comes to them: at once what fills the view, more at each pull at the
// end. A picture "img_more" beside the list turns while more wait; the piece "hostess" fills what a short list leaves.

using MakeRow = std::function<Ref<Widget>(std::size_t index)>;
void fillList(ListView& list, std::size_t count, MakeRow row, std::size_t atOnce = 8);
void refillList(ListView& list, std::size_t count, MakeRow row); // after a change: it stays where the player was
