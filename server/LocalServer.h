#pragma once

#include "core/Message.h"
#include "engine/base/ahead.h"
#include "engine/net/Network.h"
#include "engine/scene/Director.h"
#include "model/PlayerRecord.h"
#include "server/Notes.h"
#include "server/events.h"

#include <cstdint>
#include <deque>
#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The other side of the wire, for playing alone and for tests: it speaks both links and HTTP with the client's own
// message structs, the other way round, and keeps its players in a file. What a feature needs beyond "result 0" stands
// in server/answers/<feature>.cpp:
//
//   ANSWER(UseMail) { // `request`, `answer`, `account` and `server` are there
//       answer.uiMailID = request.uiMailID;
//       player(account).m_uiGold += 100;
//   }
class LocalServer {
public:
    struct Ports {
        int http = 60080, login = 60100, game = 60101;
    };

    template <class Record> struct InRound {
        std::int64_t first = 0; // day of the round
        Record record{};
        FIELDS(first, record)
    };

    // A player as the server knows them. Somebody without a role is new.
    struct Account {
        std::uint32_t id{};
        std::string name{}, digest{}; // of the password
        std::string session{};        // empty until logged in
        std::optional<RoleRecord> role{};

        // What a feature knows of the player beyond the role, in a record of its own: account.of<Mailbox>(). What
        // counts for a day only is forgotten at midnight, account.today<Purchases>(), and what belongs to a round of an
        // event when the next one begins: account.round<Turns>(GameEvent::wheel).
        template <class Record> Record& of() { return notes.of<Record>(); }
        template <class Record> Record& today() { return notesOfToday.of<Record>(); }
        template <class Record> Record& round(GameEvent event) {
            InRound<Record>& kept = of<InRound<Record>>();
            if (const std::int64_t first = roundOf(event, day).first; kept.first != first) kept = {first};
            return kept.record;
        }
        Notes notes{}, notesOfToday{};
        std::int64_t day = 0; // that the player lives in: at midnight still the one that ends
        FIELDS(id, name, digest, role, notes, notesOfToday, day)
    };

    LocalServer() : LocalServer(Ports{}) {}
    explicit LocalServer(Ports ports);
    ~LocalServer();
    const Ports& ports() const { return ports_; }

    void keepIn(const std::filesystem::path& file); // its players: those of last time are there again
    void noteChange();                              // which is written down soon

    Account& addAccount(const std::string& name, const std::string& digest);
    Account* findAccount(std::string_view name);
    Account* findPlayer(std::string_view name);
    const std::deque<Account>& accounts() const { return accounts_; }
    Account* findSession(std::string_view session);
    Account& guest(const std::string& device);
    void beginSession(Account& account);
    void giveRole(Account& account, RoleRecord role); // its player's number is the account's

    // ---- what tests make it do ------------------------------------------------------------------------------------
    template <class Message> void push(const typename Message::Answer& answer) {
        send(Message::info(), toJson(answer));
    }
    // The same from within an answer, which goes out first.
    template <class Message> void pushAfter(const typename Message::Answer& answer) {
        afterwards_.emplace_back(&Message::info(), toJson(answer));
    }
    template <class Message> void answer(std::function<void(const Message&, typename Message::Answer&)> function);
    void refuse(std::string_view message, int result) { plan(message).result = result; } // until 0
    void delay(std::string_view message, double seconds) { plan(message).delay = seconds; }
    void drop(std::string_view message, int times) { plan(message).drops = times; }     // takes it and never answers
    void repeat(std::string_view message, int times) { plan(message).repeats = times; } // answers twice
    void splitFrames(std::size_t bytes) { pieceSize_ = bytes; } // sends that many at a time; 0: each frame whole
    void sendRaw(const std::string& bytes);                     // to the game link, as it is
    void publish(const std::string& path, const std::string& body) { published_[path] = body; } // a page of the web
    void closeLinks();
    void refuseLinks(bool on);
    const std::vector<std::string>& heard() const { return heard_; } // names of all requests so far

private:
    struct Line; // one connection
    using LineRef = std::shared_ptr<Line>;
    struct Plan {
        int result = 0, drops = 0, repeats = 0;
        double delay = 0;
        std::function<void(const Json&, std::string&)> answer{};
    };

    void listen();
    void accept(Ref<Connection> connection, bool isGame);
    void receive(const LineRef& line, std::string_view bytes);
    void serve(const LineRef& line, const std::string& text);
    std::string askOnce(const MessageInfo& message, const std::string& text, const JsonText& request, bool isFirst);
    std::string ask(const MessageInfo& message, Account* account, const Json& request);
    void send(const MessageInfo& message, const std::string& fields);
    void transmit(Line& line, const std::string& frame);
    HttpReply web(const HttpRequest& request);
    Plan& plan(std::string_view message) { return plans_[std::string(message)]; }

    void saveIn(double seconds);
    void save();
    bool endSaving(); // waits for it
    void tellOfLoss();

