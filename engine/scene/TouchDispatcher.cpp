#include "engine/scene/TouchDispatcher.h"

#include "engine/base/guard.h"
#include "engine/scene/Director.h"
#include "engine/scene/NodeExtras.h"

#include <algorithm>

namespace {

constexpr double fingersWidth = 50, longestFrame = 0.1;

} // namespace

void TouchDispatcher::collect(Node& node, std::vector<Ref<Node>>& targets) {
    if (!node.isVisible()) return;
    for (auto child = node.children_.rbegin(); child != node.children_.rend(); ++child) collect(**child, targets);
    if (node.touchTarget()) targets.push_back(&node);
}

bool TouchDispatcher::isInFront(Node& node) {
    const auto listening = std::dynamic_pointer_cast<ListeningTarget>(node.touchTarget());
    return listening && listening->listener.inFront;
}

void TouchDispatcher::began(Node& scene, Vec2 point) {
    if (isDown) return;
    isDown = true;
    if (rested_ > rest || (point - touch.start).length() > fingersWidth) owner_.reset();
    touch = {point, point, point};
    std::vector<Ref<Node>> targets;
    collect(scene, targets);
    std::stable_partition(targets.begin(), targets.end(), [](const Ref<Node>& node) { return isInFront(*node); });
    for (const Ref<Node>& node : targets) {
        const auto target = node->touchTarget();
        if (!node->isRunning() || !target) continue; // taken away by one before it
        bool claimed = false, passes = true;
        guarded("the beginning of a touch", [&] {
            claimed = target->touchBegan(touch);
            passes = !claimed || target->letsPass(touch);
        });
        if (claimed) claimed_.emplace_back(node.get());
        if (!passes) return;
    }
    if (!owner_ && claimed_.empty()) owner_ = Owner{.isNobody = true};
}

// What is made anew at the same place keeps its name. What fills the screen only wants to be read, and goes on.
bool TouchDispatcher::isMeantFor(const Node& node) {
    if (!owner_) owner_ = {node.name, node.tag};
    const Size screen = director.visibleSize();
    const Rect box = node.worldBox();
    if (box.width >= screen.width && box.height >= screen.height) return true;
    return !owner_->isNobody && (owner_->name == node.name || (node.tag != 0 && owner_->tag == node.tag));
}

// What comes up may hold up a frame, and nobody sees it before: such a frame is no rest.
void TouchDispatcher::passTime(double seconds) { rested_ += std::min(seconds, longestFrame); }

void TouchDispatcher::moved(Vec2 point) {
    if (!isDown || point == touch.point) return;
    touch.previous = touch.point;
    touch.point = point;
    const auto claimed = claimed_;
    for (const Weak<Node>& node : claimed) {
        const Ref<Node> kept(node.get());
        const auto target = kept && kept->isRunning() ? kept->touchTarget() : nullptr;
        if (!target) continue;
        bool passes = true;
        guarded("a touch's move", [&] {
            const bool inFront = isInFront(*kept);
            target->touchMoved(touch);
            passes = !inFront || target->letsPass(touch);
        });
        if (!passes) return;
    }
}

void TouchDispatcher::cancel() {
    touch.cancelled = true; // also from within an end, for those below
    ended(touch.point);
}

void TouchDispatcher::ended(Vec2 point) {
    if (!isDown) return;
    isDown = false;
    rested_ = 0;
    touch.previous = touch.point;
    touch.point = point;
    for (const Weak<Node>& node : std::exchange(claimed_, {})) {
        const Ref<Node> kept(node.get());
        const auto target = kept ? kept->touchTarget() : nullptr;
        if (target) guarded("the end of a touch", [&] { target->touchEnded(touch); });
    }
}
