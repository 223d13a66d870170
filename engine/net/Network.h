#pragma once

#include "engine/base/Ref.h"

#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

// The client's end of a TCP connection. It is polled every 0.1 s of real time and reports from within those polls,
// except for disconnect, whose `closed` comes at once:
//
//   connection made              connected
//   bytes have come              data, with all of them in one piece
//   the other side ended it      close, then closed if the link is still connected after that, else connectFailure
//   no connection within 5 s     close, then connectFailure
//   after disconnect()           closed at once; at the next poll close, then connectFailure
//
// A report's listener may init, connect or disconnect the same link.
class Link {
public:
    enum class Report { connected, data, close, closed, connectFailure };
    using Listener = std::function<void(Report, std::string_view bytes)>;

    virtual ~Link() = default;
    virtual void init() = 0; // forgets the connection without a report
    virtual void connect(const std::string& host, int port) = 0;
    virtual void send(std::string_view bytes) = 0; // after `connected`, if need be; lost when no connection is sought
    virtual void disconnect() = 0;
    void onReport(Listener listener) { listener_ = std::move(listener); }

protected:
    void report(Report what, std::string_view bytes = {});

private:
    Listener listener_;
};

// The other end, as the local server sees it.
class Connection : public Object {
public:
    virtual void send(std::string_view bytes) = 0;
    virtual void close() = 0;
    std::function<void(std::string_view bytes)> onData;
    std::function<void()> onClose; // the client has gone
};

struct HttpRequest {
    std::string method = "GET", url, body{};
    std::map<std::string, std::string> headers{};
    double timeoutSeconds = 30;                     // for all of it
    double connectSeconds = 30, silentSeconds = 30; // it ends sooner without a connection, or once nothing comes
    std::function<void(int percent)> onProgress{};  // of the answer's body
};

struct HttpReply {
    int status = 0; // 0: no answer; `error` says why
    std::string body{}, error{};
    bool ok() const { return status >= 200 && status < 300; }
};

// How this machine reaches others. The real one speaks TCP and HTTP, with certificates checked; the one in memory joins
// client and server in one process, on the injected clock, and delivers in the next frame.
class Network {
public:
    virtual ~Network() = default;
    virtual std::unique_ptr<Link> createLink() = 0;
    // The answer comes between frames, and not at all once its owner has gone.
    virtual void request(HttpRequest request, Object& owner, std::function<void(const HttpReply&)> done) = 0;

    // For the local server. Listening ends when what is returned goes.
    using Listening = std::shared_ptr<void>;
    virtual Listening listen(int port, std::function<void(Ref<Connection>)> accept) = 0;
    virtual Listening serveHttp(int port, std::function<HttpReply(const HttpRequest&)> answer) = 0;
};

Network& network();
void setNetwork(std::unique_ptr<Network> network); // none: the real one
std::unique_ptr<Network> makeMemoryNetwork();
