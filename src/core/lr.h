#pragma once

#include "core/Message.h"
#include "engine/scene/Scene.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <vector>

class JsonNet;
class loadLayout;

// The way to the servers and back. A screen sends with `req`; JsonNet frames and carries it; the answer comes to
// `resp`, which stores it, runs its handler and tells every screen that listens (onAnswer).
//
// One request is under way at a time, until its own answer has come, its time-out has acted or its link has gone. What
// else the server says meanwhile changes nothing of that. What is sent meanwhile is dropped, and `req` says so: two
// taps pay once. MLayoutProt::send tells screens how it ended.
class RequestCore {
public:
    struct Options {
        bool isVisible = true; // false: no overlay, and a time-out that comes late
    };
    // How a request ends, told once: the result of its answer, or noAnswer when that is lost.
    using Ending = std::function<void(int result)>;

    template <class Message> bool req(const Message& message, Options options, Ending ending = {}) {
        if (!mayStart(Message::info(), options)) return false;
        start(std::make_shared<Request>(&Message::info(), toJson(message), std::move(ending)), options);
        return true;
    }
    template <class Message> bool req(const Message& message) {
        return req(message, Options{Message::info().overlay == Overlay::usual});
    }
    // On the login link: neither stamped nor waited for one by one.
    template <class Message> void loginReq(const Message& message) { loginSend({&Message::info(), toJson(message)}); }

    void resp(const std::string& text);

    // The request that the answer belongs to which is being handled: what was sold, bought or claimed is booked by it,
    // not by what is in view. None for a push.
    template <class Message> std::optional<Message> sent() const {
        if (!answered_ || answered_->message != &Message::info()) return std::nullopt;
        return fromJson<Message>(answered_->fields);
    }
    // The text of the refusal being handled: once, however many screens hear of it.
    void tellRefusal(int result);

    // ---- the overlay over the scene that waits --------------------------------------------------------------------
    enum ServerType { loginRoad = 1, gameRoad = 2 };
    loadLayout* addLoadLayout(ServerType serverType); // none on a scene without one
    void showLoadLayout(double seconds);              // without a request, as a sign that something is under way
    void removeLoadLayout();
    void showLinkDialog(ServerType serverType);
    void hideLinkDialog();

    // ---- requests under way ---------------------------------------------------------------------------------------
    void forgetRequest();       // nobody waits for the one under way any more
    void keepForReconnection(); // the next connect of the game link sends it again
    void sendAgain();           // what was kept, if anything was
    void dropKept();
    void linkBroken(); // what was sent is lost, but for what will be sent again
    void loseLate();   // what has had no answer for very long

    std::unique_ptr<JsonNet> net;       // made by the first login scene, kept for the run
    std::optional<std::uint32_t> uiCID; // the player, once the role has come
    Weak<Node> linkDialog;              // the server-error dialog that shows
    void reset();

private:
    struct Request {
        const MessageInfo* message;
        std::string fields; // JSON
        Ending ending{};
        Weak<loadLayout> overlay{}; // of the scene that asked; its time-out sends the request again
        bool wasSeen = false;       // to be waited for; what goes unseen is asked anew by its sender
        double sentAt = 0;
    };
    using Sent = std::shared_ptr<Request>;

    bool mayStart(const MessageInfo& next, Options options);
    void start(const Sent& request, Options options);
    void send(const Sent& request);
    void waitFor(const Sent& request, Options options);
    void loginSend(const Request& request);
    std::string stamped(const Request& request) const;
    Sent takeSent(int answer);
    void finish(const Sent& request);
    void lose(Sent request);
    void handle(const MessageInfo& message, int result, const Json& answer);
    void showLoginFailed();
    void unveil(loadLayout* overlay);

    std::vector<Sent> waiting_; // for their answers, the oldest first
    Sent underWay_, kept_;      // the one under way, and the one kept for the next link
    Sent answered_;             // while its answer is handled
    bool refusalTold_ = false;
};

extern RequestCore lr;
