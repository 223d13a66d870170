/*
 * Moves a larger content widget behind a clipped window, following a finger or gliding alone. The
 * touched widget asks wantsDrag, feeds drag, and ends with letGo or loseFinger; both lead to
 * released, which picks a glide that ends in rested. Drags and glides go through moveTo, which
 * tells the events, while setOffset and setInnerSize move the content silently. All of them share
 * offset_, which may lie outside 0 to scrollRange() while a finger pulls or the content springs
 * back.
 */
#include "engine/base/clock.h"
#include "engine/draw/Canvas.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace {

constexpr double dragStart = 10;               // units before a touch becomes a drag
constexpr double pullShare = 0.4;              // how far the content follows a finger beyond its end
// A throw covers speed / friction: 2600 units a second carry the content 1000 units.
constexpr double friction = 2.6;               // a second
constexpr double slowest = 60, fastest = 4000; // of what glides on, in units a second
constexpr double overshoot = 40;               // of what glides against an end, before it springs back
constexpr double speedTime = 0.1;              // the last part of a drag that counts for it

} // namespace

// Leaves the arranging of its children to the view when that places its content itself. lineUp
// uses view() unchecked, so it may run only where linesUp has answered true.
struct ScrollView::Inner : Widget {
    ScrollView* view() const { return dynamic_cast<ScrollView*>(parent()); }
    bool linesUp() const override { return view() && view()->placesContent(); }
    void lineUp() override { view()->placeContent(); }
    void visit(Canvas& canvas) override;
};

// A list draws the rows in view alone, and for what may reach beyond its row one more at each end.
void ScrollView::Inner::visit(Canvas& canvas) {
    // Shows the rows again when the visit is left, also by an exception.
    struct Hidden {
        ~Hidden() {
            for (Node* row : rows) row->setVisible(true);
        }
        std::vector<Node*> rows;
    } hidden;
    if (const auto* list = dynamic_cast<const ListView*>(view())) {
        static_cast<void>(size()); // rows that have just come find their places first
        const Size window = list->size();
        const Vec2 corner = position();
        for (const Ref<Node>& row : children()) {
            const Rect box = row->box();
            // In the content's coordinates the window begins at -corner. With a window 300 high on
            // content 1000 high at offset 0, corner.y is -700: a row from 600 to 700 still counts
            // as near, one from 500 to 600 doesn't.
            const bool isNear = box.right() + box.width > -corner.x && box.x - box.width < window.width - corner.x &&
                                box.top() + box.height > -corner.y && box.y - box.height < window.height - corner.y;
            // Rows that are already invisible aren't recorded, or the destructor would show them.
            if (isNear || !row->isVisible()) continue;
            row->setVisible(false);
            hidden.rows.push_back(row.get());
        }
    }
    Widget::visit(canvas);
}

ScrollView::ScrollView(Axis axis) : inner_(make<Inner>()), axis_(axis) {
    inner_->setAnchor({0, 0});
    add(inner_);
    // The view has no touch function, so without this a drag that starts between its children
    // would find nothing to hold it.
    setTouchable(true);
}

// ---- place ----------------------------------------------------------------------------------------------------------

Size ScrollView::innerSize() const { return inner_->size(); }

// The wanted size is kept apart from the one in use, so that a later resize of the view starts
// from it. 200 wanted in a view 300 high gives content of 300; when the view shrinks to 150, the
// content becomes 200 and can scroll by 50.
void ScrollView::setInnerSize(Size size) {
    wantedInner_ = size;
    const Size own = Node::size();
    inner_->setSize({std::max(size.width, own.width), std::max(size.height, own.height)});
    if (!isMoving()) offset_ = std::clamp(offset_, 0.0, scrollRange()); // a pull beyond an end goes on
    placeInner();
}

void ScrollView::onSizeChanged() {
    setInnerSize(wantedInner_);
    // setInnerSize gets the content noted only if its size changes; this covers a change of the
    // window alone.
    arranger.note(*inner_);
}

