/*
 * Plays the server's part for the game client over two message links and HTTP. Bytes come from
 * accept() by receive() to serve(), which first obeys what a test has planned and else lets
 * askOnce() and ask() run the registered handler; the answer leaves through transmit(), followed
 * by the pushes that the handler left in afterwards_. Changed accounts are written to a file by
 * one background task at a time, planned by noteChange() and taken in by endSaving(). keepIn() has
 * to come before any account is handed out, since a file that can be read replaces them all.
 */
#include "server/LocalServer.h"

#include "core/JsonNet.h"
#include "core/Layers.h"
#include "engine/base/bytes.h"
#include "engine/base/clock.h"
#include "engine/base/files.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "model/messages/battle.h"
#include "model/params/dialogs.h"
#include "server/calendar.h"
#include "server/recharged.h"
#include "widgets/popIn.h"

#include <algorithm>
#include <utility>

namespace {

struct Session {
    std::string acSession{};
    FIELDS(acSession)
};

std::map<int, Answering::Serve>& services() {
    static std::map<int, Answering::Serve> byRequest; // filled before main() begins
    return byRequest;
}

std::string resultOnly(int result) { return "{\"result\":" + std::to_string(result) + "}"; }

std::map<std::string, Answering::Page>& webPages() {
    static std::map<std::string, Answering::Page> byPath;
    return byPath;
}

} // namespace

Answering::Answering(const MessageInfo& message, Serve serve) {
    // A registration by ANSWER is a static object, so a second handler for the same request ends
    // the program before main().
    if (!services().emplace(message.request, std::move(serve)).second)
        throw std::logic_error("two answers to " + std::string(message.name));
}
Answering::Answering(std::string path, Page page) { webPages()[std::move(path)] = std::move(page); }

LocalServer::LocalServer(Ports ports) : ports_(ports) {
    web_ = network().serveHttp(ports_.http, [this](const HttpRequest& request) { return web(request); });
    listen();
}

void LocalServer::listen() {
    login_ = network().listen(ports_.login, [this](Ref<Connection> connection) { accept(connection, false); });
    game_ = network().listen(ports_.game, [this](Ref<Connection> connection) { accept(connection, true); });
}

HttpReply LocalServer::web(const HttpRequest& request) {
    const std::size_t host = request.url.find("://");
    // With "://" at 4 the search starts at 7, past the slashes that belong to the scheme; a bare
    // path is searched from 0. A query remains part of what is looked up.
    const std::size_t slash = request.url.find('/', host == std::string::npos ? 0 : host + 3);
    const std::string path = slash == std::string::npos ? "/" : request.url.substr(slash);
    if (const auto page = published_.find(path); page != published_.end()) return {.status = 200, .body = page->second};
    const auto found = webPages().find(path);
    return found == webPages().end() ? HttpReply{.status = 404} : found->second(*this, request);
}

// ---- players ------------------------------------------------------------------------------------------------------

LocalServer::Account& LocalServer::addAccount(const std::string& name, const std::string& digest) {
    noteChange();
    // Numbers follow the count, so the third account gets 1003; this holds as long as none is
    // removed. A deque keeps references to the others valid while it grows.
    return accounts_.emplace_back(
        Account{.id = std::uint32_t(1001 + accounts_.size()), .name = name, .digest = digest});
}

LocalServer::Account* LocalServer::findAccount(std::string_view name) {
    const auto found = std::ranges::find(accounts_, name, &Account::name);
    return found == accounts_.end() ? nullptr : &*found;
}

LocalServer::Account* LocalServer::findPlayer(std::string_view name) {
    const auto found = std::ranges::find_if(accounts_, [name](const Account& account) {
        return account.role && account.role->player->m_acPlayerName == name;
    });
    return found == accounts_.end() ? nullptr : &*found;
}

