#pragma once

#include "engine/net/Network.h"
#include "engine/scene/Director.h"

#include <list>

struct MHD_Daemon;

// HTTP requests under way side by side, looked after between frames.
class HttpClient {
public:
    HttpClient();
    ~HttpClient();
    void request(HttpRequest request, Object& owner, std::function<void(const HttpReply&)> done);
    void poll();

private:
    struct Transfer;
    void finish(void* handle, int code);
    void* multi_;
    std::list<std::unique_ptr<Transfer>> transfers_;
};

// The local server's web pages, for this machine alone.
class HttpServer {
public:
    using Answer = std::function<HttpReply(const HttpRequest&)>;
    HttpServer(int port, Answer answer);
    ~HttpServer();

private:
    Answer answer_;
    MHD_Daemon* daemon_;
    Polling polling_;
};
