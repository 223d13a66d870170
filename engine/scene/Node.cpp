/*
 * Keeps the tree of what is on the screen: children sorted by z, their place and look, and what
 * runs on them over time. Attaching to a running parent enters the whole subtree; detaching makes
 * it exit, then clean up. Hooks may change the tree in the middle of this, so those walks go over
 * copies of the child list and check again. Transforms are worked out from the fields whenever
 * they are needed, so no cached one can go stale. Actions, updates and touch listeners sit in
 * `extras_`, made on first use, and a running node reports to the director through `enrol`.
 */
#include "engine/scene/Node.h"

#include "engine/base/guard.h"
#include "engine/draw/Canvas.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/scene/NodeExtras.h"
#include "engine/scene/Touch.h"

#include <algorithm>
#include <numbers>
#include <stdexcept>

namespace {

// Things nearer than the screen grow away from its middle, as if an eye saw it under an angle of 60 degrees.
Transform perspective(const Node& node) {
    const Size screen = director.visibleSize();
    // The distance from which the screen's height fills 60 degrees: a height of 960 gives about
    // 831. A depth of half that doubles the size. The lower limit of 1 keeps the divisor positive
    // for nodes at or behind the eye.
    const double eye = screen.height * std::sqrt(3) / 2;
    const double growth = eye / std::max(eye - node.depth(), 1.0);
    // The growth is applied in the parent's coordinates, so the middle of the screen is converted
    // to them. The shift by middle * (1 - growth) leaves exactly that point in place.
    const Vec2 centre{screen.width / 2, screen.height / 2},
        middle = node.parent() ? node.parent()->toLocal(centre) : centre;
    return {growth, 0, 0, growth, middle.x * (1 - growth), middle.y * (1 - growth)};
}

Transform transformOf(const Node& node) {
    const Size size = node.size();
    // Rotation counts clockwise, the matrix counter-clockwise.
    const double angle = -node.rotation() * std::numbers::pi / 180;
    // Seen edge-on a turned node is a line; beyond that its back shows, upright as its front.
    const double turned = std::abs(std::cos(node.turn() * std::numbers::pi / 180));
    const Vec2 scale = node.scale() * Vec2{turned, 1};
    const double cosine = std::cos(angle), sine = std::sin(angle);
    const Vec2 corner{-node.anchor().x * size.width, -node.anchor().y * size.height};
    const Transform turnedAbout{cosine * scale.x, sine * scale.x,    -sine * scale.y,
                                cosine * scale.y, node.position().x, node.position().y};
    // The rightmost step comes first: the corner is shifted, then scaled, rotated and moved. A
    // node of 100 by 40 with its anchor at 0.5, 0.5 is shifted by -50, -20, which puts the anchor
    // on the position.
    const Transform flat = turnedAbout * Transform{.tx = corner.x, .ty = corner.y};
    return node.depth() == 0 ? flat : perspective(node) * flat;
}

Transform worldTransform(const Node& node) {
    Transform all = transformOf(node);
    for (const Node* parent = node.parent(); parent; parent = parent->parent()) all = transformOf(*parent) * all;
    return all;
}

Rect boxOf(const Transform& transform, Size size) {
    // All four are needed, as rotation or a negative scale can make any of them the outermost.
    const Vec2 corners[] = {transform({0, 0}), transform({size.width, 0}), transform({0, size.height}),
                            transform({size.width, size.height})};
    const auto [left, right] = std::ranges::minmax(corners, {}, &Vec2::x);
    const auto [low, top] = std::ranges::minmax(corners, {}, &Vec2::y);
    return {left.x, low.y, right.x - left.x, top.y - low.y};
}

template <class Key> Node* search(const Node& root, const Key& key, auto member) {
    // Level by level: small tags recur deeper down, and the nearest one is meant.
    std::vector<const Node*> level{&root};
    while (!level.empty()) {
        std::vector<const Node*> next;
        for (const Node* node : level)
            for (const Ref<Node>& child : node->children()) {
                if ((*child).*member == key) return child.get();
                next.push_back(child.get());
            }
        level = std::move(next);
    }
    return nullptr;
}

} // namespace

Node::Node() = default;
Node::~Node() {
    // A child may outlive this node through another Ref and must not point back at it.
    for (const Ref<Node>& child : children_) child->parent_ = nullptr;
}

Node::Extras& Node::extras() {
    if (!extras_) extras_ = std::make_unique<Extras>();
    return *extras_;
}

// ---- the tree -------------------------------------------------------------------------------------------------------

void Node::attach(const Ref<Node>& child, int z) {
    // Moving a node is a full removal: its exit and clean-up run, so its actions and update are
    // gone before it joins the new parent.
    if (child->parent_) child->removeFromParent();
    child->parent_ = this;
    child->z_ = z;
    const auto place = std::ranges::upper_bound(children_, z, {}, [](const Ref<Node>& node) { return node->z_; });
    children_.insert(place, child);
    // Only now, with parent, z and place set, so that the enter hooks find the node where it
    // belongs.
    if (running_) child->enterTree();
    onChildrenChanged();
}

