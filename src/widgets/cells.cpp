/*
 * Tries each number of columns for a grid of equal cells and keeps the one that lets them show
 * largest in the parent.
 */
#include "widgets/cells.h"

#include <algorithm>

// The first child's size stands for all. An empty grid has none, hence the early return.
void growCells(Panel& grid, double gap) {
    const int count = int(grid.children().size());
    if (count == 0) return;
    constexpr double largest = 1.8, worthIt = 1.1; // a column less
    const Size room = grid.parent()->size(), cell = grid.children().front()->size();
    // Unscaled size with gaps between cells only: 5 cells of width 100, gap 6, in 2 columns take 3
    // rows and 2 * 106 - 6 = 206 in width.
    const auto needs = [&](int columns) {
        const int rows = (count + columns - 1) / columns;
        return Size{columns * (cell.width + gap) - gap, rows * (cell.height + gap) - gap};
    };
    const auto scaleIn = [&](int columns) {
        const Size all = needs(columns);
        return std::min({largest, room.width / all.width, room.height / all.height});
    };
    // Starts from a single row. Fewer columns must beat the best so far by more than a tenth:
    // against 1.0, a scale of 1.08 changes nothing, 1.2 does.
    int best = count;
    for (int columns = count - 1; columns > 0; --columns)
        if (scaleIn(columns) > worthIt * scaleIn(best)) best = columns;
    grid.setArrangement({.flow = Flow::grid, .gap = gap, .columns = best, .centred = true});
    // The size is the unscaled one; the scale then brings it to the room.
    grid.setSize(needs(best));
    grid.setScale(scaleIn(best));
}
