// What the game's own screens cost: calls to the graphics card, long lists, a start without a window.
#include "core/config.h"
#include "core/game.h"
#include "core/pages.h"
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/draw/Canvas.h"
#include "engine/net/Network.h"
#include "engine/scene/Director.h"
#include "engine/ui/Scroll.h"
#include "screens/login/StoredLogin.h"
#include "screens/main/uiNavi.h"
#include "server/LocalServer.h"
#include "server/roles.h"

#include <benchmark/benchmark.h>
#include <cstdlib>
#include <filesystem>
#include <optional>
#include <unistd.h>

namespace {

// A player of long standing, from the start of the program to the main scene.
class Session {
public:
    explicit Session(App::Show show)
        : app((setenv("SDL_AUDIODRIVER", "dummy", 0), App::Options{.show = show, .ownTime = true})) {
        files::setWritablePath(folder);
        setNetwork(makeMemoryNetwork());
        game.startup();
        config.overlay("server/settings.json");
        LocalServer::Account& account =
            server.emplace().addAccount(config.account, storedLogin::digestOf(config.password));
        server->giveRole(account, veteranRole("常胜将军"));
        pages::replaceScene("createLogin");
        app.step(1);
        const Vec2 enter = director.running()->get<Widget>("Button_4976_Copy0").worldBox().centre();
        director.touchBegan(enter);
        app.step(0.1);
        director.touchEnded(enter);
        app.step(2);
    }
    ~Session() {
        game.reset();
        server.reset();
        resetEngine();
        setNetwork(nullptr);
        std::filesystem::remove_all(folder);
    }
    void frame() {
        director.frame(Director::frameSeconds, app.canvas());
        benchmark::DoNotOptimize(app.canvas()->pixels()); // waits until the card is through
    }
    double drawCalls() {
        frame();
        return app.canvas()->drawCalls();
    }

    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-bench-" + std::to_string(::getpid()));
    App app;
    std::optional<LocalServer> server;
};

void startWithoutWindow(benchmark::State& state) {
    for (auto _ : state) const Session session(App::Show::headless);
}
BENCHMARK(startWithoutWindow)->Unit(benchmark::kMillisecond);

// The bag must not pay for what was opened before it.
void frameOfTheMainScene(benchmark::State& state) {
    Session session(App::Show::offscreen);
    state.counters["mainCalls"] = session.drawCalls();
    pages::push("bagLayout");
    session.app.step(1);
    state.counters["bagCalls"] = session.drawCalls();
    uiNavi.clearLayout();
    for (const char* page : {"mailLayout", "friendLayout", "rankLayout", "ActivityTask", "cardBoxLayout", "vipLayout",
                             "rewardLayout", "newSetLayout", "guideLayout", "chatLayout"}) {
        pages::push(page);
        session.app.step(1);
        session.frame();
        uiNavi.clearLayout();
        session.app.step(0.5);
    }
    pages::push("bagLayout");
    session.app.step(1);
    state.counters["bagCallsLater"] = session.drawCalls();
    uiNavi.clearLayout();
    session.app.step(0.5);
    for (auto _ : state) session.frame();
}
BENCHMARK(frameOfTheMainScene)->Unit(benchmark::kMillisecond);

constexpr int rows = 5000;

Ref<ListView> longList() {
    auto model = make<Panel>();
    model->setSize({600, 90});
    model->add(make<Text>("常山赵子龙"));
    auto list = make<ListView>();
    list->setAnchor({0, 0});
    list->setSize({640, 900});
    list->setModel(model);
    for (int i = 0; i < rows; ++i) list->appendModel();
    benchmark::DoNotOptimize(list->innerSize());
    return list;
}

void fillOfALongList(benchmark::State& state) {
    const App app({App::Show::headless});
    for (auto _ : state) longList();
}
BENCHMARK(fillOfALongList)->Unit(benchmark::kMillisecond);

void frameOfALongList(benchmark::State& state) {
    App app({App::Show::offscreen});
    director.push(make<Scene>());
    director.frame(0);
    director.running()->add(longList());
    for (auto _ : state) {
        director.frame(Director::frameSeconds, app.canvas());
        benchmark::DoNotOptimize(app.canvas()->pixels());
    }
    director.reset();
}
BENCHMARK(frameOfALongList)->Unit(benchmark::kMillisecond);

void actionsOnManyNodes(benchmark::State& state) {
    const App app({App::Show::headless});
    for (auto _ : state) {
        director.push(make<Scene>());
        director.frame(0);
        for (int i = 0; i < 10'000; ++i) director.running()->add(make<Node>()).run(moveBy(1, {1, 1}));
        director.running()->removeChildren();
        director.reset();
    }
}
BENCHMARK(actionsOnManyNodes)->Unit(benchmark::kMillisecond);

} // namespace
