/*
 * Groups single icons into rows of four and lets fillList() decide when a row is made.
 */
#include "widgets/iconRows.h"

#include "widgets/growingList.h"
#include "widgets/icons.h"

#include <algorithm>

void fillIconRows(ListView& list, std::size_t count, std::function<Ref<Widget>(std::size_t)> icon) {
    constexpr std::size_t columns = 4;
    // Rounds up: 10 icons give (10 + 3) / 4 = 3 rows, and the last holds icons 8 and 9.
    fillList(list, (count + columns - 1) / columns, [count, icon = std::move(icon)](std::size_t line) {
        Ref<Panel> row = make<Panel>();
        row->setSize({520, 110});
        row->setArrangement({.flow = Flow::row, .gap = 40});
        const std::size_t first = line * columns;
        for (std::size_t i = first; i < std::min(first + columns, count); ++i) {
            Ref<Widget> one = icon(i);
            // An empty panel of the same size keeps the following icons in their columns.
            if (!one) {
                one = make<Panel>();
                one->setSize({iconSide, iconSide});
            }
            row->add(one);
        }
        return row;
    });
}
