/*
 * Looks over a page as it is laid out and describes in words what is wrong with it. An Inspection
 * does all its work in its constructor: it first walks the tree in drawing order, judges each text
 * and widget by itself and notes the part of it that can be seen. Then it compares these pieces
 * with one another, where a higher index means drawn later and so lying on top. Clipping widgets
 * narrow the window that is handed down to their children, and several checks apply only where the
 * screen itself is what cuts off.
 */
#include "tests/pages/flaws.h"

#include "engine/scene/Director.h"
#include "engine/ui/Scroll.h"

#include <algorithm>
#include <cmath>

namespace {

constexpr double smallestText = 14, smallestTouch = 56; // in units: the screen is 640 wide
constexpr double slack = 3;                             // shadows and rounded corners may touch

// Takes the first thing that tells the node apart: its text, name, tag or button title. A node
// with none of them is described by its parent, so a bare image on a node named "panel" becomes:
// something on "panel".
std::string nameOf(const Node& node) {
    if (const auto* label = dynamic_cast<const Label*>(&node)) return "the text \"" + label->text() + "\"";
    if (!node.name.empty()) return "\"" + node.name + "\"";
    if (node.tag != 0) return "#" + std::to_string(node.tag);
    if (const auto* button = dynamic_cast<const Button*>(&node); button && !button->title().text().empty())
        return "the button \"" + button->title().text() + "\"";
    return node.parent() ? "something on " + nameOf(*node.parent()) : "something";
}

// The inner box may stick out by the slack on each side: one from -3 to 103 still counts as held
// by one from 0 to 100.
bool holds(Rect outer, Rect inner) {
    return outer.x <= inner.x + slack && outer.y <= inner.y + slack && outer.right() >= inner.right() - slack &&
           outer.top() >= inner.top() - slack;
}

// Where the characters of a label stand, within the box that it may have.
Rect inkOf(const Label& label) {
    const Rect box = label.worldBox();
    const Size own = label.size(), text = label.textSize();
    // The sizes are in the label's own units and the box in those of the world. A label without
    // width has no ratio to take, so 1 avoids dividing by zero.
    const double scale = own.width > 0 ? box.width / own.width : 1;
    const TextStyle& style = label.style();
    // The share of the free room that lies left of the text: with a width of 200 and a text of 120
    // it is 0, 40 or 80 for left, centre and right.
    const double beside = (own.width - text.width) * (style.align == Align::left     ? 0
                                                      : style.align == Align::centre ? 0.5
                                                                                     : 1);
    // y grows upwards, so a text aligned to the top has all the free room below it.
    const double below = (own.height - text.height) * (style.verticalAlign == VerticalAlign::top      ? 1
                                                       : style.verticalAlign == VerticalAlign::centre ? 0.5
                                                                                                      : 0);
    const double air = style.size * 0.15; // above and below the characters of a line
    // The air is taken off once above and once below: at size 20, a text 20 high leaves ink 14
    // high, starting 3 higher. Without this, lines set close together would be reported as
    // overlapping.
    return {box.x + beside * scale, box.y + (below + air) * scale, text.width * scale, (text.height - 2 * air) * scale};
}

class Inspection {
public:
    explicit Inspection(const Node& page) {
        const Size screen = director.visibleSize();
        visit(page, {{0, 0, screen.width, screen.height}, nullptr});
        compare();
    }
    std::vector<std::string> flaws;

private:
    // A target answers to a finger; a cover only takes touches away from what lies below it.
    enum class Kind { text, target, cover };
    struct Piece { // what shows of a node, in drawing order
        const Node* node;
        Kind kind;
        // Only the part left after clipping, so things scrolled out of sight can't collide with
        // anything.
        Rect box;
    };
    struct Window { // what cuts off the rest
        Rect box;
        const Widget* widget; // none: the screen
        // What is cut off at the side of such a view can be scrolled into sight, so it is no flaw.
        bool scrollsAcross() const {
            const auto* view = dynamic_cast<const ScrollView*>(widget);
            return view && view->axis() == Axis::horizontal;
        }
    };

    void visit(const Node& node, const Window& window) {
        // Leaves out the whole branch, as children of a hidden or fully transparent node don't
        // show either.
        if (!node.isVisible() || node.opacity() == 0) return;
        if (const auto* label = dynamic_cast<const Label*>(&node)) return addText(*label, window);
        const auto* widget = dynamic_cast<const Widget*>(&node);
        // The widget itself is measured against the window around it; only its children are cut
        // off by its own box.
        if (widget) addWidget(*widget, window);
        Window inner = window;
        if (widget && widget->clips()) {
            inner = {widget->worldBox().intersection(window.box), widget};
            if (inner.box.empty()) return;
        }
        // Parents come before children and siblings keep their order. The comparisons rely on this
        // order of pieces_.
        for (const Ref<Node>& child : node.children()) visit(*child, inner);
    }

