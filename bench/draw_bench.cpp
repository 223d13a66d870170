/*
 * Measures the time for one frame of a busy scene on an offscreen canvas. The scene, its sprites
 * and its labels are built once, ahead of the timed loop. Each pass then gives every label a new
 * text, lets the director advance and draw one frame, and asks for the pixels, so that the card's
 * work is in the time too. The director is global, so it is reset while the app still exists.
 */
#include "engine/App.h"
#include "engine/base/random.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Pages.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/text/Label.h"

#include <benchmark/benchmark.h>

namespace {

// A crowded battle: 2,000 moving sprites from 8 pictures, and 200 texts that change in every frame.
void crowdedFrame(benchmark::State& state) {
    App app({App::Show::offscreen});
    const Ref<Scene> scene = make<Scene>();
    director.push(scene);
    director.frame(Director::frameSeconds);
    std::vector<Frame> pictures;
    for (int i = 0; i < 8; ++i)
        pictures.push_back(pages.place(make<Texture>(64, 64, std::string(64 * 64 * 4, char(100 + i)))));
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
        // The number runs on over all 200 labels: the first frame shows 1 to 200, and the fifth
        // ends with 1000 % 1000 = 0.
        for (Label* label : labels) label->setText(std::to_string(++number % 1000));
        director.frame(Director::frameSeconds, app.canvas());
        benchmark::DoNotOptimize(app.canvas()->pixels()); // waits until the card is through
    }
    state.counters["drawCalls"] = app.canvas()->drawCalls();
    director.reset();
}
BENCHMARK(crowdedFrame)->Unit(benchmark::kMillisecond);

} // namespace
