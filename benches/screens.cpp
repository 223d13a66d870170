// What the game's own screens cost: calls to the graphics card, long lists, a start without a window.
#include "benches/Session.h"
#include "core/config.h"
#include "core/pages.h"
#include "drive/gameCommands.h"
#include "engine/base/ahead.h"
#include "engine/draw/Canvas.h"
#include "engine/drive/Driver.h"
#include "engine/ui/Scroll.h"
#include "screens/login/StoredLogin.h"
#include "screens/main/uiNavi.h"
#include "server/LocalServer.h"
#include "server/roles.h"

#include <SDL.h>
#include <benchmark/benchmark.h>
#include <chrono>
#include <ctime>
#include <stdexcept>
#include <thread>

namespace {

// A player of long standing, from the start of the program to the main scene.
class Session : public FreshGame {
public:
    // The settings come first, and the account with its role must stand before enter() logs in
    // with it.
    explicit Session(App::Options options) : FreshGame(options) {
        config.overlay("server/settings.json");
        LocalServer::Account& account = server.addAccount(config.account, storedLogin::digestOf(config.password));
        server.giveRole(account, veteranRole("常胜将军"));
        enter();
    }
    // Logs in as a player would: opens the login scene, gives it a second, and holds the button
    // for a tenth of a second. The two seconds after that are for the way to the main scene.
    // firstOpenings() comes back here when a page has ended the login.
    void enter() {
        pages::replaceScene("createLogin");
        app.step(1);
        const Vec2 enter = director.running()->get<Widget>("Button_4976_Copy0").worldBox().centre();
        director.touchBegan(enter);
        app.step(0.1);
        director.touchEnded(enter);
        app.step(2);
    }
    // ~FreshGame() resets the game as well, but by then the server, a member of this class, is
    // gone.
    ~Session() { game.reset(); } // before the server that it talks to
    // Unlike App::step(), this draws, and it leaves the app's own clock where it stands.
    void frame() {
        director.frame(Director::frameSeconds, app.canvas());
        benchmark::DoNotOptimize(app.canvas()->pixels()); // waits until the card is through
    }
    double drawCalls() {
        frame();
        return app.canvas()->drawCalls();
    }

