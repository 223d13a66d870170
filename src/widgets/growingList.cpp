/*
 * Makes list rows in portions, so a long list doesn't cost all its rows at once. fillList() clears
 * the list, makes the first portion, adds more until the view can scroll, and leaves the rest to
 * the scroll handler. The number of rows in the list is the only record of progress. refillList()
 * runs the same course but restores the position.
 */
#include "widgets/growingList.h"

#include "engine/scene/Action.h"

#include <algorithm>

// From the top of the inner area down to the lower edge of the last row.
static double heightOfRows(const ListView& list) {
    return list.count() == 0 ? 0 : list.innerSize().height - list.row(list.count() - 1).box().y;
}

void fillList(ListView& list, std::size_t count, MakeRow row, std::size_t atOnce) {
    constexpr std::size_t step = 8;
    // The next index is the present row count, so rows must not be added or removed elsewhere
    // meanwhile. With 20 in all, the list grows from 8 to 16 to 20.
    const auto grow = [&list, count, row = std::move(row)](std::size_t more) {
        const std::size_t end = std::min(std::size_t(list.count()) + more, count);
        while (std::size_t(list.count()) < end) list.append(row(std::size_t(list.count())));
    };
    Widget* hostess = list.parent() ? list.parent()->find<Widget>("pl_hostess") : nullptr;
    Widget* arrow = list.parent() ? list.parent()->find<Widget>("img_more") : nullptr;
    // A refill finds the arrow turning already and must not add a second turn.
    if (arrow && arrow->actionCount() == 0) arrow->run(forever(rotateBy(0.5, 90)));
    const auto showArrow = [&list, arrow, count] {
        if (arrow) arrow->setVisible(std::size_t(list.count()) < count);
    };
    list.clear();
    list.setOffset(0);
    grow(atOnce);
    while (std::size_t(list.count()) < count && list.scrollRange() <= 0) grow(step); // a tall screen shows more
    showArrow();
    if (hostess) { // the page may get its size later
        const auto showHostess = [&list, hostess](double) {
            hostess->setVisible(heightOfRows(list) + hostess->size().height <= list.size().height);
        };
        showHostess(0);
        hostess->onUpdate(showHostess);
    }
    list.onScroll([grow, showArrow](ScrollEvent event) {
        using enum ScrollEvent;
        if (event == reachedBottom || event == bouncedBottom || event == reachedRight || event == bouncedRight)
            grow(step);
        showArrow();
    });
}

// Offset and row count are read first because fillList() resets both. As many rows as before are
// made at once, so that the old place exists again; if fewer remain, the offset stops at the new
// end.
void refillList(ListView& list, std::size_t count, MakeRow row) {
    const double offset = list.offset();
    const std::size_t rows = std::size_t(list.count());
    fillList(list, count, std::move(row), rows);
    list.setOffset(std::min(offset, list.scrollRange()));
}
