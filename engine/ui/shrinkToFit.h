#pragma once

#include "engine/text/Label.h"

// Gives a label a box in its parent. A text that is too wide is written smaller, so that no word is cut; one that wraps
// has its lines broken at the box.
void shrinkToFit(Label& label, Rect box);
