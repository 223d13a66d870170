/*
 * Lets battle shows wait for animations and movements. A Moment is a shared Signal: runOn appends
 * a call that makes it come after the actions, and an Effect's armature makes cues and end come
 * through callbacks. Those callbacks share one Life with the Effect, which holds its node only
 * weakly, so it can still be asked after the node has gone.
 */
#include "battle/Effect.h"

#include <cmath>
#include <numbers>

void Signal::come() {
    hasCome = true;
    // The list is emptied before anyone is called, so a waiter may add to it meanwhile, and coming
    // again wakes nobody twice.
    for (const auto& go : std::exchange(waiting, {})) go();
}

void Strands::start(std::function<void()> strand) {
    all_.push_back(Coroutine::start([this, strand = std::move(strand)] {
        strand();
        // Comes with the last strand, so start has to be called exactly as often as the
        // constructor was told.
        if (--left_ == 0) ended->come();
    }));
}

Moment past() {
    const Moment moment = std::make_shared<Signal>();
    moment->hasCome = true;
    return moment;
}

Moment runOn(Node* node, Actions actions, bool removes) {
    if (!node) return past();
    const Moment moment = std::make_shared<Signal>();
    // Stands before removeSelf, so that the moment comes while the node is still in place.
    actions.push_back(call([moment] { moment->come(); }));
    if (removes) actions.push_back(removeSelf());
    node->run(sequence(std::move(actions)));
    return moment;
}

// Up (0, 1) gives 0, right (1, 0) gives 90 and left (-1, 0) gives -90: degrees clockwise from up.
double rotationOf(Vec2 way) { return 90 - std::atan2(way.y, way.x) * 180 / std::numbers::pi; }
Vec2 outwards(double angle) { return {std::cos(angle), std::sin(angle)}; }

// ---- effects ------------------------------------------------------------------------------------------------------

struct Effect::Life {
    Moment end = std::make_shared<Signal>();
    std::vector<Moment> cues; // heard or waited for
    // Cues given and cues asked for are counted apart: if two came before the first request, that
    // request gets number 0, which has come already.
    std::size_t heard = 0, taken = 0;
    int loopStart = -1;
    Moment cue(std::size_t number) {
        while (cues.size() <= number) cues.push_back(std::make_shared<Signal>());
        return cues[number];
    }
    void finish() { // who waits for a cue that the art doesn't give goes on as well
        end->come();
        for (std::size_t i = heard; i < cues.size(); ++i) cues[i]->come();
    }
};

Effect::Effect(Ref<Armature> node, bool staysAtEnd) : node_(node), life_(std::make_shared<Life>()) {
    node->onEvent([life = life_, node = node.get()](const std::string& event) {
        if (event != "s") return;
        if (life->loopStart >= 0) node->jumpToFrame(life->loopStart);
        life->cue(life->heard++)->come();
    });
    node->onComplete([life = life_, node = node.get(), staysAtEnd] {
        if (!staysAtEnd) node->removeFromParent();
        life->finish();
    });
}

Moment Effect::ended() const { return node_ ? life_->end : past(); }
Moment Effect::cue() const { return node_ && !life_->end->hasCome ? life_->cue(life_->taken++) : past(); }

Moment Effect::moveTo(Vec2 point, double seconds, double spin) const {
    if (spin != 0 && node_) node_->run(rotateBy(seconds, spin));
    return runOn(node_.get(), {::moveTo(seconds, point)});
}
Moment Effect::flyTo(Vec2 point, double speed) const {
    // 300 units at speed 600 take half a second. The list is built before runOn looks at the node,
    // hence the test here.
    return runOn(node_.get(), {::moveTo(node_ ? (point - node_->position()).length() / speed : 0, point)}, true);
}
Moment Effect::follow(std::function<Vec2(double share)> path, double seconds) const {
    const auto step = [node = node_, path = std::move(path)](double share) {
        const Vec2 point = path(share), way = point - node->position();
        if (way.length() > 0) node->setRotation(rotationOf(way));
        node->setPosition(point);
    };
    return runOn(node_.get(), {progress(seconds, step)}, true);
}
Moment Effect::arcTo(Vec2 point, Vec2 control1, Vec2 control2, double seconds) const {
    if (!node_) return past();
    const Vec2 start = node_->position(), way = point - start;
    const auto curve = [=](double t) {
        const double u = 1 - t;
        // A cubic Bézier curve with its controls measured from the start: t = 0 leaves only start,
        // and t = 1 leaves start + way, which is point.
        return start + control1 * (3 * t * u * u) + control2 * (3 * t * t * u) + way * (t * t * t);
    };
    return follow(curve, seconds);
}

Moment Effect::fadeIn(double seconds) const {
    if (node_) node_->setOpacity(0);
    return runOn(node_.get(), {::fadeIn(seconds)});
}
Moment Effect::fadeAway(double seconds) const { return runOn(node_.get(), {fadeOut(seconds)}, true); }

// Life is reset in place, because the armature's callbacks hold the same object.
void Effect::replay(int frame) const {
    if (!node_) return;
    *life_ = {};
    node_->jumpToFrame(frame);
}
void Effect::loopToCue(int frame) const { life_->loopStart = frame; }
void Effect::remove() const {
    if (node_) node_->removeFromParent();
    life_->finish();
}

// ---- what a show has changed --------------------------------------------------------------------------------------

Restore::Restore(Node& node)
    : node_(&node), position_(node.position()), scale_(node.scale()), rotation_(node.rotation()), depth_(node.depth()),
      opacity_(node.opacity()), visible_(node.isVisible()) {}

Restore::~Restore() {
    if (!node_) return;
    // Comes first, or an action still running could change the node again after it has been put
    // back.
    node_->stopActions();
    node_->setPosition(position_);
    node_->setScale(scale_);
    node_->setRotation(rotation_);
    node_->setDepth(depth_);
    node_->setOpacity(opacity_);
    node_->setVisible(visible_);
}
