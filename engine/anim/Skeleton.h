#pragma once

#include "engine/scene/Node.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

// A figure that moves as a whole: bosses, the mascot, the rolling dice. It has one track; playing another animation
// takes the place of the first, and a name that the file doesn't hold changes nothing.
class Skeleton : public Node {
public:
    explicit Skeleton(std::string_view base); // base + ".json" and base + ".atlas"
    ~Skeleton() override;
    void play(std::string_view animation, bool loop);
    bool has(std::string_view animation) const;
    void setSpeed(double factor);
    void onComplete(std::function<void()> listener); // of each round

protected:
    void draw(Canvas& canvas) override;
    void animate(double seconds) override;

private:
    struct State;
    std::unique_ptr<State> state_;
};
