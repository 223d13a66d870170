#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <memory>
#include <typeindex>
#include <unordered_map>
#include <vector>

// A bus of typed events. The application object `game` carries the global one, through which screens, rules and network
// talk without knowing each other:
//
//   game.on<PointMsg>(*this, [this](const PointMsg& msg) { ... }); // until this object goes
//   game.dispatch(PointMsg{.code = 1});
//
// A dispatch reaches every listener at once, on the spot. Listeners may remove themselves or others, send further
// events and destroy screens meanwhile; those added during a dispatch take part from the next one.
class EventProtocol {
public:
    using Handle = int; // 0 is never given out

    template <class Event> Handle on(Object& owner, std::function<void(const Event&)> listener) {
        return add(typeid(Event), owner, [listener = std::move(listener)](const void* event) {
            listener(*static_cast<const Event*>(event));
        });
    }
    template <class Event> void dispatch(const Event& event) { tell(typeid(Event), &event); }
    void off(Handle handle);
    void removeAllEventListeners();
    int listenerCount() const; // whose owners are still there

private:
    struct Listener {
        Handle handle;
        Weak<Object> owner;
        std::function<void(const void*)> call;
    };

    Handle add(std::type_index event, Object& owner, std::function<void(const void*)> call);
    void tell(std::type_index event, const void* data);

    std::unordered_map<std::type_index, std::vector<std::shared_ptr<Listener>>> listeners_;
    Handle last_ = 0;
    Handle newestInDispatch_ = 0; // while one runs: younger listeners wait for the next
    int depth_ = 0;
};
