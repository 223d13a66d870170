/*
 * Joins links and HTTP requests to listeners through two maps keyed by port alone, so the host in
 * an address plays no part. Opening a port makes two pipes, hands them crosswise to the two ends
 * and calls the listener's accept on the spot, while an HTTP request is answered later in a posted
 * call. The maps hold weak pointers: what `listen` and `serveHttp` return is the owner, and
 * letting go of it frees the port.
 */
#include "engine/base/guard.h"
#include "engine/net/Stream.h"

#include <map>

// Client and server in one process: what one end writes, the other reads at its next poll, once a frame.
namespace {

struct Pipe { // one direction
    std::string bytes;
    bool ended = false;
};

class MemoryStream : public Stream {
public:
    MemoryStream(std::shared_ptr<Pipe> in, std::shared_ptr<Pipe> out) : in_(std::move(in)), out_(std::move(out)) {}
    // Whichever end goes first shuts both directions. Bytes already written stay in the pipe, so
    // the other end can still take them after it sees the end.
    ~MemoryStream() override { in_->ended = out_->ended = true; }
    State state() override { return in_->ended ? State::ended : State::open; }
    std::string take() override { return std::exchange(in_->bytes, {}); }
    void write(std::string_view bytes) override { out_->bytes += bytes; }

private:
    std::shared_ptr<Pipe> in_, out_;
};

// Ended from the start. A PolledLink takes that for a refusal and opens again at each poll until
// its deadline.
class Refused : public Stream {
    State state() override { return State::ended; }
    std::string take() override { return {}; }
    void write(std::string_view) override {}
};

int portOf(const std::string& url) {
    const std::size_t host = url.find("://");
    const std::size_t path = url.find('/', host == std::string::npos ? 0 : host + 3);
    const std::size_t colon = url.rfind(':', path);
    if (colon == std::string::npos || colon <= host) return url.starts_with("https") ? 443 : 80;
    return std::atoi(url.c_str() + colon + 1);
}

class MemoryNetwork : public Network {
    using Accept = std::function<void(Ref<Connection>)>;
    using Answer = std::function<HttpReply(const HttpRequest&)>;

    std::unique_ptr<Link> createLink() override {
        return std::make_unique<PolledLink>([this](const std::string&, int port) { return open(port); }, 0);
    }

    void request(HttpRequest request, Object& owner, std::function<void(const HttpReply&)> done) override {
        director.post([this, request = std::move(request), owner = Weak<Object>(&owner), done = std::move(done)] {
            // Locking keeps the function alive through its own call, even if that call ends the
            // listening.
            const std::shared_ptr<Answer> answer = pages_[portOf(request.url)].lock();
            const HttpReply reply = answer ? (*answer)(request) : HttpReply{.error = "connection refused"};
            if (!owner) return;
            if (request.onProgress && reply.ok()) request.onProgress(100);
            done(reply);
        });
    }

    Listening listen(int port, Accept accept) override { return hold(ports_[port], std::move(accept)); }
    Listening serveHttp(int port, Answer answer) override { return hold(pages_[port], std::move(answer)); }

    // A second listener on the same port takes the place of the first, whose handle then keeps
    // alive a function that is no longer found.
    template <class Function> static Listening hold(std::weak_ptr<Function>& place, Function function) {
        const auto held = std::make_shared<Function>(std::move(function));
        place = held;
        return held;
    }

    std::unique_ptr<Stream> open(int port) {
        const std::shared_ptr<Accept> accept = ports_[port].lock();
        if (!accept) return std::make_unique<Refused>();
        const auto up = std::make_shared<Pipe>(), down = std::make_shared<Pipe>();
        (*accept)(make<PolledConnection>(std::make_unique<MemoryStream>(up, down), 0));
        return std::make_unique<MemoryStream>(down, up);
    }

    std::map<int, std::weak_ptr<Accept>> ports_;
    std::map<int, std::weak_ptr<Answer>> pages_;
};

} // namespace

std::unique_ptr<Network> makeMemoryNetwork() { return std::make_unique<MemoryNetwork>(); }
