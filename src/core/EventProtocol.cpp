/*
 * Keeps one list of listeners per event type and calls them in the order they were added. off()
 * only clears a listener's owner; tell() skips such entries and erases them from its list when an
 * outermost dispatch starts.
 */
#include "core/EventProtocol.h"

#include "engine/base/guard.h"

#include <algorithm>

EventProtocol::Handle EventProtocol::add(std::type_index event, Object& owner, std::function<void(const void*)> call) {
    listeners_[event].push_back(std::make_shared<Listener>(Listener{++last_, &owner, std::move(call)}));
    return last_;
}

void EventProtocol::off(Handle handle) {
    for (auto& [event, list] : listeners_)
        for (const auto& listener : list)
            if (listener->handle == handle) listener->owner = nullptr;
}

void EventProtocol::removeAllEventListeners() {
    for (auto& [event, list] : listeners_)
        for (const auto& listener : list) listener->owner = nullptr; // a dispatch may be under way
    listeners_.clear();
}

int EventProtocol::listenerCount() const {
    int count = 0;
    for (const auto& [event, list] : listeners_)
        count += int(std::ranges::count_if(list, [](const auto& listener) { return bool(listener->owner); }));
    return count;
}

void EventProtocol::tell(std::type_index event, const void* data) {
    const auto found = listeners_.find(event);
    if (found == listeners_.end()) return;
    if (depth_ == 0) {
        // Nested dispatches keep the outermost one's mark, so a listener added meanwhile waits
        // until all of them have ended.
        newestInDispatch_ = last_;
        std::erase_if(found->second, [](const auto& listener) { return !listener->owner; });
    }
    ++depth_;
    // The copy shares ownership, so a listener outlives its own call even if
    // removeAllEventListeners() empties the map.
    const auto heard = found->second; // listeners may come and go meanwhile
    for (const auto& listener : heard)
        if (listener->owner && listener->handle <= newestInDispatch_)
            guarded("an event's listener", [&] { listener->call(data); });
    --depth_;
}
