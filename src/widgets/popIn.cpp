/*
 * Moves dialogs in and out and gives widgets their answer to a finger. Both ways of a dialog go
 * through grow(), which hangs a Motion on the layout: the node remembers where the parts belong,
 * claims the scene's touches and gives them back when it is cleaned up. Presses go through
 * answer(), which splits a touch into a look at its begin, a look at its end and the act itself.
 * The rest places list rows, scroll offsets and grid cells.
 */
#include "widgets/popIn.h"

#include "core/BaseScene.h"
#include "core/Glass.h"
#include "core/dialogs.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/gameAudio.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "widgets/Screen.h"

#include <cmath>

namespace {

constexpr std::int64_t veilTag = -1'790'000; // of the style "veil"

// The cover is the layout itself or one of its direct children; deeper ones aren't searched.
// Without one the result is null, and Motion scales the whole layout.
Widget* veilOf(Widget& layout) {
    if (layout.tag == veilTag) return &layout;
    for (const Ref<Node>& part : layout.children())
        if (part->tag == veilTag) return dynamic_cast<Widget*>(part.get());
    return nullptr;
}

enum class Way { in, out };

// A dialog on its way in or out. Its dark cover stands at full size and only fades; what lies on it grows, or the whole
// of a layout without a cover. The player's fingers rest meanwhile, and no longer: until the movement ends, or the
// layout is taken away in the middle of it.
class Motion : public Node {
public:
    Motion(Widget& layout, Way way)
        : way(way), scene_(dynamic_cast<BaseScene*>(director.running())), veil_(veilOf(layout)) {
        name = "motion";
        if (scene_) scene_->claimTouches();
        if (!veil_) {
            // Scaling goes about the anchor, so it moves to the middle. The position assumes a
            // layout whose lower left corner lies at its parent's origin.
            layout.setAnchor({0.5, 0.5});
            layout.setPosition({layout.size().width / 2, layout.size().height / 2});
            parts_.push_back({&layout, layout.position(), {1, 1}});
            return;
        }
        // Otherwise the cover's opacity would fade the dialog on it too.
        veil_->setCascade(false);
        for (const Ref<Node>& part : veil_->children()) parts_.push_back({part.get(), part->position(), part->scale()});
    }
    void onCleanup() override {
        // Clearing scene_ keeps the claim from being given back twice. Full size is restored here,
        // so a movement that is cut short leaves no part half grown.
        if (scene_) scene_->releaseTouches();
        scene_ = nullptr;
        show(1, 1);
    }

    const Way way;

