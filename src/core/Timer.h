#pragma once

#include "engine/scene/Director.h"

#include <cstdint>
#include <functional>
#include <map>
#include <memory>
#include <vector>

// Turns the time on the wall into calls: each listener hears once in its interval. After the game has slept it hears
// once with all the seconds that have passed, not many times.
class Timer {
public:
    using Listener = std::function<void(int seconds)>; // since the last call, a multiple of the interval

    void start();
    void stop() { polling_.stop(); } // the listeners stay; the time until the next start doesn't count
    void forever(Listener listener, int interval = 1);

private:
    struct Entry {
        std::int64_t secondsLeft;
        std::vector<std::shared_ptr<Listener>> listeners{};
    };
    void poll();

    Polling polling_;
    std::map<int, Entry> entries_; // by interval
    std::int64_t last_ = 0;
};
