/*
 * Shows pages side by side, one to a view's width, and turns between them. A drag ends in
 * released(), which picks a page and glides to it; rested() then reads current_ back from the
 * offset, settles exactly on that page and tells the listener. Adding or removing a page moves
 * current_ and the offset together, so the two must stay in step.
 */
#include "engine/ui/Arranger.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace {
constexpr double turnSeconds = 0.3;
constexpr double swipe = 200; // units a second that turn the page, however short the way
} // namespace

PageView::PageView() : ScrollView(Axis::horizontal) {}

// ---- pages: the one in view stays in view, whatever comes or goes beside it ---------------------------------------

Widget& PageView::addPage(Ref<Widget> page) { return insertPage(count(), page); }

Widget& PageView::insertPage(int index, Ref<Widget> page) {
    index = std::clamp(index, 0, count());
    // A page put at or before the current one pushes it along by one width. Inserting at 0 while
    // page 1 is in view makes that page 2. The first page of an empty view shifts nothing.
    if (index <= current_ && count() > 0) {
        ++current_;
        shift(Node::size().width);
    }
    pages_.insert(pages_.begin() + index, page);
    page->place(); // afresh, wherever it stood before
    inner().add(page);
    arranger.finish();
    return *page;
}

void PageView::removePage(int index) {
    const Ref<Widget> gone = &page(index);
    pages_.erase(pages_.begin() + index);
    // count() is already the new number here. With three pages and the last in view, removing it
    // leaves current_ equal to count(), so the view steps back to page 1. If a middle page in view
    // goes, the next one takes its place and number.
    if (current_ > 0 && (index < current_ || current_ == count())) {
        --current_;
        shift(-Node::size().width);
    }
    gone->removeFromParent();
    arranger.finish();
}

void PageView::clear() {
    for (const Ref<Widget>& page : std::exchange(pages_, {})) page->removeFromParent();
    stopGlide();
    current_ = 0;
    setOffset(0);
}

Widget& PageView::page(int index) const {
    if (index < 0 || index >= count())
        throw std::out_of_range("the view \"" + name + "\" has no page " + std::to_string(index));
    return *pages_[std::size_t(index)];
}

void PageView::placeContent() {
    const Size own = Node::size();
    setInnerSize({own.width * count(), own.height});
    for (int i = 0; i < count(); ++i) {
        Widget& one = page(i);
        Arranger::resize(one, own);
        const Size size = one.size();
        Arranger::moveTo(one, offsetOf(i) + (own.width - size.width) / 2, (own.height - size.height) / 2);
    }
}

void PageView::onSizeChanged() {
    ScrollView::onSizeChanged();
    placeContent();
    // The old offset belongs to the old width; a view in motion is left to finish instead.
    if (!isMoving()) setOffset(offsetOf(current_));
}

// ---- turning --------------------------------------------------------------------------------------------------------

void PageView::onTurned(std::function<void(int)> function) {
    turned_ = function ? std::make_shared<std::function<void(int)>>(std::move(function)) : nullptr;
}

void PageView::scrollToPage(int index) {
    // current_ isn't touched here; it changes when rested() runs. The inner max keeps the range
    // valid for a view without pages.
    glideTo(offsetOf(std::clamp(index, 0, std::max(count() - 1, 0))), turnSeconds);
}

void PageView::jumpToPage(int index) {
    scrollToOffset(offsetOf(std::clamp(index, 0, std::max(count() - 1, 0))), 0);
    rested();
}

void PageView::released(double speed) {
    const double width = std::max(Node::size().width, 1.0);
    int target = int(std::lround(offset() / width));
    // A quick flick turns the page even when the offset rounds back to the current one: at width
    // 400, offset 90 and speed 250, page 0 gives way to page 1.
    if (target == current_ && std::abs(speed) > swipe) target += speed > 0 ? 1 : -1;
    // One release turns one page at most, however far the drag went.
    scrollToPage(std::clamp(target, current_ - 1, current_ + 1));
}

void PageView::rested() {
    const double width = std::max(Node::size().width, 1.0);
    current_ = std::clamp(int(std::lround(offset() / width)), 0, std::max(count() - 1, 0));
    setOffset(offsetOf(current_));
    ScrollView::rested();
    // Runs last, when page and offset agree, and also when the page is the same as before. The
    // copy keeps the function alive if it replaces itself.
    if (const auto function = turned_) (*function)(current_);
}

Ref<Node> PageView::makeTwin() const {
    auto twin = make<PageView>();
    twin->setSize(size());
    twin->setScrollable(isScrollable());
    for (const Ref<Widget>& page : pages_) twin->addPage(page->clone());
    // Set after the pages, which were appended behind page 0 and so left current_ at 0.
    twin->current_ = current_;
    twin->setOffset(offset());
    return twin;
}
