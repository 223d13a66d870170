#pragma once

#include "engine/ui/Widget.h"

// Shows equal cells as large as the grid's parent allows, in as many columns as that takes. For few cells that a tall
// screen would leave in a corner:
//
//   growCells(get<Panel>("pl_enemies"), 6);
void growCells(Panel& grid, double gap);
