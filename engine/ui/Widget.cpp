/*
 * Turns raw touches into phases for a widget's function, and keeps its size, place and look.
 * touchBegan settles whether the widget holds the touch and whether its function hears of it;
 * touchMoved may hand the touch to a surrounding scroll view, which then gets all the rest up to
 * touchEnded. Changes of size or place are noted with the arranger and finished when size() is
 * read.
 */
#include "engine/ui/Widget.h"

#include "engine/base/guard.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/effects.h"
#include "engine/scene/Director.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Scroll.h"

#include <utility>

namespace {

constexpr Color dimmed{140, 140, 140};
constexpr double pressedScale = 0.95;

std::vector<ScrollView*> scrollViewsAround(Node& node) { // from the innermost
    std::vector<ScrollView*> views;
    // Starts with the node itself, so a touch on the bare area of a scroll view can drag that
    // view.
    for (Node* up = &node; up; up = up->parent())
        if (auto* view = dynamic_cast<ScrollView*>(up)) views.push_back(view);
    return views;
}

} // namespace

Widget::Widget() = default;

Widget::~Widget() {
    // A destroyed widget gets no touchEnded, and without this the view would stay in its drag,
    // perhaps pulled beyond an end.
    if (scroller_) scroller_->loseFinger();
}

// ---- touch ----------------------------------------------------------------------------------------------------------

void Widget::onTouch(TouchFunction function) {
    touch_ = function ? std::make_shared<TouchFunction>(std::move(function)) : nullptr;
}

void Widget::onTap(std::function<void()> function) {
    onTouch([function = std::move(function)](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::ended) function();
    });
    setYielding(true);
}

// One that is made untouchable under the finger still hears how the touch ends.
std::shared_ptr<TouchTarget> Widget::touchTarget() {
    if (!isTouchable() && !held_) return Node::touchTarget();
    return {std::shared_ptr<void>(), this}; // owns nothing
}

bool Widget::isUnder(Vec2 point) const {
    const Size own = size();
    if (!Rect{0, 0, own.width, own.height}.contains(toLocal(point))) return false;
    // A row may contain the point and still be cut off there by its list, so each clipping
    // ancestor has to contain it too.
    for (const Node* up = parent(); up; up = up->parent()) {
        const auto* widget = dynamic_cast<const Widget*>(up);
        const bool clips = widget ? widget->clips() : dynamic_cast<const ClipNode*>(up) != nullptr;
        if (clips && !up->worldBox().contains(point)) return false;
    }
    return true;
}

bool Widget::touchBegan(const Touch& touch) {
    const auto listener = Node::touchTarget();
    listening_ = listener && listener->touchBegan(touch);
    if (!isTouchable() || !isUnder(touch.point)) return listening_;
    // A disabled widget holds the touch as well, so a list can be dragged by it.
    held_ = pressed_ = true;
    // Settled once for the whole touch: a function that has heard the beginning also hears the
    // end, even if the widget is disabled in between.
    told_ = enabled_ && (!touch_ || director.isTouchMeantFor(*this));
    scroller_ = nullptr;
    for (ScrollView* view : scrollViewsAround(*this)) view->fingerDown();
    tell(TouchPhase::began, touch);
    return true;
}

bool Widget::letsPass(const Touch& touch) const {
    if (held_) return false;
    const auto listener = const_cast<Widget*>(this)->Node::touchTarget();
    return !listener || listener->letsPass(touch);
}

void Widget::touchMoved(const Touch& touch) {
    if (const auto listener = Node::touchTarget(); listener && listening_) listener->touchMoved(touch);
    if (!held_) return;
    if (scroller_) return scroller_->drag(touch);
    // The innermost is asked first. With a vertical list inside pages, a sideways drag is refused
    // by the list and taken by the pages.
    for (ScrollView* view : scrollViewsAround(*this)) {
        if (!view->wantsDrag(touch)) continue;
        scroller_ = view;
        pressed_ = false;
        // The function hears this as its last phase; the release then goes to the view's letGo, so
        // a drag doesn't count as a tap.
        tell(TouchPhase::cancelled, touch);
        return view->drag(touch);
    }
    // A finger that slides off and comes back presses the widget again.
    pressed_ = isUnder(touch.point);
    tell(TouchPhase::moved, touch);
}

