#pragma once

#include "engine/anim/Armature.h"

// A figure that moves as a whole: a walking bear, rolling dice. It has one track; playing another animation takes the
// place of the first, and a name that the file doesn't hold changes nothing.
class Skeleton : public Node {
public:
    explicit Skeleton(std::string_view base); // base + ".json"
    void play(std::string_view animation, bool loop);
    bool has(std::string_view animation) const { return figure_->has(animation); }
    void setSpeed(double factor) { figure_->setSpeed(factor); }
    // Of an animation that plays once.
    void onComplete(std::function<void()> listener) { figure_->onComplete(std::move(listener)); }

private:
    Ref<Armature> figure_;
};