LocalServer::Account* LocalServer::findSession(std::string_view session) {
    const auto found = std::ranges::find(accounts_, session, &Account::session);
    // Whoever isn't logged in has an empty session, so an empty one would find the first of them.
    return session.empty() || found == accounts_.end() ? nullptr : &*found;
}

LocalServer::Account& LocalServer::guest(const std::string& device) {
    const std::string name = "guest_" + device;
    Account* known = findAccount(name);
    return known ? *known : addAccount(name, "");
}

void LocalServer::giveRole(Account& account, RoleRecord role) {
    account.role = std::move(role);
    player(account).m_uiCID = account.id;
    player(account).m_acAccount = account.digest.empty() ? "" : account.name; // guests have none
}

void LocalServer::beginSession(Account& account) {
    account.session = bytes::md5(account.name + std::to_string(chance::between(0, 1'000'000'000)));
}

// ---- what outlives the game ---------------------------------------------------------------------------------------

namespace {
struct Saved {
    std::int64_t at = 0; // in seconds of the clock
    std::optional<std::vector<LocalServer::Account>> accounts{};
    FIELDS(at, accounts)
};

// Of what ends some time, the file holds the rest.
void passTime(RoleRecord& role, std::int64_t seconds) {
    if (seconds < 0) return; // the clock was set back
    role.iBossRemainTime = role.iBossRemainTime - seconds;
    for (std::optional<SecondsLeft>* left :
         {&role.iCommonActivityBeginLeftSec, &role.iCommonActivityEndLeftSec, &role.uiTimelyExtractRemainTime})
        if (*left) *left = **left - seconds;
}
} // namespace

void LocalServer::keepIn(const std::filesystem::path& file) {
    file_ = file;
    // Only a file that is surely absent means a first start. If even that can't be told, reading
    // is tried, and a file that yields no accounts is set aside.
    if (std::error_code error; !std::filesystem::exists(file, error) && !error) return;
    const auto saved = fromJson<Saved>(files::readFile(file).value_or(""));
    if (!saved || !saved->accounts) {
        logs::warning("the saved players can't be read: their file is set aside");
        files::setAside(file);
        return;
    }
    // Sessions aren't among the saved fields, so everyone has to log in again.
    accounts_.assign(saved->accounts->begin(), saved->accounts->end());
    for (Account& account : accounts_) {
        if (account.role && !account.role->player) account.role.reset(); // they begin anew
        if (!account.role) continue;
        player(account).m_uiSkillsCardIds.resize(4); // older files lack them
        passTime(*account.role, wallTime::seconds() - saved->at);
    }
}

void LocalServer::noteChange() {
    // Only the first change since a save plans one; those of the next two seconds go with it.
    if (!file_.empty() && !std::exchange(isChanged_, true)) saveIn(2); // answers come in flocks
}

void LocalServer::saveIn(double seconds) {
    // The director may outlive the server, so the planned call asks life_ before it touches this.
    director.when([due = theClock().steadySeconds() + seconds] { return theClock().steadySeconds() >= due; },
                  [this, alive = std::weak_ptr(life_)] {
                      if (alive.lock()) save();
                  });
}

// Beside the game, which else would wait for the disk.
void LocalServer::save() {
    // One task writes at a time. isChanged_ stays set, so nothing is lost by waiting and
    // noteChange() plans no second save.
    if (saving_) return saveIn(1);
    // Lowered as the copy is made: a change during the writing raises it again and plans the next
    // save.
    if (!std::exchange(isChanged_, false)) return;
    const Saved all{wallTime::seconds(), std::vector(accounts_.begin(), accounts_.end())};
    // The text is made here, before the task begins, which then touches no account and needs no
    // lock.
    saving_ = ahead::begin([file = file_, text = toJson(all)] {
        const bool isDone = files::write(file, text, files::Readers::ownerOnly); // it holds the digests of passwords
        return std::string(isDone ? "saved" : "");
    });
    director.when([saving = *saving_] { return saving.areReady(); },
                  [this, alive = std::weak_ptr(life_)] {
                      if (alive.lock() && !endSaving()) tellOfLoss();
                  });
}

bool LocalServer::endSaving() {
    // Emptied in any case, so that the next save may begin. With nothing to wait for, this counts
    // as success; after a failure the caller has to raise isChanged_ again, which save() lowered.
    const auto saving = std::exchange(saving_, std::nullopt);
    if (!saving || !(*saving)().empty()) {
        isWarned_ = false;
        return true;
    }
    logs::warning("the players can't be saved");
    return false;
}

// The player may make room: it is tried again.
void LocalServer::tellOfLoss() {
    // If a change came during the failed save, noteChange() has planned the next already, and a
    // second timer would be one too many.
    if (!std::exchange(isChanged_, true)) saveIn(10);
    if (std::exchange(isWarned_, true) || !director.running()) return;
    popUp("popTishiLayout", Tip{.title = "进度无法保存", .content = "请检查磁盘空间"}, Layers::news);
}

LocalServer::~LocalServer() {
    // A save still running is waited for first, else save() would only put itself off. If it
    // failed, its changes are written once more, and the last wait lets that writing end before
    // the server does.
    if (!endSaving()) isChanged_ = true;
    save();
    endSaving();
}

// ---- the links ----------------------------------------------------------------------------------------------------

// Held by whoever serves it, too: it may close meanwhile.
struct LocalServer::Line {
    Ref<Connection> connection;
    bool isGame;
    Frames received{};
    bool isNew = true; // nothing was asked on it
};

void LocalServer::accept(Ref<Connection> connection, bool isGame) {
    const LineRef line = lines_.emplace_back(std::make_shared<Line>(Line{connection, isGame}));
    // Weak, as the line holds the connection and the connection this function: a shared pointer
    // would close the ring and keep the line alive.
    connection->onData = [this, open = std::weak_ptr(line)](std::string_view bytes) {
        if (const LineRef line = open.lock()) receive(line, bytes);
    };
    connection->onClose = [this, open = std::weak_ptr(line)] { std::erase(lines_, open.lock()); };
}

void LocalServer::receive(const LineRef& line, std::string_view bytes) {
    line->received.add(bytes);
    for (std::string text; line->received.next(text);) serve(line, text);
}

namespace {
// Over a new link, when no answer has come: what the player waits for, and so a battle's first wave and a revival, too.
bool mayComeAgain(const MessageInfo& message) {
    return message.overlay == Overlay::usual || message.request == BattleStart::info().request ||
           message.request == BattleRevive::info().request;
}
} // namespace

void LocalServer::serve(const LineRef& line, const std::string& text) {
    const JsonText request(text);
    const bool isFirst = std::exchange(line->isNew, false);
    const MessageInfo* message = catalogue::byRequest(int(request.integer("type", catalogue::never)));
    if (!message) return logs::warning("the local server got a message that nobody knows");
    heard_.emplace_back(message->name);
    if (!isFirst && mayComeAgain(*message)) lastServed_ = {}; // who asks anew has heard the last answer
    Plan& plan = plans_[std::string(message->name)];
    // The request counts as heard, but no handler runs, so no account changes.
    if (plan.drops > 0) {
        --plan.drops;
        return;
    }
    std::string fields;
    if (plan.result != 0)
        fields = resultOnly(plan.result);
    else if (plan.answer)
        plan.answer(request.root(), fields);
    else
        fields = askOnce(*message, text, request, isFirst);
    if (fields.empty()) return; // an acknowledgement, which nobody answers
    // The handler's work is done by now; a delay holds back the answer alone. Taking afterwards_
    // along empties it, so that these pushes don't follow another answer.
    const auto reply = [this, open = std::weak_ptr(line), frame = JsonNet::frame(messageText(message->answer, fields)),
                        afterwards = std::exchange(afterwards_, {}), isRepeated = plan.repeats > 0] {
        const LineRef line = open.lock();
        if (!line) return;
        transmit(*line, frame);
        if (isRepeated) transmit(*line, frame);
        for (const auto& [pushed, news] : afterwards) send(*pushed, news);
    };
    plan.repeats = std::max(plan.repeats - 1, 0);
    if (plan.delay <= 0) return reply();
    const double due = theClock().steadySeconds() + plan.delay;
    director.when([due] { return theClock().steadySeconds() >= due; }, reply);
}

// Whoever begins a new link with the last request of the one before has never heard its answer. It is given again, and
// nothing is paid or bought twice.
std::string LocalServer::askOnce(const MessageInfo& message, const std::string& text, const JsonText& request,
                                 bool isFirst) {
    // The whole text must match, session and all. The same text on a link already in use is a new
    // request and runs again.
    if (isFirst && lastServed_.request == text) {
        afterwards_ = lastServed_.afterwards;
        return lastServed_.fields;
    }
    const std::string fields = ask(message, findSession(request.as<Session>().acSession), request.root());
    // afterwards_ is copied before serve() takes it, so that a repeated answer brings its pushes
    // again.
    if (mayComeAgain(message)) lastServed_ = {text, fields, afterwards_};
    return fields;
}

std::string LocalServer::ask(const MessageInfo& message, Account* account, const Json& request) {
    const auto found = services().find(message.request);
    if (found == services().end()) return resultOnly(0);
    // Before the copy is made, so that a refusal doesn't take back what the new day has brought.
    if (account && account->role) letTimePass(*this, *account);
    if (account) noteChange(); // a login saves nothing yet: a truce that has long ended would be kept as ending now
    // A handler works on the account itself; this copy undoes a half-finished one when it throws.
    const std::optional<Account> before = account ? std::optional(*account) : std::nullopt;
    int refusal = 1;
    try {
        std::string answer = found->second(*this, account, request);
        // Spending is read from the balance: 500 before and 380 after add 120 to the day. A role
        // made by this very request has no earlier balance to compare.
        if (before && before->role && account->role)
            account->today<SpentToday>().diamonds +=
                std::max<std::int64_t>(before->role->player->m_uiMoney - player(*account).m_uiMoney, 0);
        return answer;
    } catch (const Refused& refused) {
        refusal = refused.result;
    } catch (const std::exception& error) { // it names what doesn't exist
        logs::warning("the local server refuses " + std::string(message.name) + ": " + error.what());
    }
    if (account) *account = *before;
    return resultOnly(refusal);
}

void LocalServer::transmit(Line& line, const std::string& frame) {
    if (pieceSize_ == 0) return line.connection->send(frame);
    // 25 bytes at a size of 10 go as 10, 10 and 5, each in a call of its own. The connection may
    // close before a piece's turn, so it is held weakly.
    for (std::size_t at = 0; at < frame.size(); at += pieceSize_) {
        const std::string piece = frame.substr(at, pieceSize_);
        director.post([connection = Weak<Connection>(line.connection), piece] {
            if (connection) connection->send(piece);
        });
    }
}

void LocalServer::send(const MessageInfo& message, const std::string& fields) {
    const std::string frame = JsonNet::frame(messageText(message.answer, fields));
    // Each open link of the message's kind gets it, not only the one that asked.
    for (const auto& line : lines_)
        if (line->isGame == (message.road != Road::login)) transmit(*line, frame);
}

void LocalServer::sendRaw(const std::string& bytes) {
    for (const auto& line : lines_)
        if (line->isGame) transmit(*line, bytes);
}

void LocalServer::closeLinks() {
    // The list is taken out first, since close() may call onClose, which erases from lines_ and
    // would upset the loop.
    for (const auto& line : std::exchange(lines_, {})) line->connection->close();
}

void LocalServer::refuseLinks(bool on) {
    // Links already open stay; only new ones are turned away.
    login_ = game_ = nullptr;
    if (!on) listen();
}