    // Scales each part and its distance from the cover's centre alike, so the dialog grows as one
    // piece. With the centre at 320, a part at home at 420 stands at 390 for a scale of 0.7.
    // Working from home and not from the present position keeps errors from adding up over the
    // frames.
    void show(double scale, double cover) {
        const Vec2 centre = veil_ ? Vec2{veil_->size().width / 2, veil_->size().height / 2} : Vec2{};
        if (veil_) veil_->setOpacity(255 * cover);
        for (const Part& part : parts_) {
            if (!part.node) continue;
            part.node->setScale(part.scale * scale);
            if (veil_) part.node->setPosition(centre + (part.home - centre) * scale);
        }
    }

private:
    struct Part {
        Weak<Node> node;
        Vec2 home, scale;
    };
    Weak<BaseScene> scene_;
    Weak<Widget> veil_;
    std::vector<Part> parts_;
};

// With a slight overshoot, then calls.
void grow(Widget& layout, Way way, std::function<void()> then) {
    constexpr double small = 0.7, smallest = 0.3, large = 1.05, seconds = 0.1;
    // The earlier movement has to go before the new one is made: its cleanup puts the parts back,
    // and the new Motion takes down what it finds as their home.
    while (auto* before = layout.find<Motion>("motion")) {
        if (before->way == Way::out) return; // on its way out nothing calls it back, such as its scene coming back
        before->removeFromParent();
    }
    Motion& motion = layout.add(make<Motion>(layout, way));
    // Maps a share from 0 to 1 onto scale and cover: halfway from 0.7 to 1.05 the scale is 0.875.
    const auto change = [&motion](double from, double to, double coverFrom, double coverTo) {
        return progress(seconds, [&motion, from, to, coverFrom, coverTo](double share) {
            motion.show(from + (to - from) * share, coverFrom + (coverTo - coverFrom) * share);
        });
    };
    const bool comes = way == Way::in;
    // Set at once, or the dialog could be seen at full size before the first step.
    if (comes) motion.show(small, 0);
    layout.stopActions();
    // Two steps of 0.1 seconds. Coming, the scale runs 0.7, 1.05, 1 and the cover 0, 0.5, 1;
    // leaving, the scale runs 1, 1.05, 0.3 and the cover 1, 0.5, 0.
    motion.run(sequence({comes ? change(small, large, 0, 0.5) : change(1, large, 1, 0.5),
                         comes ? change(large, 1, 0.5, 1) : change(large, smallest, 0.5, 0),
                         call([&motion, then = std::move(then)] {
                             const auto ended = then; // the next line ends this function
                             motion.removeFromParent();
                             ended();
                         })}));
}

void press(Widget& widget, double scale) {
    // A quick release would otherwise run against the press that is still shrinking. It stops
    // every other action of the widget as well.
    widget.stopActions();
    widget.run(scaleTo(0.1, scale));
}

void light(Widget& row, double opacity) {
    Widget* picture = row.find<Widget>("ImageView_1388");
    if (!picture) return;
    picture->setVisible(true);
    picture->stopActions();
    picture->run(fadeTo(0.1, opacity));
}

// One widget is touched, another may move, such as a row with a button in it. A cancelled touch
// restores the look but doesn't act.
void answer(Widget& touched, Widget& moved, void (*began)(Widget&), void (*ended)(Widget&), std::function<void()> act) {
    touched.setTouchable(true);
    touched.setYielding(false); // or a button would shrink twice
    touched.onTouch([&moved, began, ended, act = std::move(act)](Widget&, TouchPhase phase) {
        if (phase == TouchPhase::began) began(moved);
        // The look is restored before act, since act may close the dialog that the widget stands
        // on.
        if (phase == TouchPhase::ended || phase == TouchPhase::cancelled) ended(moved);
        if (phase == TouchPhase::ended) act();
    });
}

} // namespace

void popIn(Widget& layout) {
    grow(layout, Way::in, [&layout] {
        // Only after the growing, and only for a Screen; other layouts simply stand there.
        if (dynamic_cast<Screen*>(&layout)) offerLessonNow(layout);
    });
}

void curSceneAddChild(Node& parent, Ref<Widget> layout, int z) { popIn(parent.add(layout, z)); }

void curSceneRemoveChild(Widget& layout) {
    if (!layout.isRunning()) return layout.removeFromParent(); // nobody sees it, and its movement would never end
    grow(layout, Way::out, [layout = &layout] { layout->removeFromParent(); });
}

void popUp(std::string_view page, const std::any& param, int z) {
    const Ref<Node> made = pages::make(page, param);
    // Without a page nothing opens. A page that is made but isn't a Widget throws in the cast
    // below.
    if (!made) return;
    Widget& dialog = dynamic_cast<Widget&>(*made);
    // A screen opened this way goes back by popOut(), as it lies over a scene that is still there.
    if (auto* screen = dynamic_cast<Screen*>(&dialog)) screen->setWayBack([screen] { screen->popOut(); });
    Scene& scene = *director.running();
    curSceneAddChild(scene, Ref<Widget>(&dialog), dialogs::inFront(scene, z));
}

void pressButton(Widget& button) { press(button, 0.97); }
void releaseButton(Widget& button) { press(button, 1); }
void pressRow(Widget& row) {
    press(row, 0.97);
    light(row, 255);
}
void releaseRow(Widget& row) {
    press(row, 1);
    light(row, 0);
}

