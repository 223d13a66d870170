#pragma once

#include "engine/ui/Scroll.h"

#include <functional>

// Small pictures four in a row, in a list 520 wide; rows further down are made as the player comes to them.

void fillIconRows(ListView& list, std::size_t count, std::function<Ref<Widget>(std::size_t index)> icon); // none: a gap
