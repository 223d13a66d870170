#pragma once

#include "engine/base/Ref.h"
#include "engine/base/geometry.h"

#include <functional>
#include <vector>

class Node;

// Something that a node does over time. Actions are made by the functions below and started by Node::run:
//
//   door.run(sequence({easeOut(moveTo(0.3, {320, 480}), 2.5), delay(1), call([this] { open(); })}));
//   star.run(forever(rotateBy(4, 360)));
//
// A step that ends in the middle of a frame hands what is left of the frame to the next one, so that long chains keep
// time with animations. Each action object belongs to one run: make another for another node.
class Action : public Object {
public:
    virtual void start(Node& node) = 0;
    // Goes on by `seconds` and gives back what it didn't need; only a finished action gives something back.
    virtual double advance(Node& node, double seconds) = 0;
    bool isFinished() const { return finished_; }
    void stop() { finished_ = true; } // for good, without calling anybody back; Node::stop also lets go of it

protected:
    void finish() { finished_ = true; }
    void restart() { finished_ = false; }

private:
    friend class Node;
    bool finished_ = false;
    int frame_ = 0; // in which it began
};

using Actions = std::vector<Ref<Action>>;

// ---- order ---------------------------------------------------------------------------------------------------------
Ref<Action> sequence(Actions steps);
Ref<Action> spawn(Actions together); // all at once; ends with the longest
Ref<Action> repeat(int times, Ref<Action> action);
Ref<Action> forever(Ref<Action> action);
Ref<Action> delay(double seconds);
Ref<Action> call(std::function<void()> function);
Ref<Action> interval(double seconds, std::function<void()> function); // over and over, first after one interval

// ---- place and look ------------------------------------------------------------------------------------------------
// Moves "by" add to wherever the node stands by then, so that other code may move it meanwhile.
Ref<Action> moveTo(double seconds, Vec2 point);
Ref<Action> moveBy(double seconds, Vec2 way);
Ref<Action> place(Vec2 point);
Ref<Action> bezierTo(double seconds, Vec2 control1, Vec2 control2, Vec2 point);
Ref<Action> scaleTo(double seconds, double scale);
Ref<Action> scaleTo(double seconds, Vec2 scale);
Ref<Action> scaleBy(double seconds, double factor);
Ref<Action> rotateTo(double seconds, double degrees);
Ref<Action> rotateBy(double seconds, double degrees);
Ref<Action> turnTo(double seconds, double from, double degrees); // about the vertical axis, from an angle by an angle
Ref<Action> fadeIn(double seconds);                              // from the opacity it has to full
Ref<Action> fadeOut(double seconds);                             // and to none
Ref<Action> fadeTo(double seconds, double opacity);
Ref<Action> tintTo(double seconds, Color color);
Ref<Action> blink(double seconds, int times);
Ref<Action> show();
Ref<Action> hide();
Ref<Action> removeSelf();
// Any value of one's own: called each frame with the share that is done, from just above 0 to exactly 1.
Ref<Action> progress(double seconds, std::function<void(double share)> function);

// ---- speed within a timed action -----------------------------------------------------------------------------------
Ref<Action> easeIn(Ref<Action> timed, double rate); // slow at first: share to the power of the rate
Ref<Action> easeOut(Ref<Action> timed, double rate);
Ref<Action> easeInOut(Ref<Action> timed, double rate);
Ref<Action> easeExpoIn(Ref<Action> timed);
Ref<Action> easeExpoOut(Ref<Action> timed);
Ref<Action> easeElasticOut(Ref<Action> timed, double period = 0.3);
