#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <string>

// What the device and its kits tell the game: "lr_come_to_foreground", "pay_success" and the like. They arrive between
// frames; listeners of a lower priority number hear them first.
struct NativeEvent {
    std::string name;
    std::string text; // what the kit adds, often nothing
};

class NativeEvents {
public:
    using Listener = std::function<void(const NativeEvent&)>;

    int on(const std::string& name, Object& owner, Listener listener, int priority = 1); // until the owner goes
    void off(int id);
    void raise(std::string name, std::string text = {}); // from any thread, and by tests
    void deliver();                                      // the director's, at the start of a frame
    void reset();

private:
    struct State;
    State& state();
    std::shared_ptr<State> state_;
};

extern NativeEvents nativeEvents;