    void addText(const Label& label, const Window& window) {
        if (label.text().empty()) return;
        const Rect ink = inkOf(label);
        const Rect seen = ink.intersection(window.box);
        if (seen.empty()) return;
        pieces_.push_back({&label, Kind::text, seen});
        // Half a line of tolerance: at size 20 and a height of 40, a text 48 high passes and one
        // 60 high is reported.
        if (label.style().wrapWidth > 0 && label.textSize().height > label.size().height + label.style().size / 2)
            flaws.push_back(nameOf(label) + " has more lines than its place on " + nameOf(*label.parent()));
        // The tenth allows for rounding, so size 20 at scale 0.7 passes as 14.
        if (label.style().size * label.scale().x < smallestText - 0.1)
            flaws.push_back(nameOf(label) + " is too small to read");
        if (!window.scrollsAcross() && seen.width < ink.width - slack)
            flaws.push_back(nameOf(label) + " is cut off at the side");
        // Height is judged only against the screen, since a text half out of a clipping widget is
        // usual in a list.
        if (!window.widget && seen.height < ink.height - slack)
            flaws.push_back(nameOf(label) + " reaches beyond the screen");
    }

    void addWidget(const Widget& widget, const Window& window) {
        // A scroll view takes touches over its whole area but is no button. Its children are still
        // visited.
        if (!widget.isTouchable() || dynamic_cast<const ScrollView*>(&widget)) return;
        const Rect box = widget.worldBox();
        const Rect seen = box.intersection(window.box);
        const bool isTarget = widget.answersTouch() || widget.kind() == "edit" || widget.kind() == "check";
        if (seen.empty()) {
            // Inside a clipping widget a target may be out of sight for now; beyond the screen it
            // can't be reached.
            if (isTarget && !window.widget) flaws.push_back(nameOf(widget) + " lies beyond the screen");
            return;
        }
        // Up to a quarter of the smallest touch, 14 units, may hang over the edge.
        if (isTarget && !window.widget && seen.height < box.height - smallestTouch / 4)
            flaws.push_back(nameOf(widget) + " reaches beyond the screen");
        pieces_.push_back({&widget, isTarget ? Kind::target : Kind::cover, seen});
        // Measures the full box, not the visible part, so a button half scrolled away isn't called
        // small. One that is disabled needs no finger and is let off.
        if (isTarget && widget.isEnabled() && std::min(box.width, box.height) < smallestTouch)
            flaws.push_back(nameOf(widget) + " is small for a finger: " + std::to_string(std::lround(box.width)) + "x" +
                            std::to_string(std::lround(box.height)));
    }

    // A finger meets a button in its middle. What fills the screen is meant to hold it back, and what closes a dialog
    // lies around it.
    void findCovered(std::size_t lower) {
        const Piece& a = pieces_[lower];
        const Size screen = director.visibleSize();
        if (a.kind != Kind::target || a.box.height > screen.height / 2) return;
        for (std::size_t i = lower + 1; i < pieces_.size(); ++i) {
            const Piece& b = pieces_[i];
            // Texts let touches through, and what lies inside the target belongs to it.
            if (b.kind == Kind::text || b.node->isInside(*a.node) || !b.box.contains(a.box.centre())) continue;
            if (!holds(b.box, {0, 0, screen.width, screen.height}))
                flaws.push_back(nameOf(*a.node) + " is covered by " + nameOf(*b.node));
            // The first piece found over the middle decides, whether it was reported or fills the
            // screen, so a target gets at most one such line.
            return;
        }
    }
    void compare() {
        for (std::size_t i = 0; i < pieces_.size(); ++i) findCovered(i);
        for (std::size_t i = 0; i < pieces_.size(); ++i)
            for (std::size_t j = i + 1; j < pieces_.size(); ++j) compare(i, j);
    }
    void compare(std::size_t lower, std::size_t upper) {
        const Piece &a = pieces_[lower], &b = pieces_[upper];
        // Covers are the business of findCovered, and a button's own title is meant to lie on it.
        if (a.kind == Kind::cover || b.kind == Kind::cover || b.node->isInside(*a.node)) return;
        const Rect both = a.box.intersection(b.box);
        // Both sides of the shared area must exceed the slack: a strip 40 wide and 3 high is let
        // pass.
        if (std::min(both.width, both.height) <= slack) return;
        const auto carries = [](const Piece& p, const Piece& o) {
            return p.kind == Kind::target && holds(p.box, o.box);
        };
        // A text may be placed on a button without being its child; a button that holds the other
        // piece entirely is taken as its background.
        if (carries(a, b) || carries(b, a)) return;
        for (std::size_t i = lower + 1; i < pieces_.size(); ++i) { // whatever takes touches hides what lies below
            const Piece& p = pieces_[i];
            // A cover hides the spot whether it lies between the two or above both. A target does
            // so only from between them, where it parts the lower from the upper.
            if ((p.kind == Kind::cover || (p.kind == Kind::target && i < upper)) && holds(p.box, both)) return;
        }
        flaws.push_back(nameOf(*a.node) + " and " + nameOf(*b.node) + " overlap");
    }

    std::vector<Piece> pieces_;
};

} // namespace

// The work is over once the constructor returns, so the list can be taken straight from the
// temporary.
std::vector<std::string> flawsOf(const Node& page) { return Inspection(page).flaws; }