void Widget::touchEnded(const Touch& touch) {
    if (const auto listener = Node::touchTarget(); listener && std::exchange(listening_, false))
        listener->touchEnded(touch);
    if (!std::exchange(held_, false)) return;
    pressed_ = false;
    if (const Weak<ScrollView> scroller = std::exchange(scroller_, nullptr)) return scroller->letGo();
    tell(!touch.cancelled && isUnder(touch.point) ? TouchPhase::ended : TouchPhase::cancelled, touch);
}

void Widget::tell(TouchPhase phase, const Touch& touch) {
    if (!told_) return;
    for (ScrollView* view : scrollViewsAround(*this)) guarded("a row's touch", [&] { view->heard(phase, touch); });
    guarded("a widget's touch", [&] { touched(phase); });
}

void Widget::touched(TouchPhase phase) {
    if (const auto function = touch_) (*function)(*this, phase);
}

// ---- place ----------------------------------------------------------------------------------------------------------

Place& Widget::place() {
    homeX_.reset();
    homeY_.reset();
    // Noted before the caller has written anything, which works because arranging waits until a
    // size is next read. Write to the returned place before reading one.
    arranger.note(*this);
    return place_;
}

Size Widget::size() const {
    arranger.finish(*this);
    return Node::size();
}

// A side that stays as it is goes on following the parent.
void Widget::setSize(Size size) {
    // A pending arrangement is finished first, so that the comparison is with the size the widget
    // really has by now.
    const Size before = awaitsArranging_ ? this->size() : Node::size();
    if (size.width != before.width) {
        place_.width = place_.widthShare = std::nullopt;
        // Left and right together would stretch it again. With both at 10 in a parent 100 wide it
        // is 80; a new width of 50 keeps the left edge and drops the right. With right alone set,
        // it stays at that edge.
        if (place_.left) place_.right.reset();
    }
    if (size.height != before.height) {
        place_.height = place_.heightShare = std::nullopt;
        if (place_.top) place_.bottom.reset();
    }
    givenWidth_ = size.width;
    givenHeight_ = size.height;
    refit();
}

Size Widget::fitted(std::optional<double> width, std::optional<double> height) const {
    const Frame* picture = ownPicture();
    // A picture of 80 by 40 with a given width of 100 makes 100 by 40; without a picture the
    // present size fills the gaps.
    const Size own = picture && *picture ? picture->size() : Node::size();
    return {width.value_or(own.width), height.value_or(own.height)};
}

void Widget::refit() {
    const Size size = fitted(givenWidth_, givenHeight_);
    if (size == Node::size()) return;
    Node::setSize(size);
    arranger.note(*this);
}

void Widget::onChildrenChanged() { arranger.note(*this); }

// ---- look -----------------------------------------------------------------------------------------------------------

Color Widget::shade() const { return isDimmed() ? dimmed : colors::white; }

void Widget::visit(Canvas& canvas) {
    const bool givesWay = yields_ && isPressed() && isEnabled() && Node::size().width < Director::designWidth;
    if (givesWay) {
        // Shrinks about the centre: with the centre at x 250 the shift is 12.5, and 250 * 0.95 +
        // 12.5 is 250 again.
        const Vec2 shift = box().centre() * (1 - pressedScale);
        canvas.push({pressedScale, 0, 0, pressedScale, shift.x, shift.y});
    }
    const bool isTinted = shade() != colors::white;
    if (isTinted) canvas.pushLook({.tint = shade()});
    Node::visit(canvas);
    if (isTinted) canvas.pop();
    if (givesWay) canvas.pop();
}

// ---- twins ----------------------------------------------------------------------------------------------------------

Ref<Node> Widget::makeTwin() const { return make<Widget>(); }

void Widget::copyLook(const Node& from) {
    const auto& widget = static_cast<const Widget&>(from);
    // Settles the source first, so that the size and homes copied below belong together. The touch
    // function isn't copied: a twin needs one of its own.
    arranger.finish(widget);
    Node::copyLook(from);
    touchable_ = widget.touchable_;
    enabled_ = widget.enabled_;
    bright_ = widget.bright_;
    place_ = widget.place_;
    givenWidth_ = widget.givenWidth_;
    givenHeight_ = widget.givenHeight_;
    homeX_ = widget.homeX_;
    homeY_ = widget.homeY_;
}
