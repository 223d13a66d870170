#include "engine/scene/TouchDispatcher.h"

#include "engine/base/guard.h"
#include "engine/scene/Director.h"
#include "engine/scene/NodeExtras.h"

#include <algorithm>

namespace {

constexpr double fingersWidth = 50, longestFrame = 0.1;
constexpr double glance = 0.15; // seconds: nobody sees what comes up elsewhere and touches it any sooner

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
    const bool isQuick = rested_ < (isAtPlace(point) ? rest : glance);
    touch = {.point = point, .previous = point, .start = point, .isQuick = isQuick};
    std::vector<Ref<Node>> targets;
    collect(scene, targets);
    if (!isQuick) beginRun(point, targets);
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
}

bool TouchDispatcher::isAtPlace(Vec2 point) const { return (point - place_).length() < fingersWidth; }

// Notes who is there, and whom a finger would meet at the place and all around: it may have missed what it means by a
// hair.
void TouchDispatcher::beginRun(Vec2 point, const std::vector<Ref<Node>>& targets) {
    constexpr double step = fingersWidth / 5; // finds also what a list shows a strip of
    std::vector<Vec2> spots;                  // that nobody has covered yet
    for (double x = -fingersWidth; x <= fingersWidth; x += step)
        for (double y = -fingersWidth; y <= fingersWidth; y += step) spots.push_back(point + Vec2{x, y});
    const Rect around{point.x - fingersWidth, point.y - fingersWidth, 2 * fingersWidth, 2 * fingersWidth};
    place_ = point;
    known_.clear();
    for (const Ref<Node>& node : targets) {
        const auto isCovered = [target = node->touchTarget()](Vec2 spot) { return target->covers(spot); };
        const bool isNear = !node->worldBox().intersection(around).empty(); // a box is quicker than many spots
        known_.push_back({node->name, node->tag, isNear && std::erase_if(spots, isCovered) > 0});
    }
}

// What fills the screen only wants to be read, and goes on.
bool TouchDispatcher::isMeantFor(const Node& node) const {
    const Rect box = node.worldBox();
    const Size screen = director.visibleSize();
    if (box.width >= screen.width && box.height >= screen.height) return true;
    return std::ranges::any_of(known_, [&node, isElsewhere = !isAtPlace(touch.start)](const Known& one) {
        const bool isSame = one.name == node.name || (node.tag != 0 && one.tag == node.tag);
        return isSame && (one.isAtPlace || isElsewhere);
    });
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
    if ((point - touch.start).length() >= fingersWidth) place_ = {INFINITY, INFINITY}; // a drag is no tap
    touch.previous = touch.point;
    touch.point = point;
    for (const Weak<Node>& node : std::exchange(claimed_, {})) {
        const Ref<Node> kept(node.get());
        const auto target = kept ? kept->touchTarget() : nullptr;
        if (target) guarded("the end of a touch", [&] { target->touchEnded(touch); });
    }
}
