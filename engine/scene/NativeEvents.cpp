/*
 * Queues named events as they come and hands them to listeners in one batch. `raise` only appends
 * under the lock; `deliver` swaps the queue out and calls listeners with the lock released, so a
 * listener may raise again and that event waits for the next `deliver`. The listener list isn't
 * under the lock: `on`, `off`, `deliver` and `reset` belong on one thread.
 */
#include "engine/scene/NativeEvents.h"

#include "engine/base/guard.h"

#include <algorithm>
#include <mutex>
#include <vector>

NativeEvents nativeEvents;

struct NativeEvents::State {
    struct Entry {
        int id;
        std::string name;
        Weak<Object> owner;
        Listener call;
        int priority;
    };
    std::vector<Entry> listeners; // by priority
    std::mutex lock;
    std::vector<NativeEvent> raised;
    int last = 0;
    bool has(int id) const { return std::ranges::find(listeners, id, &Entry::id) != listeners.end(); }
};

NativeEvents::State& NativeEvents::state() {
    if (!state_) state_ = std::make_shared<State>();
    return *state_;
}

int NativeEvents::on(const std::string& name, Object& owner, Listener listener, int priority) {
    State& s = state();
    // Past equal priorities, so those hear in the order they were added.
    const auto place = std::ranges::upper_bound(s.listeners, priority, {}, &State::Entry::priority);
    s.listeners.insert(place, {++s.last, name, &owner, std::move(listener), priority});
    return s.last;
}

void NativeEvents::off(int id) {
    std::erase_if(state().listeners, [id](const State::Entry& entry) { return entry.id == id; });
}

void NativeEvents::raise(std::string name, std::string text) {
    State& s = state();
    const std::lock_guard lock(s.lock);
    s.raised.push_back({std::move(name), std::move(text)});
}

void NativeEvents::deliver() {
    State& s = state();
    std::vector<NativeEvent> events;
    {
        const std::lock_guard lock(s.lock);
        events.swap(s.raised);
    }
    if (events.empty()) return;
    std::erase_if(s.listeners, [](const State::Entry& entry) { return !entry.owner; });
    for (const NativeEvent& event : events) {
        // Copied anew for each event, since a call may change the list: a listener added now hears
        // from the next event on, and `has` holds back one that was just taken off.
        const auto listeners = s.listeners;
        for (const State::Entry& entry : listeners)
            if (entry.name == event.name && entry.owner && s.has(entry.id))
                guarded("a native event", [&] { entry.call(event); });
    }
}

void NativeEvents::reset() {
    State& s = state();
    s.listeners.clear();
    const std::lock_guard lock(s.lock);
    s.raised.clear();
}
