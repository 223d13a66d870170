#pragma once

#include "core/ZuGameRet.h"
#include "core/events/answers.h"
#include "core/game.h"
#include "core/lr.h"

#include <functional>
#include <memory>
#include <string_view>
#include <typeindex>
#include <utility>
#include <vector>

// What every scene and screen shares: the way back to where it was opened from, its requests, and the global listeners
// that it has registered, so that they end together when it goes.
class MLayoutProt {
public:
    // ---- listening ------------------------------------------------------------------------------------------------
    template <class Event> void on(std::function<void(const Event&)> listener) {
        handles_.emplace_back(typeid(Event), game.on<Event>(self_, std::move(listener)));
    }
    // Hears each answer of this message, whatever its result and whoever has asked.
    template <class Message> void onReply(std::function<void(const typename Message::Answer&)> listener) {
        on<ServerMsg>([listener = std::move(listener)](const ServerMsg& msg) {
            if (msg.code == Message::info().answer) listener(**Reply<Message>::current);
        });
    }
    template <class Event> void removeGlobalEventListener() { remove(typeid(Event)); }
    void clearAllGlobalEventListener();

    // ---- asking ---------------------------------------------------------------------------------------------------
    // Sends, unless another request is under way, and says whether it went out. Then one of the two is called once,
    // also while another page covers this one, but never when it has gone. `refused` gets noAnswer for a request that
    // was lost with its link; without a `refused` the refusal's text shows.
    template <class Message>
    bool send(const Message& message, std::function<void(const typename Message::Answer&)> accepted,
              std::function<void(int result)> refused = {}, RequestCore::Options options = {true}) {
        return lr.req(message, options,
                      [here = presence(), accepted = std::move(accepted), refused = std::move(refused)](int result) {
                          if (here.expired()) return;
                          if (result == 0) return accepted(**Reply<Message>::current);
                          if (refused)
                              refused(result);
                          else if (result != noAnswer && Message::info().refusal == Refusal::screen)
                              lr.tellRefusal(result);
                      });
    }
    // For what a page asks by itself, on entry or in its own time: tries again each second until it has gone out, and
    // rests while the page is covered. Lost with its link, it goes out anew. A second one of the same message takes the
    // first one's place.
    template <class Message>
    void insist(const Message& message, std::function<void(const typename Message::Answer&)> accepted,
                std::function<void(int result)> refused = {}) {
        keepTrying(Message::info().name, [this, message, accepted = std::move(accepted), refused = std::move(refused)] {
            return send(message, accepted, [this, message, accepted, refused](int result) {
                if (result == noAnswer)
                    soon([this, message, accepted, refused] { insist(message, accepted, refused); });
                else if (refused)
                    refused(result);
                else if (Message::info().refusal == Refusal::screen)
                    lr.tellRefusal(result);
            });
        });
    }

    // ---- the way back ---------------------------------------------------------------------------------------------
    // Whoever opens a page tells it how to leave: core/pages.h.
    void setWayBack(std::function<void()> way) { wayBack_ = std::move(way); }
    void leave();

protected:
    explicit MLayoutProt(Node& self) : self_(self) {}
    ~MLayoutProt() = default;
    void endAll(); // listeners, and what waits for answers

private:
    void remove(std::type_index event);
    std::weak_ptr<void> presence();
    void keepTrying(std::string_view message, std::function<bool()> send);
    void soon(std::function<void()> call); // not at once: a new login may be about to begin

    Node& self_;
    std::vector<std::pair<std::type_index, EventProtocol::Handle>> handles_;
    std::shared_ptr<void> presence_; // until it goes for good
    std::function<void()> wayBack_;
};
