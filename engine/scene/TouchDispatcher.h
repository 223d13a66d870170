#pragma once

#include "engine/scene/Node.h"
#include "engine/scene/Touch.h"

#include <cmath>
#include <cstdint>
#include <string>
#include <vector>

// Brings the one finger to whom it touches: asked from the top of the picture down when it begins, and from then on to
// those alone who have claimed it.
//
// Quick taps at one place are a run, and meant for what the player saw there when it began. What comes up beneath the
// finger later, or was covered, hears nothing until the finger rests or goes elsewhere. Two fingers that drum in two
// places are one run, too: what has come up since it began hears neither.
struct TouchDispatcher {
    static constexpr double rest = 0.4; // seconds that end a run of quick taps

    void began(Node& scene, Vec2 point);
    void moved(Vec2 point);
    void ended(Vec2 point);
    void cancel(); // ends where the finger is
    bool isMeantFor(const Node& node) const;
    void passTime(double seconds); // a frame's, while touches are heard
    bool isDown = false;
    Touch touch; // the running one, or the last

private:
    static void collect(Node& node, std::vector<Ref<Node>>& targets);
    static bool isInFront(Node& node);
    void beginRun(Vec2 point, const std::vector<Ref<Node>>& targets);
    bool isAtPlace(Vec2 point) const;
    std::vector<Weak<Node>> claimed_;

    struct Known { // what is made anew at the same place keeps its name or its tag
        std::string name;
        std::int64_t tag;
        bool isAtPlace; // and was seen there
    };
    std::vector<Known> known_; // all that could be touched when the run began
    Vec2 place_;               // where it did
    double rested_ = INFINITY; // seconds since the last touch ended
};
