#include "widgets/popIn.h"

#include "core/BaseScene.h"
#include "core/events/guide.h"
#include "core/game.h"
#include "core/pages.h"
#include "engine/scene/Action.h"
#include "widgets/Screen.h"

#include <algorithm>
#include <cmath>

namespace gameUtil {
namespace {

// Keeps the player's fingers off while a layout moves, and no longer: it lets go when the movement ends, or when the
// layout is taken away in the middle of it.
class TouchClaim : public Node {
public:
    TouchClaim() : scene_(dynamic_cast<BaseScene*>(director.running())) {
        name = "touchClaim";
        if (scene_) scene_->claimTouches();
    }
    void onCleanup() override {
        if (scene_) scene_->releaseTouches();
        scene_ = nullptr;
    }

private:
    Weak<BaseScene> scene_;
};

// Moves a layout about its centre, then calls.
void grow(Widget& layout, double overshoot, double end, std::function<void()> then) {
    while (Node* before = layout.find("touchClaim")) before->removeFromParent();
    Node& claim = layout.add(make<TouchClaim>());
    layout.setAnchor({0.5, 0.5});
    layout.setPosition({layout.size().width / 2, layout.size().height / 2});
    layout.stopActions();
    layout.run(sequence(
        {scaleTo(0.1, overshoot), scaleTo(0.1, end), call([claim = Weak<Node>(&claim), then = std::move(then)] {
             if (claim) claim->removeFromParent();
             then();
         })}));
}

void press(Widget& widget, double scale) {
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

} // namespace

void popIn(Widget& layout) {
    layout.setScale(0.7);
    grow(layout, 1.05, 1, [&layout] {
        if (dynamic_cast<Screen*>(&layout)) game.dispatch(UiMsg{UiCode::CCNODE_ENTER, &layout});
    });
}

void curSceneAddChild(Node& parent, Ref<Widget> layout, int z) { popIn(parent.add(layout, z)); }

void curSceneRemoveChild(Widget& layout) {
    grow(layout, 1.05, 0.3, [layout = &layout] { layout->removeFromParent(); });
}

void popUp(std::string_view page, const std::any& param, int z) {
    const Ref<Node> made = pages::make(page, param);
    if (!made) return;
    Widget& dialog = dynamic_cast<Widget&>(*made);
    if (auto* screen = dynamic_cast<Screen*>(&dialog)) screen->setWayBack([screen] { screen->popOut(); });
    curSceneAddChild(*director.running(), Ref<Widget>(&dialog), z);
}

void btnActionOneBegan(Widget& button) { press(button, 0.97); }
void btnActionOneEnded(Widget& button) { press(button, 1); }
void btnActionTwoBegan(Widget& row) {
    press(row, 0.97);
    light(row, 255);
}
void btnActionTwoEnded(Widget& row) {
    press(row, 1);
    light(row, 0);
}

void btnActionThree(ListView& list, std::string_view panel) {
    for (int i = 0; i < list.count(); ++i) {
        Widget& row = list.row(i);
        row.setVisible(false);
        row.after(0.1 * (i + 1), [&row, panel = std::string(panel), way = 150.0 - 8 * (i + 1)] {
            row.setVisible(true);
            Node* inner = row.findNode(panel);
            if (!inner) return;
            inner->setPosition(inner->position() + Vec2{way, 0});
            inner->run(moveBy(0.1, {-way, 0}));
        });
    }
}

void listViewMoveToItem(ListView& list, int item, double seconds) {
    const Rect row = list.row(item).box();
    list.scrollToOffset(list.axis() == Axis::vertical ? list.innerSize().height - row.top() : row.x, seconds);
}

void jumpToItem(ScrollView& view, Vec2 point) {
    const Size content = view.innerSize(), window = view.size();
    if (view.axis() == Axis::horizontal) return view.setOffset(point.x);
    view.setOffset(std::clamp(content.height - point.y - window.height, 0.0, view.scrollRange()));
}

std::vector<Rect> divideSameWithNode(const Node& node, int count, double scale) {
    const int side = int(std::lround(std::sqrt(count)));
    const Size area{node.size().width * scale, node.size().height * scale};
    const Size cell{area.width / side, area.height / side};
    const Vec2 corner = node.position() - Vec2{area.width / 2, area.height / 2};
    std::vector<Rect> cells;
    for (int i = 0; i < side * side; ++i)
        cells.push_back({corner.x + i % side * cell.width, corner.y + i / side * cell.height, cell.width, cell.height});
    return cells;
}

} // namespace gameUtil
