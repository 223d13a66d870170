#pragma once

#include "core/events.h"
#include "core/game.h"
#include "core/lr.h"

#include <functional>
#include <typeindex>
#include <utility>
#include <vector>

// What every scene and screen shares: the global listeners it has registered, so that they end together when it leaves.
// A page that stays attached below another one clears them in its exit and registers them anew when it is entered
// again.
class MLayoutProt {
public:
    template <class Event> void on(std::function<void(const Event&)> listener) {
        handles_.emplace_back(typeid(Event), game.on<Event>(self_, std::move(listener)));
    }
    // Hears each answer of this message, whatever its result.
    template <class Message> void onReply(std::function<void(const typename Message::Answer&)> listener) {
        on<ServerMsg>([listener = std::move(listener)](const ServerMsg& msg) {
            if (msg.code == Message::info().answer) listener(**Reply<Message>::current);
        });
    }
    template <class Event> void removeGlobalEventListener() { remove(typeid(Event)); }
    void clearAllGlobalEventListener();

protected:
    explicit MLayoutProt(Object& self) : self_(self) {}
    ~MLayoutProt() = default;

private:
    void remove(std::type_index event);
    Object& self_;
    std::vector<std::pair<std::type_index, EventProtocol::Handle>> handles_;
};
