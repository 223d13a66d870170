/*
 * Checks how an event bus treats listeners that are added, removed or fail while an event is under
 * way. Each listener adds its mark to one shared string, which ring() clears before it dispatches
 * a Bell, so the string it returns is the order of the calls.
 */
#include "core/EventProtocol.h"
#include "engine/base/guard.h"

#include <gtest/gtest.h>
#include <string>

namespace {

struct Bell {};
struct Knock {};
struct Listener : Object {};

class EventsTest : public testing::Test {
protected:
    template <class Event = Bell> EventProtocol::Handle hear(char mark, std::function<void()> then = {}) {
        return bus.on<Event>(*owner, [this, mark, then](const Event&) {
            heard += mark;
            if (then) then();
        });
    }
    std::string ring() {
        heard.clear();
        bus.dispatch(Bell{});
        return heard;
    }
    EventProtocol bus;
    Ref<Listener> owner = make<Listener>();
    std::string heard;
};

TEST_F(EventsTest, NewListenersWaitUntilTheOutermostDispatchHasEnded) {
    bool isFirst = true;
    hear('a', [&] {
        // The nested Bell below calls this listener again; without the flag it would ring without
        // end. That second call leaves no listener but this one, so the first round reads "aka".
        if (!std::exchange(isFirst, false)) return;
        hear('b');
        bus.dispatch(Knock{});
        bus.dispatch(Bell{});
    });
    hear<Knock>('k', [&] { hear('c'); });
    EXPECT_EQ(ring(), "aka");
    EXPECT_EQ(ring(), "abc");
}

TEST_F(EventsTest, WhoIsRemovedMeanwhileHearsNothingMore) {
    EventProtocol::Handle second = 0;
    // The handle is captured by reference because it gets its value on the next line.
    const auto first = hear('a', [&] { bus.off(second); });
    second = hear('b');
    EXPECT_EQ(ring(), "a");
    bus.off(first);
    Ref<Listener> screen = make<Listener>();
    bus.on<Bell>(*screen, [&](const Bell&) { heard += 's'; });
    EXPECT_EQ(ring(), "s");
    // The owner's end silences its listener: the next ring gives "x", not "sx".
    screen = nullptr;
    hear('x', [&] { bus.removeAllEventListeners(); });
    hear('y');
    EXPECT_EQ(ring(), "x");
    EXPECT_EQ(ring(), "");
}

TEST_F(EventsTest, OneThatFailsStopsNobodyElse) {
    const ExpectCrashes expected;
    hear('a', [] { throw std::runtime_error("broken"); });
    hear('b');
    EXPECT_EQ(ring(), "ab");
    EXPECT_EQ(ring(), "ab");
}

} // namespace
