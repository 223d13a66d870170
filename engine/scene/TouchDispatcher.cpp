#include "engine/scene/TouchDispatcher.h"

#include "engine/base/guard.h"
#include "engine/scene/NodeExtras.h"

#include <algorithm>

void TouchDispatcher::collect(Node& node, std::vector<Ref<Node>>& targets) {
    if (!node.isVisible()) return;
    for (auto child = node.children_.rbegin(); child != node.children_.rend(); ++child) collect(**child, targets);
    if (node.touchTarget()) targets.push_back(&node);
}

bool TouchDispatcher::isInFront(Node& node) {
    const auto* listening = dynamic_cast<const ListeningTarget*>(node.touchTarget());
    return listening && listening->listener.inFront;
}

void TouchDispatcher::began(Node& scene, Vec2 point) {
    if (isDown) return;
    isDown = true;
    touch_ = {point, point, point};
    std::vector<Ref<Node>> targets;
    collect(scene, targets);
    std::ranges::stable_partition(targets, [](const Ref<Node>& node) { return isInFront(*node); });
    for (const Ref<Node>& node : targets) {
        if (!node->isRunning() || !node->touchTarget()) continue; // taken away by one before it
        bool claimed = false, passes = true;
        guarded("the beginning of a touch", [&] {
            claimed = node->touchTarget()->touchBegan(touch_);
            passes = !claimed || !node->touchTarget() || node->touchTarget()->letsPass(touch_);
        });
        if (claimed) claimed_.emplace_back(node.get());
        if (!passes) return;
    }
}

void TouchDispatcher::moved(Vec2 point) {
    if (!isDown || point == touch_.point) return;
    touch_.previous = touch_.point;
    touch_.point = point;
    const auto claimed = claimed_;
    for (const Weak<Node>& node : claimed) {
        if (!node || !node->isRunning() || !node->touchTarget()) continue;
        const Ref<Node> kept(node.get());
        bool passes = true;
        guarded("a touch's move", [&] {
            kept->touchTarget()->touchMoved(touch_);
            passes = !isInFront(*kept) || kept->touchTarget()->letsPass(touch_);
        });
        if (!passes) return;
    }
}

void TouchDispatcher::ended(Vec2 point, bool cancelled) {
    if (!isDown) return;
    isDown = false;
    touch_.previous = touch_.point;
    touch_.point = point;
    touch_.cancelled = cancelled;
    for (const Weak<Node>& node : std::exchange(claimed_, {})) {
        if (!node || !node->touchTarget()) continue;
        const Ref<Node> kept(node.get());
        guarded("the end of a touch", [&] { kept->touchTarget()->touchEnded(touch_); });
    }
}
