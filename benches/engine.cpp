// How fast the engine is: a crowded battle on the card, a screen at rest, a large layout.
#include "engine/App.h"
#include "engine/base/files.h"
#include "engine/base/random.h"
#include "engine/draw/Atlas.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"
#include "engine/ui/Layout.h"

#include <benchmark/benchmark.h>
#include <filesystem>
#include <unistd.h>

namespace {

// A crowded battle: 2,000 moving sprites from 8 pictures, and 200 texts that change in every frame.
void crowdedFrame(benchmark::State& state) {
    App app({App::Show::offscreen});
    const Ref<Scene> scene = make<Scene>();
    director.push(scene);
    director.frame(Director::frameSeconds);
    std::vector<Frame> pictures;
    // Each picture is 64 × 64 × 4 = 16,384 equal bytes, from 100 in the first to 107 in the last,
    // so no two are the same. The function that makes the bytes holds its own copy of i and
    // doesn't depend on the loop.
    for (int i = 0; i < 8; ++i)
        pictures.push_back(atlas.place(64, 64, [i] { return std::string(64 * 64 * 4, char(100 + i)); }));
    // The scene owns the labels; these pointers hold because nothing is removed from it before the
    // loop ends.
    std::vector<Label*> labels;
    for (int i = 0; i < 2000; ++i) {
        Sprite& sprite = scene->add(make<Sprite>(pictures[std::size_t(i % 8)]));
        sprite.setPosition({double(chance::between(0, 640)), double(chance::between(0, 960))});
        sprite.setScale(0.5);
        sprite.run(forever(sequence({moveBy(0.5, {30, 30}), moveBy(0.5, {-30, -30})})));
        if (i % 10 == 0) {
            labels.push_back(&scene->add(make<Label>("0", 20)));
            labels.back()->setPosition(sprite.position());
        }
    }
    int number = 0;
    for (auto _ : state) {
        for (Label* label : labels) label->setText(std::to_string(++number % 1000));
        director.frame(Director::frameSeconds, app.canvas());
        benchmark::DoNotOptimize(app.canvas()->pixels()); // waits until the card is through
    }
    state.counters["drawCalls"] = app.canvas()->drawCalls();
    // While the app and its canvas still exist, since both go at the end of this function.
    director.reset();
}
BENCHMARK(crowdedFrame)->Unit(benchmark::kMillisecond);

// 60 rows, each a panel with a picture, two texts and a button.
struct LargeLayout {
    // Writes one file with the row repeated sixty times and makes its folder a search path, so
    // that buildLayout() finds it by its bare name.
    LargeLayout() {
        constexpr const char* row = R"({"panel": "row", "height": 90, "children": [
            {"image": "icon", "picture": "res/gui/look/field.png", "left": 10, "width": 70, "height": 70},
            {"text": "name", "says": "刘备", "left": 90, "top": 10},
            {"text": "what", "says": "桃园结义，共扶汉室", "left": 90, "bottom": 10, "size": 20, "width": 300},
            {"button": "btn_get", "says": "领取", "right": 10, "width": 120, "height": 60}]})";
        std::string rows = row;
        // Starts at 1 because the first row is there already and takes no comma before it.
        for (int i = 1; i < 60; ++i) rows += std::string(",\n") + row;
        std::filesystem::create_directories(folder);
        files::write(folder / "large.json", R"({"panel": "large", "flow": "column", "children": [)" + rows + "]}");
        files::addSearchPath(folder);
    }
    ~LargeLayout() {
        // The search path must go with the folder, or later benchmarks would still look there.
        std::filesystem::remove_all(folder);
        files::reset();
    }
    // The process ID keeps two runs at the same time out of each other's folder.
    const std::filesystem::path folder =
        std::filesystem::temp_directory_path() / ("torvane-bench-layout-" + std::to_string(::getpid()));
};

// Each row is a panel with four children: 60 × 5 = 300 widgets, and the column around them.
void layoutOf300Widgets(benchmark::State& state) {
    const App app({App::Show::headless});
    const LargeLayout file;
    for (auto _ : state) benchmark::DoNotOptimize(buildLayout("large.json"));
}
BENCHMARK(layoutOf300Widgets)->Unit(benchmark::kMillisecond);

// As tests let time pass: a full screen on which a hint glows and a countdown runs.
void idleScreen(benchmark::State& state) {
    constexpr int frames = 10'000;
    const App app({App::Show::headless});
    const LargeLayout file;
    director.push(make<Scene>());
    director.frame(Director::frameSeconds);
    Widget& screen = director.running()->add(buildLayout("large.json"));
    // All rows use the same names, so this is one text out of sixty; the other rows stay at rest.
    Text& countdown = screen.get<Text>("name");
    int seconds = 0;
    // The function refers to seconds and countdown themselves. The reset at the end drops the
    // scene while both still exist.
    screen.every(1, [&] { countdown.setText(std::to_string(++seconds)); });
    // Fades down and up in 1.6 seconds, without end, so there is an action at work in every frame.
    screen.get<Image>("icon").run(forever(sequence({fadeTo(0.8, 120), fadeTo(0.8, 255)})));
    for (auto _ : state)
        for (int i = 0; i < frames; ++i) director.frame(Director::frameSeconds);
    state.counters["timesRealTime"] =
        benchmark::Counter(frames * Director::frameSeconds, benchmark::Counter::kIsIterationInvariantRate);
    director.reset();
}
BENCHMARK(idleScreen)->Unit(benchmark::kMillisecond);

} // namespace
