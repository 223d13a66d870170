#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// Brings the one finger to whom it touches: asked from the top of the picture down when it begins, and from then on to
// those alone who have claimed it.
struct TouchDispatcher {
    static constexpr double rest = 0.4; // seconds that end a run of quick taps, as a touch elsewhere does

    void began(Node& scene, Vec2 point);
    void moved(Vec2 point);
    void ended(Vec2 point);
    void cancel(); // ends where the finger is
    bool isMeantFor(const Node& node);
    void passTime(double seconds); // a frame's, while touches are heard
    bool isDown = false;
    Touch touch; // the running one, or the last

private:
    static void collect(Node& node, std::vector<Ref<Node>>& targets);
    static bool isInFront(Node& node);
    std::vector<Weak<Node>> claimed_;

    struct Owner { // of a run of quick taps
        std::string name;
        std::int64_t tag = 0;
        bool isNobody = false; // it began where nothing answered
    };
    std::optional<Owner> owner_;
    double rested_ = 0; // seconds since the last touch ended
};
