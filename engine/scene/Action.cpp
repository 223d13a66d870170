/*
 * Builds changes to a node over time from a few kinds of action with one contract: `start` readies
 * an action, and `advance` takes a frame's seconds and returns what is left of them once it is
 * through. Sequences and repeats pass that rest on, so no time is lost where one step meets the
 * next. Most of the functions further down wrap a Timed, whose Begin reads the node at the start
 * and returns what to do for each share of the time. The easings bend that share before it is
 * used.
 */
#include "engine/scene/Action.h"

#include "engine/scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <stdexcept>

namespace {

// An action that takes a time and knows how much of it is done.
class Timed : public Action {
public:
    using Begin = std::function<std::function<void(double share)>(Node&)>; // looks at the node and says what changes

    Timed(double seconds, Begin begin) : seconds_(seconds), begin_(std::move(begin)) {}

    // Begin runs at every start, so a repeated action measures from where the node is by then.
    void start(Node& node) override {
        restart();
        elapsed_ = 0;
        step_ = begin_(node);
    }
    double advance(Node&, double seconds) override {
        elapsed_ += seconds;
        // A length of 0 gives 1 at once, without a division by zero.
        const double share = elapsed_ >= seconds_ ? 1 : elapsed_ / seconds_;
        // Finished before the step is called, because the step may start this action again, and
        // finishing afterwards would undo that.
        if (share >= 1) finish();
        const auto step = step_; // it may start this action anew
        step(curve ? curve(share) : share);
        // An action of 0.3 s that gets 0.2 s twice has 0.1 s over, which goes to whatever follows.
        return share >= 1 ? elapsed_ - seconds_ : 0;
    }
    std::function<double(double)> curve;

private:
    double seconds_, elapsed_ = 0;
    Begin begin_;
    std::function<void(double)> step_;
};

// Takes no time: all the seconds go on to what follows, in the same frame.
class Once : public Action {
public:
    explicit Once(std::function<void(Node&)> function) : function_(std::move(function)) {}
    void start(Node&) override { restart(); }
    double advance(Node& node, double seconds) override {
        finish();
        function_(node);
        return seconds;
    }

private:
    std::function<void(Node&)> function_;
};

// With a delay of 0.1 s and then a move, a frame of 0.25 s leaves the move 0.15 s at once. An
// empty sequence is through at its first advance.
class Sequence : public Action {
public:
    explicit Sequence(Actions steps) : steps_(std::move(steps)) {}
    void start(Node& node) override {
        restart();
        current_ = 0;
        if (!steps_.empty()) steps_.front()->start(node);
    }
    double advance(Node& node, double seconds) override {
        while (current_ < steps_.size()) {
            Action& step = *steps_[current_];
            if (!step.isFinished()) seconds = step.advance(node, seconds); // else it failed in the frame before
            if (isFinished() || !step.isFinished()) return 0;              // stopped from within, or not yet through
            // A step starts only when its turn comes, so it sees the node as the step before has
            // left it.
            if (++current_ < steps_.size()) steps_[current_]->start(node);
        }
        finish();
        return seconds;
    }

private:
    Actions steps_;
    std::size_t current_ = 0;
};

// Each action gets the whole frame, and the smallest rest is what remains after the one that ends
// last. Lengths of 0.2 s and 0.5 s in a frame of 0.6 s leave 0.4 s and 0.1 s, so 0.1 s is
// returned. With no actions it is through at once.
class Spawn : public Action {
public:
    explicit Spawn(Actions together) : together_(std::move(together)) {}
    void start(Node& node) override {
        restart();
        for (const Ref<Action>& action : together_) action->start(node);
    }
    double advance(Node& node, double seconds) override {
        double left = seconds;
        for (const Ref<Action>& action : together_) {
            if (action->isFinished()) continue;
            left = std::min(left, action->advance(node, seconds));
            if (isFinished()) return 0;
        }
        if (!std::ranges::all_of(together_, [](const Ref<Action>& action) { return action->isFinished(); })) return 0;
        finish();
        return left;
    }

private:
    Actions together_;
};

// Endless over 0.1 s, a frame of 0.25 s completes two rounds and puts 0.05 s into the third.
class Repeat : public Action {
public:
    static constexpr int endless = -1;
    Repeat(int times, Ref<Action> action) : times_(times), action_(std::move(action)) {}
    void start(Node& node) override {
        restart();
        done_ = 0;
        action_->start(node);
    }
    double advance(Node& node, double seconds) override {
        for (;;) {
            const double before = seconds;
            if (!action_->isFinished()) seconds = action_->advance(node, seconds); // as above
            if (isFinished() || !action_->isFinished()) return 0;
            // An endless repeat doesn't count its rounds, so the counter can't overflow.
            if (times_ != endless && ++done_ >= times_) break;
            action_->start(node);
            // Without the second test an endless round that takes no time would keep this loop
            // from ending. A counted repeat of such rounds runs them all in one frame as long as
            // there is time left.
            if (seconds <= 0 || (times_ == endless && seconds == before))
                return 0; // a round without length: one a frame
        }
        finish();
        return seconds;
    }

private:
    int times_, done_ = 0;
    Ref<Action> action_;
};

// Doesn't finish by itself and leaves no time over, so a step after it in a sequence waits until
// it is stopped.
class Interval : public Action {
public:
    Interval(double seconds, std::function<void()> function) : seconds_(seconds), function_(std::move(function)) {}
    void start(Node&) override { elapsed_ = 0; }
    double advance(Node&, double seconds) override {
        elapsed_ += seconds;
        // An interval of 0 or less means once a frame, however long the frame is.
        if (seconds_ <= 0) function_();
        // A long frame makes up for missed calls: 0.25 s at an interval of 0.1 s gives two and
        // carries 0.05 s over, which keeps the rhythm from drifting. The tiny allowance is for
        // sums such as ten times 0.1, which fall just short of 1 and would come a frame late. A
        // function that stops the action gets no further call.
        while (seconds_ > 0 && elapsed_ >= seconds_ - 1e-9 && !isFinished()) {
            elapsed_ -= seconds_;
            function_();
        }
        return 0;
    }

private:
    double seconds_, elapsed_ = 0;
    std::function<void()> function_;
};

Ref<Action> timed(double seconds, Timed::Begin begin) { return make<Timed>(seconds, std::move(begin)); }

// Changes the action it is given and returns the same one, so a second easing replaces the first.
// Sequences, repeats and calls have no share to bend and are turned down.
Ref<Action> eased(Ref<Action> action, std::function<double(double)> curve) {
    auto* inner = dynamic_cast<Timed*>(action.get());
    if (!inner) throw std::invalid_argument("only an action with a length of its own can be eased");
    inner->curve = std::move(curve);
    return action;
}

// The four weights add up to 1. At t = 0 only `a` counts and at 1 only `d`; halfway they are 1/8,
// 3/8, 3/8 and 1/8.
Vec2 bezier(Vec2 a, Vec2 b, Vec2 c, Vec2 d, double t) {
    const double s = 1 - t;
    return a * (s * s * s) + b * (3 * s * s * t) + c * (3 * s * t * t) + d * (t * t * t);
}

} // namespace