// The content hangs from the top, or begins at the left.
void ScrollView::placeInner() {
    // y grows upwards. A view 300 high with content 1000 high has low = -700: offset 0 puts the
    // two tops together, offset 700 puts the content at y 0, with the bottoms together.
    const double low = Node::size().height - inner_->Node::size().height;
    inner_->setPosition(axis_ == Axis::vertical ? Vec2{0, low + offset_} : Vec2{-offset_, low});
}

double ScrollView::scrollRange() const { return std::max(length(innerSize()) - length(Node::size()), 0.0); }
double ScrollView::percent() const { return scrollRange() > 0 ? offset_ / scrollRange() * 100 : 0; }

void ScrollView::setOffset(double offset) {
    offset_ = std::clamp(offset, 0.0, scrollRange());
    placeInner();
}

void ScrollView::jumpToPercent(double percent) { scrollToPercent(percent, 0); }
void ScrollView::scrollToPercent(double percent, double seconds) {
    scrollToOffset(percent / 100 * scrollRange(), seconds);
}

void ScrollView::scrollToOffset(double offset, double seconds) {
    offset = std::clamp(offset, 0.0, scrollRange());
    if (seconds > 0) return glideTo(offset, seconds);
    // A jump ends a running glide without rested, and tells moved alone, and that only if the
    // offset changes.
    stopGlide();
    if (offset == offset_) return;
    setOffset(offset);
    tell(ScrollEvent::moved);
}

// ---- movement -------------------------------------------------------------------------------------------------------

void ScrollView::onScroll(std::function<void(ScrollEvent)> function) {
    event_ = function ? std::make_shared<std::function<void(ScrollEvent)>>(std::move(function)) : nullptr;
}

void ScrollView::tell(ScrollEvent event) {
    // The copy keeps the function alive while it runs, even if it calls onScroll to replace
    // itself.
    if (const auto function = event_) (*function)(event);
}

void ScrollView::moveTo(double offset) {
    // Both are read before any event, so a listener that shifts the content doesn't change which
    // events follow. From 5 to -3 in a vertical view: moved, reachedTop, bouncedTop; from there on
    // to -8: moved alone.
    const double end = scrollRange(), before = offset_;
    for (const double edge : {0.0, end}) // sums of small steps miss it by a hair
        if (std::abs(offset - edge) < 1e-6) offset = edge;
    if (offset == before) return;
    offset_ = offset;
    placeInner();
    tell(ScrollEvent::moved);
    const bool upright = axis_ == Axis::vertical;
    if (before > 0 && offset <= 0) tell(upright ? ScrollEvent::reachedTop : ScrollEvent::reachedLeft);
    if (before < end && offset >= end) tell(upright ? ScrollEvent::reachedBottom : ScrollEvent::reachedRight);
    const int beyond = offset < 0 ? -1 : offset > end ? 1 : 0;
    // Coming back inside leaves beyond_ as it is, so crossing the same end again in one pull is
    // not told twice. The next drag sets it to 0.
    if (beyond == 0 || beyond == std::exchange(beyond_, beyond)) return;
    if (beyond < 0) tell(upright ? ScrollEvent::bouncedTop : ScrollEvent::bouncedLeft);
    if (beyond > 0) tell(upright ? ScrollEvent::bouncedBottom : ScrollEvent::bouncedRight);
}

// Step by step from wherever the content is, so that code may shift it on the way.
void ScrollView::glideTo(double offset, double seconds) {
    stopGlide();
    // Each step adds just the part of the way that is new. For a way of 100, half the time gives 1
    // - 0.5³ = 0.875, thus 87.5 units, and the rest adds 12.5 to wherever the content then is. The
    // progress sits behind a pointer because the lambda can't change its own captures.
    const auto step = [this, way = offset - offset_, done = std::make_shared<double>(0)](double share) {
        const double eased = 1 - std::pow(1 - share, 3);
        moveTo(offset_ + way * (eased - std::exchange(*done, eased)));
    };
    glide_ = &run(sequence({progress(seconds, step), call([this] {
                                // Cleared first: isMoving() is then false for rested(), and a
                                // second glide doesn't try to stop the sequence that is just
                                // ending.
                                glide_ = nullptr;
                                // A throw against an end arrives here too: from -40 it glides back
                                // to 0, and only that second glide reaches rested().
                                const double inside = std::clamp(offset_, 0.0, scrollRange());
                                if (inside != offset_) return glideTo(inside, 0.2); // the content has changed meanwhile
                                rested();
                            })}));
}

