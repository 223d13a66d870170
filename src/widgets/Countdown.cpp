/*
 * Turns a number of seconds into a fixed end on the wall clock and lets the text's update compare
 * the two until the last number is reached.
 */
#include "widgets/Countdown.h"

#include "engine/base/clock.h"
#include "model/gates.h"

#include <algorithm>
#include <optional>
#include <utility>

Countdown::Countdown(Text& text, std::int64_t seconds, Look look, std::function<void()> ended)
    : end_(wallTime::milliseconds() + std::max<std::int64_t>(seconds, 0) * 1000) {
    // The closure holds a copy of the countdown, so the object itself may be a temporary. As shown
    // starts empty, the first call writes the text.
    auto show = [&text, look = std::move(look), countdown = *this, shown = std::optional<std::int64_t>()]() mutable {
        const std::int64_t now = std::max<std::int64_t>(countdown.left(), look.last);
        if (std::exchange(shown, now) != now)
            text.setText(look.before + (look.format ? look.format(now) : timeTransform(now)));
        return now > look.last;
    };
    show();
    text.onUpdate([&text, show, ended = std::move(ended)](double) mutable {
        if (show()) return;
        stop(text);
        if (ended) ended();
    });
}

std::int64_t Countdown::left() const {
    // Part of a second counts as a whole one: 1001 ms left gives 2, 1 ms gives 1.
    return std::max<std::int64_t>((end_ - wallTime::milliseconds() + 999) / 1000, 0);
}

Countdown::Returned Countdown::returned(int interval) const {
    // With an interval of 300 and 650 seconds since the end, 2 + 1 have come back and the next
    // takes 300 - 50 = 250.
    const int since = int(std::max<std::int64_t>((wallTime::milliseconds() - end_) / 1000, 0));
    return {since / interval + 1, interval - since % interval};
}
