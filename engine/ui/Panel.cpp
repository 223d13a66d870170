/*
 * Draws a background with a picture over it and sets its child widgets out in rows, columns or
 * grids. Changing the arrangement only notes the panel with the arranger; lineUp() does the work,
 * first sizing the widgets, then gathering them into lines, then placing each line downwards from
 * the top. Heights are measured from the bottom, so top falls as lines are placed.
 */
#include "engine/draw/Canvas.h"
#include "engine/ui/Arranger.h"
#include "engine/ui/Widget.h"

#include <algorithm>

void Panel::setBackground(Color color) { background_ = color; }

void Panel::setPicture(std::string_view picture, Insets caps) {
    frame_ = textures.frame(picture);
    caps_ = caps;
}

void Panel::setArrangement(Arrangement arrangement) {
    arrangement_ = arrangement;
    lineUpAgain();
}

void Panel::lineUpAgain() { arranger.note(*this); }

// Line after line from the top: a row is one line, a column has one widget a line, a grid as many as it has columns.
void Panel::lineUp() {
    const Arrangement& how = arrangement_;
    const Insets& padding = how.padding;
    const Size room{size().width - padding.left - padding.right, size().height - padding.top - padding.bottom};
    std::vector<Widget*> widgets = Arranger::widgetsIn(*this);
    for (Widget* widget : widgets) Arranger::resize(*widget, room);
    // Hidden widgets give up their place only in a compact arrangement; otherwise they leave a
    // hole. They are dropped after the resizing, so they too have their size.
    if (how.compact) std::erase_if(widgets, [](const Widget* widget) { return !widget->isVisible(); });

    // At least 1, as the loop below divides by it.
    const std::size_t perLine = how.flow == Flow::row      ? std::max<std::size_t>(widgets.size(), 1)
                                : how.flow == Flow::column ? 1
                                                           : std::size_t(std::max(how.columns, 1));
    struct Line {
        std::vector<Widget*> widgets;
        Size size;
    };
    std::vector<Line> lines;
    for (std::size_t i = 0; i < widgets.size(); ++i) {
        if (i % perLine == 0) lines.emplace_back();
        Line& line = lines.back();
        const Size own = widgets[i]->size();
        // The gap counts only between widgets: three of 50 with a gap of 10 make 170.
        line.size.width += own.width + (line.widgets.empty() ? 0 : how.gap);
        line.size.height = std::max(line.size.height, own.height);
        line.widgets.push_back(widgets[i]);
    }
    if (how.flow == Flow::row && !lines.empty()) lines.front().size.height = room.height; // in the middle of the panel

    // Converted before subtracting, since an unsigned zero less one would wrap round.
    double whole = how.gap * (double(lines.size()) - 1);
    for (const Line& line : lines) whole += line.size.height;
    // Centred lines start lower by half the spare height: with 200 of room and 120 of lines, 40
    // below the top.
    double top = padding.bottom + room.height - (how.centred ? (room.height - whole) / 2 : 0);
    for (const Line& line : lines) {
        // A compact line that doesn't fit moves together.
        const double tooWide = how.compact ? std::max(line.size.width - room.width, 0.0) : 0;
        // The excess is shared among the gaps: a line of 170 in a room of 150 with three widgets
        // takes 10 off each. The gap may turn negative, and the widgets then overlap. A single
        // widget has no gap to shrink.
        const double gap = how.gap - (line.widgets.size() > 1 ? tooWide / double(line.widgets.size() - 1) : 0);
        double left = padding.left + (how.centred ? (room.width - line.size.width + tooWide) / 2 : 0);
        for (Widget* widget : line.widgets) {
            const Size own = widget->size();
            Arranger::moveTo(*widget, left, top - (line.size.height + own.height) / 2);
            left += own.width + gap;
        }
        top -= line.size.height + how.gap;
    }
}

Ref<Node> Panel::makeTwin() const {
    auto twin = make<Panel>();
    twin->background_ = background_;
    twin->frame_ = frame_;
    twin->caps_ = caps_;
    twin->clipping_ = clipping_;
    twin->arrangement_ = arrangement_;
    return twin;
}

void Panel::draw(Canvas& canvas) {
    const Rect area{0, 0, size().width, size().height};
    if (background_.a > 0) canvas.fill(area, background_);
    if (frame_) canvas.nineSlice(frame_, area, caps_);
}

void Panel::visit(Canvas& canvas) {
    if (!clipping_) return Widget::visit(canvas);
    // The clip must be popped after the visit, or it would also cut whatever is drawn after this
    // panel.
    canvas.pushClip(box());
    Widget::visit(canvas);
    canvas.pop();
}