void ScrollView::stopGlide() {
    if (const Weak<Action> glide = std::exchange(glide_, nullptr)) stop(*glide);
}

// ---- fingers --------------------------------------------------------------------------------------------------------

// A touch holds what glides, but what springs back from beyond an end.
void ScrollView::fingerDown() {
    if (!glide_ || offset_ < 0 || offset_ > scrollRange()) return;
    stopGlide();
    // The stopped glide no longer gets to its own last step, so the rest is told here.
    rested();
}

bool ScrollView::wantsDrag(const Touch& touch) const {
    // Measured from where the touch began, so a slow finger gets there too. In a vertical view a
    // way of (3, 12) is a drag; (12, 12) is none on either axis.
    const Vec2 way = touch.point - touch.start;
    const double along = std::abs(axis_ == Axis::vertical ? way.y : way.x);
    const double across = std::abs(axis_ == Axis::vertical ? way.x : way.y);
    return scrollable_ && along >= dragStart && along > across;
}

void ScrollView::drag(const Touch& touch) {
    // The first step of a drag ends a glide that fingerDown has let go on, such as a spring back,
    // which would otherwise pull against the finger.
    if (!std::exchange(isDragged_, true)) {
        stopGlide();
        pulls_.clear();
        beyond_ = 0;
    }
    const Vec2 way = toLocal(touch.point) - toLocal(touch.previous);
    // A finger going up or to the left raises the offset, hence the minus for x.
    const double distance = axis_ == Axis::vertical ? way.y : -way.x;
    pulls_.push_back({theClock().steadySeconds(), distance});

    const double wanted = offset_ + distance;
    const bool isBeyond = wanted < 0 || wanted > scrollRange();
    // The whole step is shortened if it would end outside: at offset 0 a pull of -20 leads to -8,
    // and at offset 5 it leads to -3.
    moveTo(offset_ + (isBeyond ? distance * pullShare : distance));
}

void ScrollView::letGo() {
    isDragged_ = false;
    // Only the last tenth of a second counts: 30 units within it make 300 a second, and a finger
    // that rested before it left makes 0.
    const double since = theClock().steadySeconds() - speedTime;
    double distance = 0;
    for (const Pull& pull : std::exchange(pulls_, {}))
        if (pull.time > since) distance += pull.distance;
    released(std::clamp(distance / speedTime, -fastest, fastest));
}

void ScrollView::loseFinger() {
    // Without pulls the speed is 0, so the content settles or springs back but isn't thrown.
    pulls_.clear();
    letGo();
}

void ScrollView::released(double speed) {
    const double end = scrollRange();
    if (offset_ < 0 || offset_ > end) return glideTo(std::clamp(offset_, 0.0, end), 0.25);
    if (std::abs(speed) < slowest) return glideTo(offset_, 0);
    // At offset 800 of 1000 a speed of 1300 gives a way of 500, cut to the target 1040, and 1.2 *
    // 240 / 500 = 0.576 seconds. The eased glide starts at 3 * way / 1.2 = 2.5 ways a second,
    // close to the finger's 2.6, so friction and 1.2 belong together.
    const double way = speed / friction, target = std::clamp(offset_ + way, -overshoot, end + overshoot);
    glideTo(target, std::clamp(1.2 * (target - offset_) / way, 0.2, 1.2));
}

// ---- look -----------------------------------------------------------------------------------------------------------

void ScrollView::visit(Canvas& canvas) {
    canvas.pushClip(box());
    Widget::visit(canvas);
    canvas.pop();
}

Ref<Node> ScrollView::makeTwin() const {
    auto twin = make<ScrollView>(axis_);
    twin->scrollable_ = scrollable_;
    twin->setSize(size());
    twin->setInnerSize(wantedInner_);
    for (const Widget* child : Arranger::widgetsIn(*inner_)) twin->inner_->add(child->clone(), child->z());
    // Last, because it clamps to a range that the twin has only once its sizes are set.
    twin->setOffset(offset_);
    return twin;
}