void Node::detach(Node& child) {
    // From the back, where removeChildren and lists take them.
    const auto place = std::ranges::find(children_.rbegin(), children_.rend(), &child, &Ref<Node>::get);
    if (place == children_.rend()) return; // asked for once more by its own exit hook
    const auto found = std::prev(place.base());
    const Ref<Node> kept = *found;
    // The local Ref lasts only for this call; the director's lasts until the frame ends.
    director.keep(kept); // it may be the one whose callback runs now
    // Out of the list before any hook runs, so a second removal from within the hook finds
    // nothing. The parent is still set during exit and is null by the time of clean-up.
    children_.erase(found);
    if (kept->running_) kept->exitTree();
    kept->parent_ = nullptr;
    kept->cleanupTree();
    onChildrenChanged();
}

void Node::removeFromParent() {
    if (parent_) parent_->detach(*this);
}

void Node::removeChildren() {
    while (!children_.empty()) detach(*children_.back());
}

void Node::setZ(int z) {
    // Leaving early keeps the node's place among equals. A real change puts it after all siblings
    // of the new z: in 0, 0, 5 the last one set to 0 stays last.
    if (z == z_) return;
    z_ = z;
    if (!parent_) return;
    auto& siblings = parent_->children_;
    const auto self = std::ranges::find(siblings, this, &Ref<Node>::get);
    // Erasing may drop the only other Ref to this node.
    const Ref<Node> kept = *self;
    siblings.erase(self);
    siblings.insert(std::ranges::upper_bound(siblings, z, {}, [](const Ref<Node>& node) { return node->z_; }), kept);
}

bool Node::isInside(const Node& ancestor) const {
    for (const Node* node = this; node; node = node->parent_)
        if (node == &ancestor) return true;
    return false;
}

Node* Node::findNode(std::string_view wanted) const { return search(*this, wanted, &Node::name); }
Node* Node::findNode(std::int64_t wanted) const { return search(*this, wanted, &Node::tag); }
void Node::throwMissing(std::string_view missing) const {
    throw std::runtime_error("\"" + name + "\" has no \"" + std::string(missing) + "\" of this kind");
}
void Node::throwMissing(std::int64_t missing) const { throwMissing("#" + std::to_string(missing)); }

// ---- enter and exit -------------------------------------------------------------------------------------------------

void Node::enterTree() {
    // Set before the hook, so children added and actions run inside it take effect at once. Such
    // children are in the copy below too, and this check stops them from entering twice.
    if (running_) return;
    running_ = true;
    if (extras_) director.enrol(*this);
    guarded("entering", [this] { onEnter(); });
    const auto all = children_; // the hook may have added some, which have entered already
    for (const Ref<Node>& child : all)
        if (running_ && child->parent_ == this) child->enterTree(); // a hook may also have removed this node
}

void Node::exitTree() {
    running_ = false; // at once, so that nothing added by an exit hook enters
    const auto all = children_;
    // Children leave before their parent's own hook, the reverse of entering.
    for (const Ref<Node>& child : all)
        if (child->running_) child->exitTree();
    director.dismiss(*this);
    guarded("leaving", [this] { onExit(); });
}

// Apart from exit, because a covered scene exits but keeps its actions and updates for its return.
// Here they end for good, children first.
void Node::cleanupTree() {
    const auto all = children_;
    for (const Ref<Node>& child : all) child->cleanupTree();
    if (extras_) {
        stopActions();
        extras_->update = nullptr;
    }
    guarded("cleaning up", [this] { onCleanup(); });
}

// ---- twins ----------------------------------------------------------------------------------------------------------

Ref<Node> Node::makeTwin() const { return make<Node>(); }

Ref<Node> Node::clone() const {
    const Ref<Node> twin = makeTwin();
    if (!twin) return nullptr;
    twin->copyLook(*this);
    // Parts that the twin has made for itself are skipped, or it would have them twice. A child
    // that can't be copied is left out with all below it. The z of the topmost node isn't carried
    // over; whoever adds the twin chooses it.
    for (const Ref<Node>& child : children_)
        if (const Ref<Node> copy = isOwnPart(*child) ? nullptr : child->clone()) twin->add(copy, child->z());
    return twin;
}

void Node::copyLook(const Node& from) {
    name = from.name;
    tag = from.tag;
    anchor_ = from.anchor_;
    position_ = from.position_;
    scale_ = from.scale_;
    rotation_ = from.rotation_;
    turn_ = from.turn_;
    depth_ = from.depth_;
    opacity_ = from.opacity_;
    color_ = from.color_;
    visible_ = from.visible_;
    cascade_ = from.cascade_;
    grey_ = from.grey_;
    // Named with its class, so that an override in a derived class doesn't run; `onSizeChanged`
    // still does if the size differs.
    Node::setSize(from.size_);
}

// ---- place and look -------------------------------------------------------------------------------------------------

