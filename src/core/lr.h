#pragma once

#include "core/Message.h"
#include "engine/scene/Scene.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

class JsonNet;

// The way to the servers and back. A screen sends with `req`; JsonNet frames and carries it; the answer comes to
// `resp`, which stores it, runs its handler and tells every screen that listens (onAnswer).
//
// One request is under way at a time: what is sent meanwhile is dropped, and `req` says so. Screens lock a button or
// begin to wait only when it was sent.
class RequestCore {
public:
    struct Options {
        bool isVisible = true;   // false: no overlay, and no time-out either
        bool isColseLoad = true; // false: the answer leaves the overlay up
    };

    template <class Message> bool req(const Message& message, Options options) {
        if (!mayStart(Message::info())) return false;
        send({&Message::info(), toJson(message)}, options);
        return true;
    }
    template <class Message> bool req(const Message& message) { return req(message, Options{}); }
    // On the login link: neither stamped nor waited for one by one.
    template <class Message> void loginReq(const Message& message) { loginSend({&Message::info(), toJson(message)}); }

    void resp(const std::string& text);

    // ---- the overlay over the scene that waits --------------------------------------------------------------------
    enum SeverType { loginRoad = 1, gameRoad = 2 };
    void addLoadLayout(SeverType severType);
    void showLoadLayout(double seconds); // without a request, as a sign that something is under way
    void removeLoadLayout();
    void hideLoadLayout(); // whatever the last request asked for
    void addTishiPop(SeverType severType);
    void removeTishiPop();

    // ---- the request under way ------------------------------------------------------------------------------------
    struct Request {
        const MessageInfo* message;
        std::string fields; // JSON
    };
    void forgetRequest() { sendTab_.reset(); }
    void keepForReconnection(); // the next connect of the game link sends it again
    bool sendAgain();           // false: nothing was kept
    void dropKept() { sendTable_.reset(); }

    std::unique_ptr<JsonNet> net;       // made by the first login scene, kept for the run
    std::optional<std::uint32_t> uiCID; // the player, once the role has come
    Weak<Node> tishiLayout;             // the server-error dialog that shows
    void reset();

private:
    bool mayStart(const MessageInfo& next);
    void send(Request request, Options options);
    void loginSend(const Request& request);
    std::string stamped(const Request& request) const;
    void showLoginFailed();

    std::optional<Request> sendTab_, sendTable_;
    double sentAt_ = 0;
    bool mayHideOverlay_ = false;
};

extern RequestCore lr;
