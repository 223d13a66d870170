/*
 * Starts the program, and ends it in order. The arguments decide between a game for a player, run
 * by App, and a driven one, whose commands Driver reads from standard input; and between a local
 * server in this process and remote ones. play() builds everything as local variables, and their
 * order matters, since they are destroyed in reverse: the driver, the server, what CleanEnd
 * resets, the clock, the app and last the data folder. The process returns 2 for wrong arguments,
 * 1 when the start fails, and otherwise what the run returns.
 */
#include "core/config.h"
#include "core/crash.h"
#include "core/game.h"
#include "core/pages.h"
#include "drive/gameCommands.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/drive/Driver.h"
#include "engine/net/Network.h"
#include "screens/login/StoredLogin.h"
#include "server/roles.h"
#include "server/worldTalk.h"

#include <cerrno>
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <fcntl.h>
#include <iostream>
#include <memory>
#include <optional>
#include <sys/file.h>

namespace {

constexpr const char* usage =
    R"(torvane [--size WxH] [--role newcomer|regular|veteran] [--drive [--headless | --window]] [--date DATE]
        [--port N] [--remote]
  --drive   plays by commands from standard input (docs/driving.md); draws offscreen unless it is told otherwise
  --role    begins with a leader already: just created, half-way, or rich in everything
  --date    when the driven game begins, such as 2026-12-24T20:55
  --port    where the local server listens, on this port and the two behind it
  --remote  plays on the servers of res/settings.json, not on this machine alone
)";

struct Arguments {
    App::Options app{.title = "LirraMobile"};
    bool drives = false, isRemote = false, isRight = true;
    std::string role{};
    std::int64_t start = 0;
    int port = LocalServer::Ports{}.http;

    // A wrong argument only clears isRight and reading goes on; main looks at it once at the end.
    // An option that lacks its value, such as `--port` as the last word, falls through to the
    // final else and is wrong too.
    Arguments(int count, char** values) {
        setStart("2023-11-15T08:13"); // without --date a driven game is the same on any day
        for (int i = 1; i < count; ++i) {
            const std::string_view argument = values[i];
            if (argument == "--size" && i + 1 < count)
                isRight &= std::sscanf(values[++i], "%dx%d", &app.width, &app.height) == 2 && app.width >= 100 &&
                           app.width <= 8000 && app.height >= 100 && app.height <= 8000;
            else if (argument == "--drive") {
                // This sets how the game is shown as well, so the order counts: `--drive --window`
                // opens a window, `--window --drive` draws offscreen.
                drives = app.ownTime = true;
                app.show = App::Show::offscreen;
            } else if (argument == "--headless")
                app.show = App::Show::headless;
            else if (argument == "--window")
                app.show = App::Show::window;
            else if (argument == "--role" && i + 1 < count)
                isRight &= roleCalled(role = values[++i]).has_value();
            else if (argument == "--port" && i + 1 < count)
                isRight &= std::sscanf(values[++i], "%d", &port) == 1 && port > 0 && port < 65'000;
            else if (argument == "--date" && i + 1 < count)
                isRight &= setStart(values[++i]);
            else if (argument == "--remote")
                isRemote = true;
            else
                isRight = false;
        }
    }

private:
    bool setStart(const char* date) {
        // With -1 mktime itself finds out whether daylight saving holds on that day, in the
        // machine's own time zone. Its seconds become milliseconds below.
        std::tm time{.tm_isdst = -1};
        const char* end = strptime(date, "%Y-%m-%dT%H:%M", &time);
        start = std::int64_t(std::mktime(&time)) * 1000;
        // strptime returns null when the date doesn't fit, and otherwise the place where it
        // stopped. Anything left over is wrong: 2026-12-24T20:55:30 is refused for its seconds.
        return end && *end == '\0';
    }
};

// Where the game keeps what it remembers. Each run of the driver has a folder of its own, gone at its end.
class DataFolder {
public:
    // The path is set right here, so the folder has to be made before anything reads or writes the
    // game's files.
    explicit DataFolder(bool isFresh) : isFresh_(isFresh), path_(isFresh ? freshFolder() : playersFolder()) {
        files::setWritablePath(path_);
    }
    ~DataFolder() {
        // A destructor must not throw, so a folder that can't be removed is simply left behind.
        std::error_code ignored;
        if (isFresh_) std::filesystem::remove_all(path_, ignored);
    }
    // A copy would remove the folder while the first one still uses it.
    DataFolder(const DataFolder&) = delete;

