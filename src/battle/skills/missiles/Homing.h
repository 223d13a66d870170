#pragma once

#include "battle/zuAction.h"

#include <cmath>

// Missiles that swing out to a side and curl in on where their target stood when they left.
class Homing : public zuAction {
protected:
    static Vec2 turned(Vec2 way, double angle) { // against the clock
        return {way.x * std::cos(angle) - way.y * std::sin(angle), way.x * std::sin(angle) + way.y * std::cos(angle)};
    }
    // Both controls lie off the straight way, by an angle and a share of its length.
    struct Curve {
        double angle1, share1, angle2, share2;
    };
    static Moment curl(const Effect& missile, Vec2 aim, const Curve& curve, double seconds) {
        const Vec2 way = aim - missile->position();
        return missile.arcTo(aim, turned(way * curve.share1, curve.angle1), turned(way * curve.share2, curve.angle2),
                             seconds);
    }
    int otherSide(); // from one to the next; now and then two on the same
    int side_ = -1;
};
