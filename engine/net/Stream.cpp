#include "engine/net/Stream.h"

#include "engine/base/clock.h"
#include "engine/base/guard.h"

namespace {
constexpr double connectSeconds = 5;
}

void Link::report(Report what, std::string_view bytes) {
    const Listener listener = listener_; // it may hook up another one meanwhile
    if (listener) guarded("a link's report", [&] { listener(what, bytes); });
}

void PolledLink::init() {
    polling_.stop();
    stream_.reset();
    early_.clear();
    connected_ = false;
}

void PolledLink::connect(const std::string& host, int port) {
    init();
    host_ = host;
    port_ = port;
    deadline_ = theClock().steadySeconds() + connectSeconds;
    stream_ = open_(host_, port_);
    polling_ = Polling(pollSeconds_, [this] { poll(); });
}

void PolledLink::send(std::string_view bytes) {
    if (!stream_) return;
    if (connected_)
        stream_->write(bytes);
    else
        early_ += bytes;
}

void PolledLink::disconnect() {
    stream_.reset(); // the next poll finds it shut and reports that, too
    connected_ = false;
    report(Report::closed);
}

void PolledLink::poll() {
    if (!stream_) return lose();
    if (!connected_) return pollOpening();
    const bool ended = stream_->state() == Stream::State::ended; // asked first: what came before the end isn't lost
    const Stream* polled = stream_.get();
    if (const std::string bytes = stream_->take(); !bytes.empty()) report(Report::data, bytes);
    if (ended && stream_.get() == polled) lose();
}

void PolledLink::pollOpening() {
    const Stream::State state = stream_->state();
    if (state == Stream::State::open) {
        connected_ = true;
        report(Report::connected);
        if (connected_ && stream_) stream_->write(std::exchange(early_, {}));
        return;
    }
    if (theClock().steadySeconds() >= deadline_) return lose();
    if (state == Stream::State::ended) stream_ = open_(host_, port_); // refused: the server may be back in a moment
}

void PolledLink::lose() {
    polling_.stop();
    stream_.reset();
    early_.clear();
    report(Report::close);
    // A listener of `close` that has reset the link, as a silent reconnection does, hears of a failure instead.
    const bool wasConnected = std::exchange(connected_, false);
    report(wasConnected ? Report::closed : Report::connectFailure);
}

PolledConnection::PolledConnection(std::unique_ptr<Stream> stream, double pollSeconds)
    : stream_(std::move(stream)), polling_(pollSeconds, [this] { poll(); }) {}

void PolledConnection::send(std::string_view bytes) {
    if (stream_) stream_->write(bytes);
}

void PolledConnection::close() {
    stream_.reset();
    polling_.stop();
}

void PolledConnection::poll() {
    const Ref<PolledConnection> self(this); // a listener may let go of the last other one
    const bool ended = stream_->state() == Stream::State::ended;
    if (const std::string bytes = stream_->take(); !bytes.empty() && onData)
        guarded("data at the server", [&] { onData(bytes); });
    if (!ended || !stream_) return;
    close();
    if (onClose) guarded("the end of a connection", onClose);
}
