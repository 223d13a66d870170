#pragma once

#include "engine/ui/Widget.h"

#include <cstdint>
#include <functional>
#include <string>

// A text that counts down to a moment and then calls, once:
//
//   Countdown(get<Text>("lbl_time"), answer.iRemainTime, {.before = "剩余时间："}, [this] { ask(); });
//
// It knows the moment, not the seconds: a battle above the page, a rest of the game or a faster battle don't stop it.
// The text keeps it going and ends with it, and another countdown on the same text takes its place. Who wants to know
// what is left keeps the countdown itself.
class Countdown {
public:
    struct Look {
        std::string before{};                                      // the time
        std::function<std::string(std::int64_t seconds)> format{}; // without one: days, or hours, minutes and seconds
        int last = 0; // the number that the text ends with; the call comes with it
    };

    Countdown() = default; // nothing is left
    Countdown(Text& text, std::int64_t seconds) : Countdown(text, seconds, Look{}) {}
    Countdown(Text& text, std::int64_t seconds, Look look, std::function<void()> ended = {});
    std::int64_t left() const;
    // Of what comes back one at a time, each `interval` seconds: how much has by this one's end and since then, perhaps
    // while the device slept, and how long the next takes.
    struct Returned {
        int count, untilNext;
    };
    Returned returned(int interval) const;
    static void stop(Text& text) { text.onUpdate({}); } // what it shows stays

private:
    std::int64_t end_ = 0; // milliseconds on the wall's clock
};
