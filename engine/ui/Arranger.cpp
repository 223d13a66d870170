/*
 * Collects widgets that must be sized or placed anew and arranges them together. note queues a
 * widget along with the parents that line it up, and finish works through the queue until nothing
 * new has been noted. The contents of lists wait in a second queue, which joins the first when
 * somebody asks about a widget within a waiting list. Arranging settles a widget in its parent's
 * room, or in the screen, and then its children in its own.
 */
#include "engine/ui/Arranger.h"

#include "engine/base/guard.h"
#include "engine/scene/Director.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <utility>

Arranger arranger;

namespace {

// One axis of a Place: the distance of the widget's near edge from the parent's.
std::optional<double> edge(std::optional<double> near, std::optional<double> far, std::optional<double> centre,
                           double room, double length) {
    // Near wins over far, and far over centre. In a room of 100 with a length of 30, far 10 gives
    // 60 and centre 5 gives 40. Without any of them the axis is left alone.
    if (near) return near;
    if (far) return room - *far - length;
    if (centre) return (room - length) / 2 + *centre;
    return std::nullopt;
}

bool isListContent(const Widget& widget) {
    const auto* list = dynamic_cast<const ListView*>(widget.parent());
    return list && &list->inner() == &widget;
}

} // namespace

void Arranger::note(Widget& widget) {
    // The flag keeps a widget from being queued twice.
    if (!std::exchange(widget.awaitsArranging_, true)) (isListContent(widget) ? lists_ : due_).emplace_back(&widget);
    auto* parent = dynamic_cast<Widget*>(widget.parent());
    // A row depends on the sizes in it, so the parent is noted even if the child was waiting
    // already.
    if (parent && parent->linesUp()) note(*parent);
}

void Arranger::finish() {
    // Arranging may lead back here; running_ keeps a second pass from starting inside the first.
    if (running_ || due_.empty()) return;
    running_ = true;
    while (!due_.empty())
        for (const Weak<Widget>& due : std::exchange(due_, {})) {
            // A widget that is gone by now is skipped, and the Ref keeps the others alive during
            // the work.
            const Ref<Widget> widget = due.get();
            if (!widget) continue;
            // Cleared before the work, so that a change made during it is queued for the next
            // round.
            widget->awaitsArranging_ = false;
            guarded("arranging", [&] { arrange(*widget); });
        }
    running_ = false;
}

void Arranger::finish(const Widget& asked) {
    finish();
    if (running_ || lists_.empty()) return;
    for (const Node* up = &asked; up; up = up->parent()) {
        const auto* widget = dynamic_cast<const Widget*>(up);
        if (!widget || !widget->awaitsArranging_) continue; // only lists still do
        // One waiting list above the widget brings in all that wait, not just that one.
        due_ = std::exchange(lists_, {});
        return finish();
    }
}

std::vector<Widget*> Arranger::widgetsIn(const Node& node) {
    std::vector<Widget*> widgets;
    for (const Ref<Node>& child : node.children())
        if (auto* widget = dynamic_cast<Widget*>(child.get())) widgets.push_back(widget);
    return widgets;
}

void Arranger::arrange(Widget& widget) {
    const auto* parent = dynamic_cast<const Widget*>(widget.parent());
    // A parent that lines up its children places them itself, so settling here would work against
    // it.
    if (!parent || !parent->linesUp())
        settle(widget, widget.parent() ? widget.parent()->size() : director.visibleSize());
    if (widget.linesUp()) return widget.lineUp();
    for (Widget* child : widgetsIn(widget)) settle(*child, widget.size());
}

void Arranger::resize(Widget& widget, Size room) {
    const Place& place = widget.place_;
    std::optional<double> width = place.width, height = place.height;
    if (place.widthShare) width = *place.widthShare * room.width;
    if (place.heightShare) height = *place.heightShare * room.height;
    // Two edges beat a width or a share: a room of 200 with left 20 and right 30 gives 150.
    if (place.left && place.right) width = std::max(room.width - *place.left - *place.right, 0.0);
    if (place.top && place.bottom) height = std::max(room.height - *place.top - *place.bottom, 0.0);
    if (width) widget.givenWidth_ = width;
    if (height) widget.givenHeight_ = height;
    if (width || height) widget.refit();
}

void Arranger::settle(Widget& widget, Size room) {
    resize(widget, room);
    const Place& place = widget.place_;
    const Size own = widget.size();
    moveTo(widget, edge(place.left, place.right, place.centreX, room.width, own.width),
           edge(place.bottom, place.top, place.centreY, room.height, own.height));
}

void Arranger::moveTo(Widget& widget, std::optional<double> left, std::optional<double> low) {
    // Only the change since the last home is added. If the edge goes from 10 to 25 while an
    // animation has the widget at 14, it lands at 29 (anchor 0, same length). The first time there
    // is no home, and the position is set outright.
    const auto moved = [](double at, double anchor, std::optional<Widget::Home>& home, Widget::Home to) {
        const auto before = std::exchange(home, to);
        if (!before) return to.edge + anchor * to.length;
        return at + to.edge - before->edge + anchor * (to.length - before->length);
    };
    const Size own = widget.size();
    const Vec2 anchor = widget.anchor();
    Vec2 position = widget.position();
    if (left) position.x = moved(position.x, anchor.x, widget.homeX_, {*left, own.width});
    if (low) position.y = moved(position.y, anchor.y, widget.homeY_, {*low, own.height});
    widget.setPosition(position);
}