    Ports ports_;
    std::filesystem::path file_; // none: they are forgotten
    bool isChanged_ = false;     // since the last save that worked
    std::optional<ahead::Bytes> saving_{};
    bool isWarned_ = false;                               // the player knows that none works
    std::shared_ptr<int> life_ = std::make_shared<int>(); // ends with the server, before what it has planned
    std::deque<Account> accounts_;
    std::vector<LineRef> lines_;
    std::map<std::string, Plan> plans_;
    std::vector<std::string> heard_;
    using Pushes = std::vector<std::pair<const MessageInfo*, std::string>>;
    Pushes afterwards_;
    struct {
        std::string request{}, fields{};
        Pushes afterwards{};
    } lastServed_;
    std::map<std::string, std::string> published_;
    std::size_t pieceSize_ = 0;
    Network::Listening web_, login_, game_;
};

// An answer that refuses throws the result's code: the player hears why, and nothing has changed.
struct Refused {
    int result;
};

// The client's rules work on the client's copy of the player. While this lives, they work on the account's:
//
//   const ActingFor theirs(account);
//   applyRewards(won);
class ActingFor {
public:
    explicit ActingFor(LocalServer::Account& account)
        : theirs_(account.role.value()), before_(std::exchange(acting_, &theirs_)), wasEmpty_(!roleDate) {
        if (before_ == &theirs_) return;
        if (wasEmpty_) roleDate = RoleRecord{};
        std::swap(*roleDate, theirs_);
    }
    ~ActingFor() {
        acting_ = before_;
        if (before_ == &theirs_) return;
        std::swap(*roleDate, theirs_);
        if (wasEmpty_) roleDate.clear();
    }
    ActingFor(const ActingFor&) = delete;
    ActingFor& operator=(const ActingFor&) = delete;

    static bool isFor(const RoleRecord& role) { return acting_ == &role; }

private:
    RoleRecord& theirs_;
    const RoleRecord* before_;
    bool wasEmpty_;
    static inline const RoleRecord* acting_ = nullptr;
};

inline PlayerRecord& player(LocalServer::Account& account) {
    RoleRecord& role = account.role.value();
    return ActingFor::isFor(role) ? player() : role.player.value();
}

// Registers how messages and web pages are answered; see ANSWER above.
struct Answering {
    using Serve = std::function<std::string(LocalServer&, LocalServer::Account*, const Json& request)>;
    Answering(const MessageInfo& message, Serve serve);
    using Page = std::function<HttpReply(LocalServer&, const HttpRequest&)>;
    Answering(std::string path, Page page);
};

// What time brings to a player, said by the feature itself. At midnight the day that ends still stands in the account,
// with all that belongs to it and to its rounds. Whatever has an hour of its own looks at the clock as time passes,
// which is before each answer:
//
//   AT_MIDNIGHT(payBuyers) { // `account` and `server` are there
//       if (account.today<Sale>().bought == 0) return;
struct OverTime {
    enum When { midnight, always };
    using Call = void (*)(LocalServer&, LocalServer::Account&);
    OverTime(When when, Call call);
    static void bring(When when, LocalServer& server, LocalServer::Account& account);
};
#define OVER_TIME(when, name)                                                                                          \
    static void name(LocalServer& server, LocalServer::Account& account);                                              \
    static const OverTime registered_##name(OverTime::when, name);                                                     \
    static void name([[maybe_unused]] LocalServer& server, [[maybe_unused]] LocalServer::Account& account)
#define AT_MIDNIGHT(name) OVER_TIME(midnight, name)
#define AS_TIME_PASSES(name) OVER_TIME(always, name)

// What stands behind ANSWER, whose body gets the message as it was read and fills in the answer.
template <class Message>
Answering::Serve answering(void (*fill)(LocalServer&, LocalServer::Account&, const Message&,
                                        typename Message::Answer&)) {
    return [fill](LocalServer& server, LocalServer::Account* account, const Json& json) {
        Message request{};
        typename Message::Answer answer{};
        read(json, request);
        if (account)
            fill(server, *account, request, answer);
        else
            answer.result = 2; // the session has ended
        return toJson(answer);
    };
}
template <class Message>
Answering::Serve answering(void (*fill)(LocalServer&, const Message&, typename Message::Answer&)) {
    return [fill](LocalServer& server, LocalServer::Account*, const Json& json) {
        Message request{};
        typename Message::Answer answer{};
        read(json, request);
        fill(server, request, answer);
        return toJson(answer);
    };
}

#define ANSWER(Name)                                                                                                   \
    static void fill##Name(LocalServer&, LocalServer::Account&, const Name&, Name::Answer&);                           \
    static const Answering registered##Name(Name::info(), answering(fill##Name));                                      \
    static void fill##Name([[maybe_unused]] LocalServer& server, [[maybe_unused]] LocalServer::Account& account,       \
                           [[maybe_unused]] const Name& request, [[maybe_unused]] Name::Answer& answer)

// For messages that come before there is an account.
#define ANSWER_STRANGER(Name)                                                                                          \
    static void fill##Name(LocalServer&, const Name&, Name::Answer&);                                                  \
    static const Answering registered##Name(Name::info(), answering(fill##Name));                                      \
    static void fill##Name([[maybe_unused]] LocalServer& server, [[maybe_unused]] const Name& request,                 \
                           [[maybe_unused]] Name::Answer& answer)

template <class Message>
void LocalServer::answer(std::function<void(const Message&, typename Message::Answer&)> function) {
    plan(Message::info().name).answer = [function](const Json& json, std::string& fields) {
        Message request{};
        typename Message::Answer answer{};
        read(json, request);
        function(request, answer);
        fields = toJson(answer);
    };
}