void onPress(Widget& button, std::function<void()> act) {
    answer(button, button, pressButton, releaseButton, std::move(act));
}
void onLoudPress(Widget& button, std::function<void()> act) {
    const auto began = [](Widget& pressed) {
        gameAudio.playBtnSound();
        pressButton(pressed);
    };
    answer(button, button, began, releaseButton, std::move(act));
}
void onRowPress(Widget& row, std::function<void()> act) { onRowPress(row, row, std::move(act)); }
void onRowPress(Widget& row, Widget& touched, std::function<void()> act) {
    answer(touched, row, pressRow, releaseRow, std::move(act));
}

void restForALook(Widget& widget, double seconds) {
    Glass& glass = widget.add(make<Glass>(), 1);
    glass.setTouchable(true);
    glass.setSize(widget.size());
    glass.melt(seconds);
}

void onHold(Widget& widget, std::function<void(bool)> act) {
    widget.setTouchable(true);
    widget.onTouch([act = std::move(act)](Widget&, TouchPhase phase) {
        // Each phase but a move is passed on, so a cancelled touch counts as let go, just like an
        // ended one.
        if (phase != TouchPhase::moved) act(phase == TouchPhase::began);
    });
}
void showWhileHeld(Widget& widget, std::function<Node*()> show) {
    // The lambda keeps what it has shown between calls, hence mutable. The weak reference goes
    // empty if the shown node is removed elsewhere, and removing first keeps a second press from
    // stacking another.
    onHold(widget, [show = std::move(show), shown = Weak<Node>()](bool isHeld) mutable {
        if (shown) shown->removeFromParent();
        shown = isHeld ? show() : nullptr;
    });
}

void slideRowsIn(ListView& list, std::string_view panel) {
    for (int i = 0; i < list.count(); ++i) {
        Widget& row = list.row(i);
        constexpr double slide = 0.1;
        // Row 0 comes after 0.1 seconds from 142 to the right, row 1 after 0.2 seconds from 134,
        // and so on.
        const double wait = 0.1 * (i + 1);
        row.setOpacity(0);
        restForALook(row, wait + slide); // a finger that is too early means the row, and is heard once it has come
        row.after(wait, [&row, panel = std::string(panel), way = 150.0 - 8 * (i + 1)] {
            row.setOpacity(255);
            Node* inner = row.findNode(panel);
            if (!inner) return;
            // Pushed aside by `way` and moved back by the same, so it ends where the layout had
            // put it.
            inner->setPosition(inner->position() + Vec2{way, 0});
            inner->run(moveBy(slide, {-way, 0}));
        });
    }
}

void listViewMoveToItem(ListView& list, int item, double seconds) {
    const Rect row = list.row(item).box();
    // Vertical offsets count from the top, while boxes count from below: in a content 1000 high, a
    // row whose top is at 800 needs the offset 200.
    list.scrollToOffset(list.axis() == Axis::vertical ? list.innerSize().height - row.top() : row.x, seconds);
}

void jumpToItem(ScrollView& view, Vec2 point) {
    const bool isVertical = view.axis() == Axis::vertical;
    // The view's height is taken off too, since the point goes to the lower edge: content 1000,
    // point 300 and view 400 give 300.
    view.setOffset(isVertical ? view.innerSize().height - point.y - view.size().height : point.x);
}

std::vector<Rect> divideSameWithNode(const Node& node, int count, double scale) {
    // The nearest square decides, so the number of cells may differ from count: 7 gives nine
    // cells, 5 gives four, 0 none.
    const int side = int(std::lround(std::sqrt(count)));
    const Size area{node.size().width * scale, node.size().height * scale};
    const Size cell{area.width / side, area.height / side};
    // Takes the node's position as the middle of its area. In a grid of three by three, cell 4 is
    // then column 1, row 1, the one in the centre.
    const Vec2 corner = node.position() - Vec2{area.width / 2, area.height / 2};
    std::vector<Rect> cells;
    for (int i = 0; i < side * side; ++i)
        cells.push_back({corner.x + i % side * cell.width, corner.y + i / side * cell.height, cell.width, cell.height});
    return cells;
}