    // For as long as this game runs. False when another one plays there: each would write over the other's progress.
    bool claim() const {
        // The descriptor stays open because closing it would give up the lock; O_CLOEXEC keeps it
        // from programs started by this one. Only EWOULDBLOCK means that another game holds the
        // folder, every other failure counts as claimed.
        const int lock = ::open((path_ / "lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0600);
        return lock < 0 || ::flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK; // some disks know no locks
    }

private:
    static std::filesystem::path freshFolder() {
        // mkdtemp writes the final name over the six X in place, hence a string that can be
        // changed.
        std::string name = std::filesystem::temp_directory_path() / "torvane-XXXXXX";
        if (!mkdtemp(name.data())) throw std::runtime_error("there is no room for the player's data in " + name);
        return name;
    }
    static std::filesystem::path playersFolder() {
        if (const char* data = std::getenv("XDG_DATA_HOME")) return std::filesystem::path(data) / "torvane";
        const char* home = std::getenv("HOME");
        return std::filesystem::path(home ? home : ".") / ".local/share/torvane";
    }

    bool isFresh_;
    std::filesystem::path path_;
};

// The game asks where its local server listens.
LocalServer::Ports portsFrom(int first) {
    // The addresses carry the usual port as text, and its first occurrence in each is replaced; an
    // address without it stays as it is. Call this after the local settings are laid over config,
    // or they would bring the usual port back. With 9000 the server gets 9000, 9001 and 9002.
    const std::string usual = std::to_string(LocalServer::Ports{}.http);
    for (std::string* address :
         {&config.LOGIN_HTTP, &config.BULLETIN_URL, &config.REGISTER_URL, &config.updatepack, &config.updateversion})
        if (const std::size_t place = address->find(usual); place != std::string::npos)
            address->replace(place, usual.size(), std::to_string(first));
    const LocalServer::Ports usualPorts;
    return first == usualPorts.http ? usualPorts : LocalServer::Ports{first, first + 1, first + 2};
}

// Makes sure that the account with which this device logs in exists on the server, and adds it
// with the digest of its password if it doesn't. The role is given only when roleCalled knows it;
// otherwise the account keeps what it has.
void letIn(LocalServer& server, const std::string& role) {
    server.keepIn(files::writablePath() / "players.json");
    LocalServer::Account* known = server.findAccount(config.account);
    LocalServer::Account& account =
        known ? *known : server.addAccount(config.account, storedLogin::digestOf(config.password));
    if (auto made = roleCalled(role)) server.giveRole(account, std::move(*made));
}

// Clears the global state however play() is left, by a return or by an exception. It is declared
// after the app and before the server, so it runs when the server is gone and the app still there.
struct CleanEnd {
    ~CleanEnd() {
        game.reset();
        resetEngine();
        setNetwork(nullptr);
    }
};

int play(const Arguments& arguments) {
    const bool isAlone = !arguments.isRemote;
    const DataFolder data(arguments.drives);
    files::addSubFolder("res/fight/scene");
    files::addSubFolder("res/fonts");
    installCrashHook();

    // Has to come before the app is made. The 0 leaves a driver that the environment already
    // names.
    if (arguments.drives) setenv("SDL_AUDIODRIVER", "dummy", 0); // music ends in its time, unheard
    App app(arguments.app);
    std::optional<DriversClock> clock;
    if (arguments.drives) clock.emplace(arguments.start);
    if (arguments.drives && isAlone) setNetwork(makeMemoryNetwork()); // it keeps the driver's time
    const CleanEnd end;
    game.startup();
    std::unique_ptr<LocalServer> server; // goes before the network that it listens on
    if (isAlone) {
        config.overlay("server/settings.json");
        worldTalks = !arguments.drives;
        try {
            // The server stays null in two cases, when another game holds the folder and when its
            // constructor throws; both end in the message below.
            if (data.claim()) server = std::make_unique<LocalServer>(portsFrom(arguments.port));
        } catch (const std::exception&) {
            // its ports belong to another one
        }
        if (!server) {
            app.tell("游戏已经在运行了。");
            return 1;
        }
        letIn(*server, arguments.role);
    }
    director.push(pages::makeScene("createLoading"));
    Driver driver(app);
    // A null server or clock leaves out the commands that need it.
    addGameCommands(driver, server.get(), clock ? &*clock : nullptr);
    return arguments.drives ? driver.run(std::cin) : app.run();
}

} // namespace

int main(int count, char** values) {
    const Arguments arguments(count, values);
    if (!arguments.isRight) {
        std::cerr << usage;
        return 2;
    }
    try {
        return play(arguments);
    } catch (const std::exception& error) { // there is no screen
        reportCrash("starting", error);
        return 1;
    }
}