// ---- order ----------------------------------------------------------------------------------------------------------

Ref<Action> sequence(Actions steps) { return make<Sequence>(std::move(steps)); }
Ref<Action> spawn(Actions together) { return make<Spawn>(std::move(together)); }
// Anything below 1 becomes a single round, so -1 can't be taken for endless here.
Ref<Action> repeat(int times, Ref<Action> action) { return make<Repeat>(std::max(times, 1), std::move(action)); }
Ref<Action> forever(Ref<Action> action) { return make<Repeat>(Repeat::endless, std::move(action)); }
Ref<Action> call(std::function<void()> function) {
    return make<Once>([function = std::move(function)](Node&) { function(); });
}
Ref<Action> interval(double seconds, std::function<void()> function) {
    return make<Interval>(seconds, std::move(function));
}
Ref<Action> delay(double seconds) {
    return timed(seconds, [](Node&) { return [](double) {}; });
}
// The function first hears a share at the first advance, not at the start, and its last one is 1
// unless a curve changes it.
Ref<Action> progress(double seconds, std::function<void(double)> function) {
    return timed(seconds, [function = std::move(function)](Node&) { return function; });
}

// ---- place and look -------------------------------------------------------------------------------------------------

Ref<Action> moveTo(double seconds, Vec2 point) {
    // Sets the place outright from where the node was at the start, so any other move meanwhile is
    // overwritten.
    return timed(seconds, [point](Node& node) {
        return
            [&node, from = node.position(), point](double share) { node.setPosition(from + (point - from) * share); };
    });
}

// Adds only what has come since the last step, so moves running side by side add up. With a way of
// 100, shares of 0.25 and then 0.6 add 25 and then 35.
Ref<Action> moveBy(double seconds, Vec2 way) {
    return timed(seconds, [way](Node& node) {
        // The share done so far lies behind a pointer because `advance` calls a copy of this
        // function, and a plain number would be changed in the copy and lost.
        return [&node, way, done = std::make_shared<double>()](double share) {
            node.setPosition(node.position() + way * (share - std::exchange(*done, share)));
        };
    });
}

Ref<Action> place(Vec2 point) {
    return make<Once>([point](Node& node) { node.setPosition(point); });
}

Ref<Action> bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 point) {
    return timed(seconds, [=](Node& node) {
        return [=, &node, from = node.position()](double t) {
            node.setPosition(bezier(from, control1, control2, point, t));
        };
    });
}

Ref<Action> scaleTo(double seconds, double scale) { return scaleTo(seconds, Vec2{scale, scale}); }
Ref<Action> scaleTo(double seconds, Vec2 scale) {
    return timed(seconds, [scale](Node& node) {
        return [&node, from = node.scale(), scale](double share) { node.setScale(from + (scale - from) * share); };
    });
}
// Multiplies the scale found at the start: a factor of 2 stands at 1.5 times halfway.
Ref<Action> scaleBy(double seconds, double factor) {
    return timed(seconds, [factor](Node& node) {
        return [&node, from = node.scale(), factor](double share) { node.setScale(from * (1 + (factor - 1) * share)); };
    });
}

