#include "core/ZuGameRet.h"
#include "core/config.h"
#include "core/crash.h"
#include "core/game.h"
#include "core/lr.h"
#include "core/pages.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/guard.h"
#include "engine/base/log.h"
#include "engine/drive/Driver.h"
#include "engine/net/Network.h"
#include "model/battles.h"
#include "model/messages/arena.h"
#include "screens/login/StoredLogin.h"
#include "server/LocalServer.h"
#include "server/people.h"
#include "server/roles.h"

#include <cstdio>
#include <cstdlib>
#include <iostream>
#include <memory>

namespace {

constexpr const char* usage =
    R"(torvane [--size WxH] [--role newcomer|regular|veteran] [--drive [--headless | --window]] [--remote]
  --drive   plays by commands from standard input (docs/driving.md); draws offscreen unless it is told otherwise
  --role    begins with a leader already: just created, half-way, or rich in everything
  --remote  plays on the servers of res/settings.json, not on this machine alone
)";

std::optional<RoleRecord> makeRole(std::string_view name) {
    if (name == "newcomer") return newRole("初来乍到", "R001"_id);
    if (name == "regular") return regularRole("常山故人");
    if (name == "veteran") return veteranRole("常胜将军");
    return std::nullopt;
}

struct Arguments {
    App::Options app{.title = "LirraMobile"};
    bool drives = false, isRemote = false, isRight = true;
    std::string role{};

    Arguments(int count, char** values) {
        for (int i = 1; i < count; ++i) {
            const std::string_view argument = values[i];
            if (argument == "--size" && i + 1 < count)
                isRight &= std::sscanf(values[++i], "%dx%d", &app.width, &app.height) == 2 && app.width >= 100 &&
                           app.width <= 8000 && app.height >= 100 && app.height <= 8000;
            else if (argument == "--drive") {
                drives = app.ownTime = true;
                app.show = App::Show::offscreen;
            } else if (argument == "--headless")
                app.show = App::Show::headless;
            else if (argument == "--window")
                app.show = App::Show::window;
            else if (argument == "--role" && i + 1 < count)
                isRight &= makeRole(role = values[++i]).has_value();
            else if (argument == "--remote")
                isRemote = true;
            else
                isRight = false;
        }
    }
};

std::filesystem::path dataFolder(bool isFresh) {
    if (isFresh) return std::filesystem::temp_directory_path() / ("torvane-" + std::to_string(std::rand()));
    if (const char* data = std::getenv("XDG_DATA_HOME")) return std::filesystem::path(data) / "torvane";
    const char* home = std::getenv("HOME");
    return std::filesystem::path(home ? home : ".") / ".local/share/torvane";
}

std::unique_ptr<LocalServer> startLocalServer(const std::string& role) {
    config.overlay("server/settings.json");
    auto server = std::make_unique<LocalServer>();
    server->keepIn(files::writablePath() / "players.json");
    LocalServer::Account* known = server->findAccount(config.account);
    LocalServer::Account& account =
        known ? *known : server->addAccount(config.account, storedLogin::digestOf(config.password));
    if (auto made = makeRole(role)) server->giveRole(account, std::move(*made));
    return server;
}

// Asks for a battle as its screens do, from wherever the player is.
void fight(const std::string& what) {
    const auto ask = [](const auto& request) {
        lr.req(request, {}, [](int result) { result == 0 ? void(FU::safeCreateFightScene()) : showResult(result); });
    };
    const FightParam versusPlayer{.uiOrder = player().m_uiBattleForm, .bIsPvp = true};
    if (what == "arena") {
        fightParam = versusPlayer;
        ask(ArenaBattle{people().front().m_uiCID, fightParam.uiOrder});
    } else if (what == "report") {
        fightParam = versusPlayer;
        fightParam.bIsNationPvp = true;
        ask(ArenaReportView{1});
    } else if (what == "boss") {
        fightParam = {.uiCurrentStageID = "N702"_id, .uiOrder = player().m_uiBattleForm, .bIsFightSaber = true};
        ask(FightBoss{});
    } else {
        ask(FU::stageBattle(CharId(what)));
    }
}

int play(const Arguments& arguments) {
    std::srand(unsigned(std::time(nullptr)));
    const bool isAlone = !arguments.isRemote;
    files::setWritablePath(dataFolder(arguments.drives));
    files::addSubFolder("res/fight/scene");
    files::addSubFolder("res/fonts");
    installCrashHook();

    if (arguments.drives) setenv("SDL_AUDIODRIVER", "dummy", 0); // music ends in its time, unheard
    App app(arguments.app);
    if (arguments.drives && isAlone) setNetwork(makeMemoryNetwork()); // it keeps the driver's time
    game.startup();
    const auto server = isAlone ? startLocalServer(arguments.role) : nullptr;
    director.push(pages::makeScene("createLoading"));
    Driver driver(app);
    driver.add("fight", fight);
    const int result = arguments.drives ? driver.run(std::cin) : app.run();
    game.reset();
    resetEngine();
    setNetwork(nullptr);
    return result;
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
    } catch (const std::exception& error) { // no screen, or a port that another game holds
        reportCrash("starting", error);
        return 1;
    }
}