    LocalServer server;
};

void startWithoutWindow(benchmark::State& state) {
    // The session also ends within the pass, so taking everything down is part of the time.
    for (auto _ : state) const Session session({.show = App::Show::headless, .ownTime = true});
}
BENCHMARK(startWithoutWindow)->Unit(benchmark::kMillisecond);

// The bag must not pay for what was opened before it.
void frameOfTheMainScene(benchmark::State& state) {
    Session session({.show = App::Show::offscreen, .ownTime = true});
    // Three counts to compare: the main scene, the bag as the first page opened, and the bag again
    // after ten other pages. If the last is higher than the second, the bag pays for the pages
    // before it.
    state.counters["mainCalls"] = session.drawCalls();
    pages::push("bagLayout");
    session.app.step(1);
    state.counters["bagCalls"] = session.drawCalls();
    uiNavi.clearLayout();
    for (const char* page : {"mailLayout", "friendLayout", "rankLayout", "ActivityTask", "cardBoxLayout", "vipLayout",
                             "rewardLayout", "newSetLayout", "guideLayout", "chatLayout"}) {
        pages::push(page);
        session.app.step(1);
        // step() passes no canvas, so this is the frame in which the page is really drawn.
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

// ---- what players feel ---------------------------------------------------------------------------------------------

// The frames of the game's own thread, with all that it does between them, at the pace of the game: others make
// pictures meanwhile. The time that the thread has worked counts, so what else runs on the machine doesn't.
class Watch {
public:
    explicit Watch(App& app) : app_(app) {}

    // Draws one frame, adds up what the thread has worked since the last one, and sleeps for what
    // is left of the frame's time. If the work took longer than that, the sleep ends at once.
    void frame(const std::string& where) {
        const auto due = std::chrono::steady_clock::now() + std::chrono::duration<double>(Director::frameSeconds);
        director.frame(Director::frameSeconds, app_.canvas());
        SDL_GL_SwapWindow(SDL_GL_GetCurrentWindow());
        // Counts from the end of the last measurement, not from the start of this call, so work
        // done between two frames falls to the later one. From 2.000 to 2.020 seconds is 20 ms: a
        // late frame. Sleeping costs no processor time and doesn't show.
        const double now = worked(), milliseconds = (now - std::exchange(last_, now)) * 1000;
        late_ += milliseconds > smooth;
        if (milliseconds > worst_) {
            worst_ = milliseconds;
            place_ = where;
        }
        calls_ = std::max(calls_, app_.canvas()->drawCalls());
        std::this_thread::sleep_until(due);
    }
    void frames(const std::string& where, double seconds) {
        for (double done = 0; done < seconds; done += Director::frameSeconds) frame(where);
    }
    void leaveOut() { last_ = worked(); } // what was done since the last frame
    void report(benchmark::State& state) const {
        state.counters["worstMs"] = worst_;
        state.counters["lateFrames"] = late_;
        state.counters["drawCalls"] = calls_;
        state.SetLabel("worst in " + place_);
    }

private:
    static constexpr double smooth = 16; // half a frame
    // The clock belongs to the calling thread, so a Watch must be made and asked on the same one.
    static double worked() {
        timespec time{};
        ::clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) + double(time.tv_nsec) / 1e9;
    }

    App& app_;
    // Starts at the moment the Watch is made; what the thread did before is not counted.
    double last_ = worked(), worst_ = 0;
    std::string place_;
    int late_ = 0, calls_ = 0;
};

// Expects two arguments from the benchmark, the width and then the height.
App::Options shownAt(const benchmark::State& size) {
    return {.show = App::Show::offscreen, .width = int(size.range(0)), .height = int(size.range(1)), .ownTime = true};
}

// Every page there is, opened for the first time.
void firstOpenings(benchmark::State& state) {
    for (auto _ : state) {
        // Made before the session, so the workers are still there while it ends.
        const ahead::Workers workers(4);
        Session session(shownAt(state));
        Driver driver(session.app);
        addGameCommands(driver, &session.server, nullptr);
        Watch watch(session.app);
        watch.frames("mainScene", 2);
        for (const std::string& page : pages::names()) {
            try {
                driver.command("open " + page);
            } catch (const std::exception&) { // it wants a parameter
                continue;
            }
            // The command above ran since the last measured frame, so the first frame here carries
            // the cost of opening the page.
            watch.frames(page, 0.6);
            // Three ways back to the main scene: log in again if the player is gone, clear the
            // pages if the main scene still runs beneath them, or else replace the scene.
            if (!hasPlayer()) { // that page belongs to the login
                session.enter();
                // A whole login lies between the two frames; without this it would count as one
                // very late frame.
                watch.leaveOut();
            } else if (game.isIn({"mainScene"}))
                uiNavi.clearLayout();
            else
                pages::replaceScene("mainScene");
            watch.frames("after " + page, 0.1);
        }
        watch.report(state);
    }
}
BENCHMARK(firstOpenings)->Args({448, 672})->Args({1080, 2400})->Unit(benchmark::kSecond)->Iterations(1);

// From the request to the result.
template <class Second> int fight(Session& session, Second second) {
    Driver driver(session.app);
    addGameCommands(driver, &session.server, nullptr);
    // The game and the server each have a record of the player, and both get the same value.
    for (PlayerRecord* role : {&player(), &player(*session.server.findAccount(config.account))})
        role->m_uiStamina = 120;
    driver.command("fight N013");
    constexpr int longest = 180;
    for (int seconds = 0; seconds < longest; ++seconds) {
        if (director.running()->find("fightWin")) return seconds;
        second(seconds);
    }
    throw std::runtime_error("the battle doesn't end with a victory");
}

void aBattle(benchmark::State& state) {
    for (auto _ : state) {
        const ahead::Workers workers(4);
        Session session(shownAt(state));
        Watch watch(session.app);
        watch.frames("mainScene", 2);
        fight(session, [&watch](int second) {
            // The name is asked for anew each second, so the report tells which scene the worst
            // frame fell into.
            watch.frames(director.running()->name + ", second " + std::to_string(second), 1);
        });
        watch.frames("fightWin", 3);
        watch.report(state);
    }
}
BENCHMARK(aBattle)->Args({448, 672})->Args({1080, 2400})->Unit(benchmark::kSecond)->Iterations(1);

void aBattleWithoutPictures(benchmark::State& state) {
    Session session({.show = App::Show::headless, .ownTime = true});
    int seconds = 0;
    for (auto _ : state) {
        session.app.step(3); // the main scene's own requests come first
        seconds = fight(session, [&session](int) { session.app.step(1); });
        // Leaves the battle, since the next pass starts from the main scene again.
        game.popScene();
    }
    state.counters["timesRealTime"] = benchmark::Counter(seconds, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(aBattleWithoutPictures)->Unit(benchmark::kMillisecond)->Iterations(3); // more aren't allowed in a day

constexpr int rows = 5000;

// Shared by the two benchmarks below. The view is 900 high and a row 90, so about ten of the 5,000
// rows fit into it.
Ref<ListView> longList() {
    auto model = make<Panel>();
    model->setSize({600, 90});
    model->add(make<Text>("常山赵子龙"));
    auto list = make<ListView>();
    list->setAnchor({0, 0});
    list->setSize({640, 900});
    list->setModel(model);
    for (int i = 0; i < rows; ++i) list->appendModel();
    // Asked for here so that working out the size of the content belongs to the filling.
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
    // No time passes in this frame; it lies between push() and running(), as in the other
    // benchmarks that add to the running scene.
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
        // No frame follows, so the moves never advance: what is timed is starting 10,000 actions
        // and dropping them with their nodes.
        for (int i = 0; i < 10'000; ++i) director.running()->add(make<Node>()).run(moveBy(1, {1, 1}));
        director.running()->removeChildren();
        director.reset();
    }
}
BENCHMARK(actionsOnManyNodes)->Unit(benchmark::kMillisecond);

} // namespace
