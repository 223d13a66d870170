#pragma once

#include "engine/ui/Scroll.h"

#include <functional>

// Pages in a ring, which the player turns without end: the one in view and its two neighbours are there, each other one
// is made when its turn comes. The page that the layout holds is the model of all.
//
//   EndlessPager beauties_{get<PageView>("pvw_beauties"), [this](Widget& page, int index) { fill(page, index); },
//                          [this](int index) { showInfo(index); }};
//   beauties_.open(int(roster_.size()), 0);
//   button("btn_next", [this] { beauties_.next(); });
class EndlessPager {
public:
    using Fill = std::function<void(Widget& page, int index)>;
    using Turned = std::function<void(int index)>; // also once the pager has opened

    EndlessPager(PageView& view, Fill fill, Turned turned = {});
    EndlessPager(const EndlessPager&) = delete;
    EndlessPager& operator=(const EndlessPager&) = delete;

    void open(int count, int index);
    void refill(); // the three pages, after a change of what they show
    void next() { turn(2); }
    void previous() { turn(0); }
    int current() const { return current_; } // from 0; -1 while there are no pages
    Widget& page() const { return view_.page(1); }
    bool isAtRest() const { return current_ >= 0 && view_.offset() == view_.size().width; } // it is clear who is meant

private:
    int wrapped(int index) const { return (index + count_) % count_; }
    Ref<Widget> makePage(int index) const;
    void turn(int page);
    void turned(int page);

    PageView& view_;
    Ref<Widget> model_;
    Fill fill_;
    Turned turned_;
    int count_ = 0, current_ = -1;
};
