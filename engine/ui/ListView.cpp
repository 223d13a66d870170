/*
 * Keeps a scrolling list of widgets: rows_ holds their order, while inner() has them as children.
 * Rows come in through insert() and leave through removeRow() or clear(), which keep both in step.
 * placeContent() sizes the rows and sets them one after another along the axis, scrollToRow()
 * works from the boxes this gives them, and heard() turns touches into row numbers.
 */
#include "engine/ui/Arranger.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <ranges>
#include <stdexcept>

ListView::ListView(Axis axis) : ScrollView(axis) {}

// ---- rows -----------------------------------------------------------------------------------------------------------

Widget& ListView::append(Ref<Widget> row) { return insert(count(), row); }

Widget& ListView::insert(int index, Ref<Widget> row) {
    // An index out of range is clamped: -1 puts the row first, a number past the end puts it last.
    rows_.insert(rows_.begin() + std::clamp(index, 0, count()), row);
    row->place(); // afresh, wherever it stood before
    inner().add(row);
    return *row;
}

void ListView::removeRow(int index) {
    // row() throws on a bad index before anything changes, and this reference keeps the widget
    // alive once rows_ has let go of it.
    const Ref<Widget> gone = &row(index);
    rows_.erase(rows_.begin() + index);
    gone->removeFromParent();
}

void ListView::clear() {
    // rows_ is emptied first, so code that runs while the rows are taken out finds an empty list.
    const auto gone = std::exchange(rows_, {});
    for (const Ref<Widget>& row : std::views::reverse(gone)) row->removeFromParent();
    stopGlide();
    setOffset(0);
}

Widget& ListView::row(int index) const {
    if (index < 0 || index >= count())
        throw std::out_of_range("the list \"" + name + "\" has no row " + std::to_string(index));
    return *rows_[std::size_t(index)];
}

int ListView::indexOf(const Widget& row) const {
    const auto found = std::ranges::find(rows_, &row, &Ref<Widget>::get);
    return found == rows_.end() ? -1 : int(found - rows_.begin());
}

Widget& ListView::appendModel() { return insertModel(count()); }

Widget& ListView::insertModel(int index) {
    if (!model_) throw std::logic_error("the list \"" + name + "\" has no model for its rows");
    return insert(index, model_->clone());
}

// ---- place ----------------------------------------------------------------------------------------------------------

void ListView::setGap(double gap) {
    gap_ = gap;
    arranger.note(inner());
}

void ListView::placeContent() {
    const Size own = Node::size();
    // The whole length must be known before any row is placed, as an upright list counts down from
    // the top. With a gap of 10 and rows 40 and 60 high, whole is 110, and the rows stand at 70
    // and 0.
    double whole = gap_ * std::max(count() - 1, 0);
    for (const Ref<Widget>& row : rows_) {
        Arranger::resize(*row, own);
        whole += length(row->size());
    }
    const bool upright = axis() == Axis::vertical;
    setInnerSize(upright ? Size{own.width, whole} : Size{whole, own.height});

    double done = 0;
    for (const Ref<Widget>& row : rows_) {
        const Size size = row->size();
        if (upright)
            Arranger::moveTo(*row, (own.width - size.width) / 2, innerSize().height - done - size.height);
        else
            Arranger::moveTo(*row, done, (own.height - size.height) / 2);
        done += length(size) + gap_;
    }
}

void ListView::scrollToRow(int index, double seconds) {
    const Rect box = row(index).box();
    // Boxes are measured from the bottom, the offset of an upright list from the top.
    const double from = axis() == Axis::vertical ? innerSize().height - box.top() : box.x;
    const double to = from + length(box.size()), window = length(size());
    if (from < offset()) return scrollToOffset(from, seconds);
    // A row wholly in view moves nothing. In a window of 100 at offset 0, a row from 50 to 110
    // scrolls to 10.
    if (to > offset() + window) scrollToOffset(to - window, seconds);
}

// ---- touch ----------------------------------------------------------------------------------------------------------

void ListView::onRow(std::function<void(int, TouchPhase)> function) {
    rowTouch_ = function ? std::make_shared<std::function<void(int, TouchPhase)>>(std::move(function)) : nullptr;
}

void ListView::heard(TouchPhase phase, const Touch& touch) {
    if (phase == TouchPhase::began) {
        const auto found = std::ranges::find_if(rows_, [&touch](const Ref<Widget>& row) {
            return row->isVisible() && row->worldBox().contains(touch.point);
        });
        touchedRow_ = found == rows_.end() ? nullptr : found->get();
    }
    // Looked up again for each phase, since rows may have come or gone during the touch; a row no
    // longer in the list gives -1 and no call.
    const int index = touchedRow_ ? indexOf(*touchedRow_) : -1;
    // The local copy of the pointer keeps the function alive even if it calls onRow() and replaces
    // itself.
    if (const auto function = rowTouch_; function && index >= 0) (*function)(index, phase);
}

Ref<Node> ListView::makeTwin() const {
    auto twin = make<ListView>(axis());
    twin->setSize(size());
    twin->setScrollable(isScrollable());
    twin->gap_ = gap_;
    twin->model_ = model_;
    for (const Ref<Widget>& row : rows_) twin->append(row->clone());
    twin->setOffset(offset());
    return twin;
}