void Node::setPosition(Vec2 position) { position_ = position; }
void Node::setAnchor(Vec2 anchor) { anchor_ = anchor; }
void Node::setScale(Vec2 scale) { scale_ = scale; }
void Node::setRotation(double degrees) { rotation_ = degrees; }
void Node::setTurn(double degrees) { turn_ = degrees; }
void Node::setDepth(double depth) { depth_ = depth; }
void Node::setOpacity(double opacity) { opacity_ = std::clamp(opacity, 0.0, 255.0); }

void Node::setSize(Size size) {
    // The hook hears of real changes only.
    if (size == size_) return;
    size_ = size;
    onSizeChanged();
}

bool Node::isShown() const {
    for (const Node* node = this; node; node = node->parent_)
        if (!node->visible_) return false;
    return running_;
}

Vec2 Node::toWorld(Vec2 local) const { return worldTransform(*this)(local); }
Vec2 Node::toLocal(Vec2 world) const { return worldTransform(*this).inverse()(world); }
Rect Node::box() const { return boxOf(transformOf(*this), size()); }
Rect Node::worldBox() const { return boxOf(worldTransform(*this), size()); }

void Node::visit(Canvas& canvas) { // children with a z below 0 lie behind the node's own picture
    if (!visible_) return;
    canvas.push(transformOf(*this));
    const Canvas::Look own{opacity_ / 255, color_, grey_};
    // The list is sorted, so this splits it at the first z of 0 or more: -1 is drawn, then the
    // node, then 0. Drawing must not add or remove children, since the iterators would no longer
    // hold.
    const auto front = std::ranges::lower_bound(children_, 0, {}, [](const Ref<Node>& node) { return node->z_; });
    // With cascade the look spans both groups of children; without it, only the node's own
    // picture. Either way it is pushed once and popped once inside the transform.
    if (cascade_) canvas.pushLook(own);
    for (auto child = children_.begin(); child != front; ++child) (*child)->visit(canvas);
    if (!cascade_) canvas.pushLook(own);
    draw(canvas);
    if (!cascade_) canvas.pop();
    for (auto child = front; child != children_.end(); ++child) (*child)->visit(canvas);
    if (cascade_) canvas.pop();
    canvas.pop();
}

// ---- time -----------------------------------------------------------------------------------------------------------

Action& Node::run(Ref<Action> action) {
    extras().actions.push_back(action);
    // The stamp makes `advanceActions` pass it over for the rest of this frame: begun in frame 7,
    // it advances in frame 8 at the earliest. That is why even a delay of 0 waits.
    action->frame_ = director.frame_;
    action->start(*this);
    // A node that isn't running yet is enrolled by `enterTree` instead, because it has extras by
    // then.
    if (running_) director.enrol(*this);
    return *action;
}

void Node::stop(Action& action) {
    action.stop();
    if (extras_)
        std::erase_if(extras_->actions, [&](const Ref<Action>& one) {
            if (one.get() != &action) return false;
            director.keep(Ref<Object>(one)); // it may be running
            return true;
        });
}

void Node::stopActions() {
    if (!extras_) return;
    // The list is emptied first, so whatever changes it while these stop can't disturb the loop.
    for (const Ref<Action>& action : std::exchange(extras_->actions, {})) {
        action->stop();
        director.keep(Ref<Object>(action));
    }
}

int Node::actionCount() const { return extras_ ? int(extras_->actions.size()) : 0; }
Action& Node::after(double seconds, std::function<void()> function) {
    return run(sequence({delay(seconds), call(std::move(function))}));
}
Action& Node::every(double seconds, std::function<void()> function) {
    return run(interval(seconds, std::move(function)));
}

void Node::onUpdate(std::function<void(double)> function, int priority) {
    // Always a new shared function, never a change to the old one, which may be in the middle of
    // its call.
    extras().update = function ? std::make_shared<std::function<void(double)>>(std::move(function)) : nullptr;
    extras().updatePriority = priority;
    if (running_) director.enrol(*this);
}

void Node::setAnimated(bool on) {
    extras().animated = on;
    if (running_) director.enrol(*this);
}

// Those begun during this frame wait for the next.
void Node::advanceActions(double seconds) {
    // A copy, as an action may start or stop others on this node. Whether one has finished is
    // asked at its turn, so what earlier ones did in this frame counts.
    const auto actions = extras_->actions;
    for (const Ref<Action>& action : actions)
        if (!action->isFinished() && action->frame_ != director.frame_)
            guarded("an action", [&] { action->advance(*this, seconds); });
    // Goes through the current list, not the copy, and so keeps unfinished actions that were added
    // meanwhile.
    std::erase_if(extras_->actions, [](const Ref<Action>& action) { return action->isFinished(); });
}

// ---- touch ----------------------------------------------------------------------------------------------------------

void Node::listenTouch(TouchListener listener) {
    // A listener without `began` counts as empty and ends listening. Replacing makes a new target,
    // so a caller that holds the old one from `touchTarget` can finish with it.
    extras().touch = listener.began ? std::make_shared<ListeningTarget>(std::move(listener)) : nullptr;
}

std::shared_ptr<TouchTarget> Node::touchTarget() { return extras_ ? extras_->touch : nullptr; }
