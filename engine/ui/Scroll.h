#pragma once

#include "engine/scene/Action.h"
#include "engine/ui/Widget.h"

#include <functional>
#include <memory>

enum class Axis { vertical, horizontal };

enum class ScrollEvent {
    moved,
    reachedTop,
    reachedBottom,
    reachedLeft,
    reachedRight,
    bouncedTop,
    bouncedBottom,
    bouncedLeft,
    bouncedRight, // pulled beyond an end, or thrown against it: once for each pull, also when all fits
    rested
};

// A window on a larger area that a finger moves. A drag that starts on a button within it scrolls and cancels the
// button; with one view inside another the direction of the drag decides which of them scrolls.
class ScrollView : public Widget {
public:
    explicit ScrollView(Axis axis = Axis::vertical);

    Widget& inner() const { return *inner_; } // what moves; children belong here
    Size innerSize() const;
    void setInnerSize(Size size); // never smaller than the view

    // How far it is scrolled from the top or the left: 0 to scrollRange(). Set inside an event, it moves the content
    // without a visible jump and without another event.
    double offset() const { return offset_; }
    void setOffset(double offset);
    double scrollRange() const;
    double percent() const; // 0 at the top or left, 100 at the end
    void jumpToPercent(double percent);
    void scrollToPercent(double percent, double seconds);
    void scrollToOffset(double offset, double seconds);

    void onScroll(std::function<void(ScrollEvent)> function);
    void setScrollable(bool on) { scrollable_ = on; }
    bool isScrollable() const { return scrollable_; }
    Axis axis() const { return axis_; }
    std::string kind() const override { return "scroll"; }

protected:
    Ref<Node> makeTwin() const override;
    bool isOwnPart(const Node& node) const override { return &node == inner_.get(); }
    void visit(Canvas& canvas) override;
    bool clips() const override { return true; }
    void onSizeChanged() override;
    double length(Size size) const { return axis_ == Axis::vertical ? size.height : size.width; }

    // Lists and page views place what lies within.
    virtual bool placesContent() const { return false; }
    virtual void placeContent() {}

    virtual void heard(TouchPhase, const Touch&) {} // a touch on something within
    virtual void fingerDown();
    virtual void released(double speed); // after a drag; units a second
    virtual void rested() { tell(ScrollEvent::rested); }
    void tell(ScrollEvent event);
    void glideTo(double offset, double seconds);
    void stopGlide();
    void shift(double distance) { offset_ += distance; } // along with the content, so that nothing seems to move
    bool isMoving() const { return isDragged_ || glide_; }

private:
    friend class Widget; // the touched one hands its touch over when it becomes a drag
    struct Inner;
    struct Pull { // of the finger
        double time, distance;
    };
    bool wantsDrag(const Touch& touch) const;
    void drag(const Touch& touch);
    void letGo();
    void loseFinger(); // what it touched is gone
    void moveTo(double offset);
    void placeInner();

    Ref<Widget> inner_;
    Size wantedInner_;
    Axis axis_;
    double offset_ = 0;
    bool scrollable_ = true, isDragged_ = false;
    int beyond_ = 0; // the end that this pull has gone beyond: -1, 1
    std::vector<Pull> pulls_;
    Weak<Action> glide_;
    std::shared_ptr<std::function<void(ScrollEvent)>> event_;
};

// Rows below or beside each other, placed by the list before anybody sees them or asks where they are.
class ListView : public ScrollView {
public:
    explicit ListView(Axis axis = Axis::vertical);

    Widget& append(Ref<Widget> row);
    Widget& insert(int index, Ref<Widget> row);
    void removeRow(int index);
    void clear();
    int count() const { return int(rows_.size()); }
    Widget& row(int index) const;         // from 0; throws outside
    int indexOf(const Widget& row) const; // -1: none of its own
    void setGap(double gap);
    void scrollToRow(int index, double seconds); // into view; 0 seconds jumps

    // A copy of the model makes a new row; the layout file may hold the model as the list's child "model".
    void setModel(Ref<Widget> model) { model_ = model; }
    Widget& appendModel();
    Widget& insertModel(int index);

    // A touch on a row, told before the row's own button hears of the same phase.
    void onRow(std::function<void(int index, TouchPhase phase)> function);
    std::string kind() const override { return "list"; }

protected:
    Ref<Node> makeTwin() const override;
    bool placesContent() const override { return true; }
    void placeContent() override;
    void heard(TouchPhase phase, const Touch& touch) override;

private:
    Weak<Widget> touchedRow_;
    std::vector<Ref<Widget>> rows_;
    Ref<Widget> model_;
    double gap_ = 0;
    std::shared_ptr<std::function<void(int, TouchPhase)>> rowTouch_;
};

// Pages side by side, one of them in view.
class PageView : public ScrollView {
public:
    PageView();
    Widget& addPage(Ref<Widget> page);
    Widget& insertPage(int index, Ref<Widget> page);
    void removePage(int index);
    void clear();
    int count() const { return int(pages_.size()); }
    Widget& page(int index) const; // from 0
    int current() const { return current_; }
    void scrollToPage(int index);                           // ends in onTurned, like a swipe
    void jumpToPage(int index);                             // at once, ends a running turn, and tells onTurned as well
    void onTurned(std::function<void(int index)> function); // at rest; pages may be added and removed inside
    std::string kind() const override { return "pages"; }

protected:
    Ref<Node> makeTwin() const override;
    bool placesContent() const override { return true; }
    void placeContent() override;
    void onSizeChanged() override;
    void fingerDown() override {} // a turn goes on until the finger drags
    void released(double speed) override;
    void rested() override;

private:
    double offsetOf(int index) const { return Node::size().width * index; }
    std::vector<Ref<Widget>> pages_;
    int current_ = 0;
    std::shared_ptr<std::function<void(int)>> turned_;
};