// Goes straight from one number to the other: from 350 to 10 it turns back by 340 degrees, not on
// by 20.
Ref<Action> rotateTo(double seconds, double degrees) {
    return timed(seconds, [degrees](Node& node) {
        return [&node, from = node.rotation(), degrees](double share) {
            node.setRotation(from + (degrees - from) * share);
        };
    });
}
// Measured from the rotation at the start, unlike `moveBy`, so two of these at once don't add up.
Ref<Action> rotateBy(double seconds, double degrees) {
    return timed(seconds, [degrees](Node& node) {
        return [&node, from = node.rotation(), degrees](double share) { node.setRotation(from + degrees * share); };
    });
}
// `degrees` is the way to go, not the goal: from 90 with 90 it ends at 180. The node's present
// turn isn't read.
Ref<Action> turnTo(double seconds, double from, double degrees) {
    return timed(seconds,
                 [=](Node& node) { return [=, &node](double share) { node.setTurn(from + degrees * share); }; });
}

Ref<Action> fadeIn(double seconds) { return fadeTo(seconds, 255); }
Ref<Action> fadeOut(double seconds) { return fadeTo(seconds, 0); }
Ref<Action> fadeTo(double seconds, double opacity) {
    return timed(seconds, [opacity](Node& node) {
        return [&node, from = double(node.opacity()), opacity](double share) {
            node.setOpacity(from + (opacity - from) * share);
        };
    });
}

Ref<Action> tintTo(double seconds, Color goal) {
    return timed(seconds, [goal](Node& node) {
        return [&node, from = node.color(), goal](double share) {
            // Fractions are cut off, so halfway from 0 to 255 is 127. The share has to stay
            // between 0 and 1 for the result to fit a byte.
            const auto mix = [share](int a, int b) { return std::uint8_t(a + (b - a) * share); };
            node.setColor({mix(from.r, goal.r), mix(from.g, goal.g), mix(from.b, goal.b), mix(from.a, goal.a)});
        };
    });
}

Ref<Action> blink(double seconds, int times) {
    return timed(seconds, [times](Node& node) {
        return [&node, times, before = node.isVisible()](double share) {
            // Each round is hidden in its first half and shown in its second. With two rounds, a
            // share of 0.1 gives 0.2, hidden, and 0.3 gives 0.6, shown. The end restores what was
            // there before, even if that was hidden.
            node.setVisible(share >= 1 ? before : std::fmod(share * times, 1.0) >= 0.5);
        };
    });
}

Ref<Action> show() {
    return make<Once>([](Node& node) { node.setVisible(true); });
}
Ref<Action> hide() {
    return make<Once>([](Node& node) { node.setVisible(false); });
}
Ref<Action> removeSelf() {
    return make<Once>([](Node& node) { node.removeFromParent(); });
}

// ---- speed ----------------------------------------------------------------------------------------------------------

Ref<Action> easeIn(Ref<Action> action, double rate) {
    return eased(std::move(action), [rate](double t) { return std::pow(t, rate); });
}
// The reverse of `easeIn`: with a rate of 2, a quarter of the time makes half the way. The rate
// must not be 0.
Ref<Action> easeOut(Ref<Action> action, double rate) {
    return eased(std::move(action), [rate](double t) { return std::pow(t, 1 / rate); });
}
// Two mirrored halves that meet at 0.5. With a rate of 2, 0.25 gives 0.125 and 0.75 gives 0.875.
Ref<Action> easeInOut(Ref<Action> action, double rate) {
    return eased(std::move(action),
                 [rate](double t) { return t < 0.5 ? std::pow(t * 2, rate) / 2 : 1 - std::pow(2 - t * 2, rate) / 2; });
}
Ref<Action> easeExpoIn(Ref<Action> action) {
    // The power alone would begin at about 0.001, a small jump, so 0 is set outright.
    return eased(std::move(action), [](double t) { return t <= 0 ? 0 : std::pow(2, 10 * (t - 1)); });
}
Ref<Action> easeExpoOut(Ref<Action> action) {
    // The power alone would end at about 0.999 and leave the node just short of its goal.
    return eased(std::move(action), [](double t) { return t >= 1 ? 1 : 1 - std::pow(2, -10 * t); });
}
// Swings past the goal and settles. With a period of 0.3 it first gets there at 0.075 and stands
// at about 1.35 at 0.15. Both ends are set outright, so it finishes exactly on the goal. The
// period must not be 0.
Ref<Action> easeElasticOut(Ref<Action> action, double period) {
    return eased(std::move(action), [period](double t) {
        return t <= 0 || t >= 1 ? t
                                : std::pow(2, -10 * t) * std::sin((t - period / 4) * 2 * std::numbers::pi / period) + 1;
    });
}
