/*
 * Shows a ring of any length through three pages, the current one in the middle and its neighbours
 * beside it, and restores that order after each turn.
 */
#include "widgets/EndlessPager.h"

#include <utility>

// The model has to be cloned before the view is cleared below, as the layout's own page goes with
// it.
EndlessPager::EndlessPager(PageView& view, Fill fill, Turned turned)
    : view_(view), model_(view.page(0).clone()), fill_(std::move(fill)), turned_(std::move(turned)) {
    view_.clear();
    view_.onTurned([this](int page) { this->turned(page); });
}

void EndlessPager::open(int count, int index) {
    view_.clear();
    count_ = count;
    current_ = count > 0 ? wrapped(index) : -1;
    if (count == 0) return;
    // Neighbours wrap round: with 5 pages and 0 current, they are 4 and 1. With a single page all
    // three show index 0.
    for (const int beside : {-1, 0, 1}) view_.addPage(makePage(current_ + beside));
    view_.setScrollable(count > 1);
    view_.jumpToPage(1);
}

void EndlessPager::refill() {
    for (int page = 0; page < view_.count(); ++page) fill_(view_.page(page), wrapped(current_ + page - 1));
}

Ref<Widget> EndlessPager::makePage(int index) const {
    Ref<Widget> page = model_->clone();
    fill_(*page, wrapped(index));
    return page;
}

void EndlessPager::turn(int page) {
    if (count_ > 1) view_.scrollToPage(page);
}

// The page in view is the middle one again as soon as a turn has come to rest.
void EndlessPager::turned(int page) {
    if (count_ == 0) return;
    // Page 1 is the current one, so of 5 pages, a turn from 4 to page 2 gives 5, wrapped to 0. The
    // far page is then dropped and a new one made on the side of the turn, which puts the page in
    // view back at 1.
    current_ = wrapped(current_ + page - 1);
    if (page == 0) {
        view_.removePage(2);
        view_.insertPage(0, makePage(current_ - 1));
    } else if (page == 2) {
        view_.removePage(0);
        view_.addPage(makePage(current_ + 1));
    }
    if (turned_) turned_(current_);
}
