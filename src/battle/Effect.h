#pragma once

#include "battle/FU.h"
#include "engine/anim/Armature.h"
#include "engine/scene/Action.h"
#include "engine/scene/Coroutine.h"

#include <concepts>
#include <functional>
#include <memory>
#include <optional>
#include <string_view>
#include <utility>
#include <vector>

// Something that a show can wait for: an arrival, the end of an animation, so many frames. It may have come already.
struct Signal {
    bool hasCome = false;
    std::vector<std::function<void()>> waiting;
    void come();
};
using Moment = std::shared_ptr<Signal>;
Moment runOn(Node* node, Actions actions, bool removes = false); // when it has done them; at once when there is no node

double rotationOf(Vec2 way); // of what points up and shall point along it
Vec2 outwards(double angle); // one unit, against the clock from the right
Moment past();               // that has come already

// An effect on the battlefield. Once it has gone, everything here is harmless, and whoever waits for it goes on.
class Effect {
public:
    Effect(Ref<Armature> node, bool staysAtEnd);
    Moment ended() const;
    Moment cue() const; // the next "s" of its animation that nobody has waited for; comes with the end at the latest
    Moment moveTo(Vec2 point, double seconds, double spin = 0) const; // when it is there; degrees to turn on the way
    Moment flyTo(Vec2 point, double speed) const;                     // when it is there, and goes then
    // Along a path (from its start to its end, 0 to 1), its point ahead, and goes then.
    Moment follow(std::function<Vec2(double share)> path, double seconds) const;
    Moment arcTo(Vec2 point, Vec2 control1, Vec2 control2, double seconds) const; // controls are relative to the start
    Moment fadeIn(double seconds) const;                                          // from nothing
    Moment fadeAway(double seconds) const;
    void replay(int frame) const;    // from there; its cues come again
    void loopToCue(int frame) const; // back there at each cue, until `replay` takes it past the cue
    void remove() const;
    Armature* get() const { return node_.get(); }                                              // none any more
    Ref<Armature> operator->() const { return node_ ? Ref(node_.get()) : make<Armature>(""); } // one that nobody sees
    explicit operator bool() const { return bool(node_); }

private:
    struct Life;
    Weak<Armature> node_;
    std::shared_ptr<Life> life_;
};

// Frames between one and the next: always the same, or as a function says each time.
struct Apart {
    Apart(double frames) : next([frames] { return frames; }) {}
    template <std::invocable Next> Apart(Next next) : next(std::move(next)) {}
    std::function<double()> next;
};

// Coroutines that somebody waits for together.
class Strands {
public:
    explicit Strands(std::size_t count) : left_(count) { ended->hasCome = count == 0; }
    void start(std::function<void()> strand);
    const Moment ended = std::make_shared<Signal>();

private:
    std::size_t left_;
    std::vector<Ref<Coroutine>> all_;
};

// How an effect stands: what isn't said is as usual.
struct Stand {
    std::optional<Vec2> at{};      // usually where the actor is
    double turn = 0;               // degrees clockwise; art points up
    std::optional<double> scale{}; // usually artScale()
    int z = FU::Layer::L_ActionEffect;
    bool flips = false; // left to right: art for the other hand
    bool loops = false; // until it is taken away; others go at their end ...
    bool stays = false; // ... or stand still there
    double speed = 1;
    Node* on = nullptr;        // rides on a card
    std::string_view art = {}; // another skill's: "ty002"
};

// A helper of a show, such as a card's shade: goes when the show is over, however it ends.
//
//   const Keep shade(actor().model->copyCardModel());
//   shade->setPosition(point);
template <class T> class Keep {
public:
    explicit Keep(T& node) : node_(&node) {}
    Keep(Keep&& other) noexcept : node_(std::exchange(other.node_, {})) {}
    ~Keep() { remove(); }
    void remove() const {
        if (node_) node_->removeFromParent();
    }
    T* operator->() const { return node_.operator->(); }
    T& operator*() const { return *node_; }

private:
    Weak<T> node_;
};

// A part of the scene that a show hides, fades or moves: stands as before when the show is over, however it ends. Cards
// need none: each action ends with every card at rest.
class Restore {
public:
    explicit Restore(Node& node);
    ~Restore();
    Restore(const Restore&) = delete;

private:
    Weak<Node> node_;
    Vec2 position_, scale_;
    double rotation_, depth_, opacity_;
    bool visible_;
};
