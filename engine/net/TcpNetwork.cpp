/*
 * Carries links and the local server's connections over Asio sockets. The completion handlers run
 * inside TcpNetwork's `poll`, once a frame, and leave bytes and state in a Wire; the polled link
 * or connection picks them up from there at its own next poll. As both happen on one thread, the
 * Wire needs no lock. HTTP goes its own way through HttpClient, which the same poll drives, and
 * HttpServer.
 */
#include "engine/base/log.h"
#include "engine/net/Http.h"
#include "engine/net/Stream.h"

#include <array>
#include <boost/asio.hpp>
#include <deque>

// The real network. Everything is asked for without waiting and looked after between frames, on the game's own thread.
namespace asio = boost::asio;
using asio::ip::tcp;

namespace {

constexpr double serverPollSeconds = 0; // each frame
constexpr double linkPollSeconds = 0.1;

class TcpStream : public Stream {
public:
    // Shared with the operations under way, which may end after the stream has gone.
    struct Wire : std::enable_shared_from_this<Wire> {
        explicit Wire(tcp::socket s) : socket(std::move(s)) {}
        tcp::socket socket;
        State state = State::opening;
        std::string arrived;
        std::array<char, 65536> chunk{};
        // The write under way points into the front string. A deque leaves its elements where they
        // are when more are added at the back.
        std::deque<std::string> waiting;

        // For a socket that is connected already. Without the delay small messages go out at once
        // instead of being gathered; if the option can't be set, the connection works all the
        // same.
        void opened() {
            state = State::open;
            boost::system::error_code ignored;
            socket.set_option(tcp::no_delay(true), ignored);
            read();
        }
        // One read at a time, each started by the one before, because they share `chunk`. The
        // other side's hanging up arrives as an error too; `arrived` is left alone then, so the
        // last bytes can still be taken.
        void read() {
            socket.async_read_some(asio::buffer(chunk), [self = shared_from_this()](auto error, std::size_t size) {
                if (error) return self->end();
                self->arrived.append(self->chunk.data(), size);
                self->read();
            });
        }
        // Writes follow one another, since overlapping ones could mix their bytes on the socket.
        // The front string goes only once it has been sent whole.
        void write() {
            asio::async_write(socket, asio::buffer(waiting.front()),
                              [self = shared_from_this()](auto error, std::size_t) {
                                  if (error) return self->end();
                                  self->waiting.pop_front();
                                  if (!self->waiting.empty()) self->write();
                              });
        }
        void end() { state = State::ended; }
    };

    explicit TcpStream(std::shared_ptr<Wire> wire) : wire_(std::move(wire)) {}
    ~TcpStream() override {
        // The state is set as well as the socket closed, because while the host's name is still
        // being looked up there is no open socket, and the handler in `open` goes by the state.
        wire_->end();
        boost::system::error_code ignored;
        wire_->socket.close(ignored);
    }
    State state() override { return wire_->state; }
    std::string take() override { return std::exchange(wire_->arrived, {}); }
    void write(std::string_view bytes) override {
        wire_->waiting.emplace_back(bytes);
        // A size of 1 means that nothing was under way. Of three writes in one frame the first
        // starts here, and the handler sends the other two in turn.
        if (wire_->waiting.size() == 1) wire_->write();
    }

private:
    std::shared_ptr<Wire> wire_;
};

class TcpNetwork : public Network {
public:
    TcpNetwork() : polling_(0, [this] { poll(); }) {}

private:
    // The link calls back into this network at each connect, so it must not outlive it.
    std::unique_ptr<Link> createLink() override {
        return std::make_unique<PolledLink>([this](const auto& host, int port) { return open(host, port); },
                                            linkPollSeconds);
    }

    // Returns at once with a stream that is still opening. The handler holds the resolver, which
    // would otherwise go at the end of this function and call off its search. The addresses found
    // are tried one after another until one connects.
    std::unique_ptr<Stream> open(const std::string& host, int port) {
        const auto wire = std::make_shared<TcpStream::Wire>(tcp::socket(io_));
        const auto resolver = std::make_shared<tcp::resolver>(io_);
        resolver->async_resolve(host, std::to_string(port), [wire, resolver](auto error, const auto& places) {
            if (error || wire->state == Stream::State::ended) return wire->end(); // nobody waits for it any more
            asio::async_connect(wire->socket, places, [wire](auto failed, const tcp::endpoint&) {
                if (failed)
                    wire->end();
                else
                    wire->opened();
            });
        });
        return std::make_unique<TcpStream>(wire);
    }

    void request(HttpRequest request, Object& owner, std::function<void(const HttpReply&)> done) override {
        http_.request(std::move(request), owner, std::move(done));
    }

    Listening listen(int port, std::function<void(Ref<Connection>)> accept) override {
        // This machine alone: the local server is a partner for playing and testing, not for the world.
        const tcp::endpoint place(asio::ip::address_v4::loopback(), static_cast<unsigned short>(port));
        // Opens, binds and listens in one go, and throws if the port can't be had.
        const auto acceptor = std::make_shared<tcp::acceptor>(io_, place);
        acceptNext(acceptor, std::make_shared<decltype(accept)>(std::move(accept)));
        // The handle's deleter closes the acceptor. That ends the accept under way with an error,
        // whereupon its handler returns and lets go of the acceptor and the function.
        return std::shared_ptr<void>(acceptor.get(), [acceptor](void*) { acceptor->close(); });
    }

    // Takes one connection and then asks for the next. If `accept` itself ends the listening, the
    // next round fails and the chain stops there.
    static void acceptNext(std::shared_ptr<tcp::acceptor> acceptor,
                           std::shared_ptr<std::function<void(Ref<Connection>)>> accept) {
        acceptor->async_accept([acceptor, accept](auto error, tcp::socket socket) {
            if (error) return;
            const auto wire = std::make_shared<TcpStream::Wire>(std::move(socket));
            wire->opened();
            (*accept)(make<PolledConnection>(std::make_unique<TcpStream>(wire), serverPollSeconds));
            acceptNext(acceptor, accept);
        });
    }

    Listening serveHttp(int port, std::function<HttpReply(const HttpRequest&)> answer) override {
        return std::make_shared<HttpServer>(port, std::move(answer));
    }

    void poll() {
        // An io_context that has run out of work counts as stopped, and `poll` would then do
        // nothing until it is restarted.
        io_.restart();
        io_.poll();
        http_.poll();
    }

    // Members go in reverse order: the polling first, so that no poll meets a client or context
    // that has gone, and the context last.
    asio::io_context io_;
    HttpClient http_;
    Polling polling_;
};

std::unique_ptr<Network> current;

} // namespace

Network& network() {
    if (!current) current = std::make_unique<TcpNetwork>();
    return *current;
}

// References that `network()` gave out earlier end here. After null, the next call of `network()`
// makes a new TcpNetwork.
void setNetwork(std::unique_ptr<Network> network) { current = std::move(network); }
