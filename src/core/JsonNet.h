#pragma once

#include "engine/net/Network.h"

#include <memory>
#include <string>
#include <string_view>

// Takes the next whole frame off the front of the bytes and inflates it. `text` stays empty for one that nobody could
// mean; false: no whole frame is there yet.
bool takeFrame(std::string_view& buffer, std::string& text);

// The bytes of one link, cut into the messages that they carry.
class Frames {
public:
    void add(std::string_view bytes);
    bool next(std::string& text); // as takeFrame
    void clear();

private:
    std::string bytes_;
    std::size_t taken_ = 0; // of them, by the frames before
};

// The client's two links: the login server's, used only on the way in, and the game server's. A message travels as one
// frame: the length of the body in two bytes, the low one first, then the JSON text as one zlib stream.
//
// After a drop of the game link JsonNet reconnects once without a word, and the request under way goes out again; when
// that fails, a dialog leads back to the login.
class JsonNet {
public:
    JsonNet();

    void loginConnect(const std::string& host, int port);
    void gameConnect();                 // to `host` and `port` of `game`
    void loginInit() { reset(login_); } // drops the link without a report
    void gameInit();
    void loginClose();
    void GameClose(); // for good: nothing reconnects, and a reconnection under way ends
    bool getLoginStatus() const { return login_.isConnected; }
    bool getGameStatus() const { return game_.isConnected; }

    void send(std::string_view json); // throws when the message is too long for a frame
    void loginSend(std::string_view json);

    static std::string frame(std::string_view json);

private:
    struct Line {
        std::unique_ptr<Link> link;
        bool isConnected = false;
        Frames received{};
    };

    static void reset(Line& line);
    void receive(Line& line, std::string_view bytes);
    void OnLoginStatus(Link::Report report, std::string_view bytes);
    void OnGameStatus(Link::Report report, std::string_view bytes);
    void gameConnected();
    void gameDropped();

    Line login_, game_;
    bool mayReconnectSilently_ = false; // from a link's first answer to its drop
    bool closedForGood_ = false;
};
