/*
 * Runs two links, one for the login and one for the game, and turns the bytes of each into texts
 * for lr.resp(). Arriving bytes collect in the line's buffer until a whole frame is there: two
 * length bytes and a compressed body. Reports from the links drive the rest, and for the game link
 * closedForGood_ and mayReconnectSilently_ decide whether a drop leads to a quiet reconnection or
 * to the end of the session.
 */
#include "core/JsonNet.h"

#include "core/events/links.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/session.h"
#include "core/sessionEnd.h"
#include "engine/base/bytes.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

namespace {
constexpr std::size_t longestBody = 65535;
constexpr std::size_t longestText = 16 << 20; // what a frame may inflate to
constexpr std::size_t lengthBytes = 2;
constexpr std::ptrdiff_t mostValues = 500'000; // in one message; each costs memory, and so does each empty list

bool isTooMuch(std::string_view json) {
    // Estimates the values before anything is parsed: [1,2] counts 2. Commas and brackets inside
    // strings count too, so the estimate may be too high.
    return std::ranges::count_if(json, [](char c) { return c == ',' || c == '[' || c == '{'; }) > mostValues;
}
} // namespace

JsonNet::JsonNet() : login_{network().createLink()}, game_{network().createLink()} {
    login_.link->onReport([this](Link::Report report, std::string_view bytes) { OnLoginStatus(report, bytes); });
    game_.link->onReport([this](Link::Report report, std::string_view bytes) { OnGameStatus(report, bytes); });
}

void JsonNet::loginConnect(const std::string& host, int port) {
    reset(login_);
    login_.link->connect(host, port);
}

void JsonNet::gameInit() {
    reset(game_);
    lr.linkBroken();
}

void JsonNet::gameConnect() {
    gameInit();
    closedForGood_ = false;
    game_.link->connect(game.host, game.port);
}

void JsonNet::reset(Line& line) {
    line.link->init();
    line.isConnected = false;
    line.received.clear();
}

void JsonNet::loginClose() {
    if (login_.isConnected) login_.link->disconnect();
}

void JsonNet::GameClose() {
    // Set before disconnecting, so that gameDropped() finds it when the closing is reported and
    // doesn't reconnect.
    closedForGood_ = true;
    if (game_.isConnected)
        game_.link->disconnect();
    else
        gameInit();
}

void JsonNet::send(std::string_view json) { game_.link->send(frame(json)); }
void JsonNet::loginSend(std::string_view json) { login_.link->send(frame(json)); }

// ---- frames -------------------------------------------------------------------------------------------------------

std::string JsonNet::frame(std::string_view json) {
    const std::string body = bytes::compress(json);
    if (body.size() > longestBody) throw std::length_error("a message is too long for its frame");
    // The low byte goes first, and the length leaves out these two bytes: a body of 300 bytes
    // starts with 0x2C 0x01.
    return std::string{char(body.size() & 0xFF), char(body.size() >> 8)} + body;
}

bool takeFrame(std::string_view& buffer, std::string& text) {
    if (buffer.size() < lengthBytes) return false;
    // Without the casts, bytes from 0x80 up would be negative where char is signed and spoil the
    // length. 0x2C 0x01 gives 44 + 256 = 300.
    const std::size_t size = static_cast<unsigned char>(buffer[0]) | static_cast<unsigned char>(buffer[1]) << 8;
    if (buffer.size() < lengthBytes + size) return false;
    // A body that can't be inflated becomes an empty text, yet the frame is consumed and true
    // returned; receive() closes the link on it.
    text = bytes::inflate(buffer.substr(lengthBytes, size), longestText).value_or("");
    if (isTooMuch(text)) text.clear();
    buffer.remove_prefix(lengthBytes + size);
    return true;
}

void Frames::add(std::string_view bytes) {
    // Frames already read are dropped here, once per arrival, so next() needn't move the remaining
    // bytes after each frame.
    bytes_.erase(0, std::exchange(taken_, 0));
    bytes_ += bytes;
}

void Frames::clear() {
    bytes_.clear();
    taken_ = 0;
}

bool Frames::next(std::string& text) {
    std::string_view rest = std::string_view(bytes_).substr(taken_);
    if (!takeFrame(rest, text)) return false;
    taken_ = bytes_.size() - rest.size();
    return true;
}

void JsonNet::receive(Line& line, std::string_view bytes) {
    line.received.add(bytes);
    // Whoever hears of a message may reconnect this link, which empties the buffer and so ends the loop.
    for (std::string text; line.received.next(text);) {
        if (!text.empty()) {
            if (&line == &game_) mayReconnectSilently_ = true;
            guarded("an answer", [&] { lr.resp(text); });
            continue;
        }
        logs::warning("the server sends what is no message: its link is closed");
        line.received.clear();
        return line.link->disconnect();
    }
}

// ---- the login link -----------------------------------------------------------------------------------------------

void JsonNet::OnLoginStatus(Link::Report report, std::string_view bytes) {
    switch (report) {
    case Link::Report::connected: login_.isConnected = true; return game.dispatch(LoginSeverConnectSucceed{});
    case Link::Report::data: return receive(login_, bytes);
    case Link::Report::close: return game.dispatch(LoginSeverConnectClose{});
    case Link::Report::closed: login_.isConnected = false; return;
    case Link::Report::connectFailure: login_.isConnected = false; return game.dispatch(LoginSeverConnectFailure{});
    }
}

// ---- the game link ------------------------------------------------------------------------------------------------

void JsonNet::OnGameStatus(Link::Report report, std::string_view bytes) {
    switch (report) {
    case Link::Report::connected: return gameConnected();
    case Link::Report::data: return receive(game_, bytes);
    case Link::Report::close: game.dispatch(GameSeverConnectClose{}); return gameDropped();
    case Link::Report::closed: game_.isConnected = false; return gameDropped();
    case Link::Report::connectFailure: game_.isConnected = false; return game.dispatch(GameSeverConnectFailure{});
    }
}

void JsonNet::gameConnected() {
    game_.isConnected = true;
    lr.sendAgain();
    game.dispatch(GameSeverConnectSucceed{});
    lr.req(updateData{});
}

void JsonNet::gameDropped() {
    lr.linkBroken();
    if (closedForGood_ || game.isPopToLogin || game.isInLogin()) return;
    // Each silent reconnection has to be earned by a readable message from the game server. A link
    // that drops again before one arrives ends the session instead of reconnecting forever.
    if (mayReconnectSilently_) {
        gameConnect(); // first: whoever hears that a request was lost may ask anew
        lr.keepForReconnection();
        mayReconnectSilently_ = false;
        return;
    }
    // It also makes a further report of the same drop return at the test above, so endSession()
    // isn't called twice.
    closedForGood_ = true; // the dialog leads to the login
    endSession("backLogin006");
}
