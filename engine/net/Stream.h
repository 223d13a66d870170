#pragma once

#include "engine/net/Network.h"
#include "engine/scene/Director.h"

#include <functional>
#include <memory>
#include <string>
#include <string_view>

// One connection as it is polled: over TCP, or between two ends in one process. Hangs up when it goes.
class Stream {
public:
    enum class State { opening, open, ended };
    virtual ~Stream() = default;
    virtual State state() = 0;
    virtual std::string take() = 0; // what has arrived since the last call; there may be some left after the end
    virtual void write(std::string_view bytes) = 0;
};

// The client's link over any kind of stream: it knows when to report what, the stream only carries.
class PolledLink : public Link {
public:
    using Open = std::function<std::unique_ptr<Stream>(const std::string& host, int port)>;
    PolledLink(Open open, double pollSeconds) : open_(std::move(open)), pollSeconds_(pollSeconds) {}

    void init() override;
    void connect(const std::string& host, int port) override;
    void send(std::string_view bytes) override;
    void disconnect() override;

private:
    void poll();
    void pollOpening();
    void lose();

    Open open_;
    double pollSeconds_;
    Polling polling_;
    std::unique_ptr<Stream> stream_;
    std::string early_; // sent before the connection was made
    std::string host_;
    int port_ = 0;
    double deadline_ = 0;
    bool connected_ = false;
};

// The server's end over any kind of stream.
class PolledConnection : public Connection {
public:
    PolledConnection(std::unique_ptr<Stream> stream, double pollSeconds);
    void send(std::string_view bytes) override;
    void close() override;

private:
    void poll();
    std::unique_ptr<Stream> stream_;
    Polling polling_;
};
