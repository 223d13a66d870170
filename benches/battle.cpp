// How fast a battle goes when nobody looks, what it costs the card, and whether it leaves anything behind.
#include "battle/fightMainScene.h"
#include "benches/Session.h"
#include "engine/draw/Canvas.h"
#include "engine/sound/Audio.h"
#include "tables/CardCut.h"

#include <benchmark/benchmark.h>
#include <malloc.h>

namespace {

constexpr std::int64_t life = 100'000;

// Ten cards on the field; each of these skills strikes everybody, as an ultimate if it is one.
GroupRecord waveOf(const std::vector<CharId>& skills, bool isUltimate) {
    // Both sides have five places, numbered from 1, and each place starts with the same life.
    GroupRecord wave{.bWin = true,
                     .FOrds = {1, 2, 3, 4, 5},
                     .EOrds = {1, 2, 3, 4, 5},
                     .FTotB = std::vector(5, life),
                     .ETotB = std::vector(5, life)};
    for (const char* card : {"H001", "H002", "H003", "H004", "R001"}) wave.FCamps.push_back({CharId(card), 20});
    for (const char* card : {"H005", "H006", "H007", "H008", "H009"}) wave.ECamps.push_back({CharId(card), 20});
    std::int64_t left = life;
    for (const CharId skill : skills) {
        BattleAction action{.ActID = skill, .ActCardIdx = 5, .bActCardF = true, .bIsStroke = isUltimate};
        for (int place = 1; place <= 5; ++place) {
            action.kSDamage.TGs.push_back(place);
            action.kSDamage.DBs.push_back({.Da = 100, .Ti = 3});
        }
        // 300 is the 100 × 3 of the entries above. The first action leaves 99,700 to everybody on
        // the other side, the fifteenth 95,500, so the total stays far above zero throughout a
        // wave.
        left -= 300;
        action.FBld = wave.FTotB;
        action.EBld = std::vector(5, left);
        wave.ActDefs.push_back(action);
    }
    return wave;
}

// Takes the names that begin with "zuSkill" and cuts off these seven characters; what remains is
// the ID. The order is that of names().
std::vector<CharId> allSkills() {
    std::vector<CharId> all;
    for (const std::string& name : zuActionManager::names())
        if (name.starts_with("zuSkill")) all.push_back(CharId(std::string_view(name).substr(7)));
    return all;
}

// Three waves of fifteen actions, with the flights between them.
std::vector<GroupRecord> threeWaves() {
    // The waves take skills 0 to 14, 15 to 29 and 30 to 44, so there must be at least 45 of them:
    // the iterators below are not checked against the end.
    const std::vector<CharId> skills = allSkills();
    std::vector<GroupRecord> waves;
    for (std::size_t i = 0; i < 3; ++i) {
        waves.push_back(
            waveOf({skills.begin() + std::ptrdiff_t(i * 15), skills.begin() + std::ptrdiff_t(i * 15 + 15)}, false));
        // A copy of the last action, so the flight carries the totals as they stood after it. Only
        // the ID changes, and the damage is emptied so that nobody is struck twice.
        BattleAction flight = waves.back().ActDefs.back();
        flight.ActID = "AFLY"_id;
        flight.kSDamage = {};
        if (i < 2) waves.back().ActDefs.push_back(flight);
    }
    return waves;
}

// Holds its own reference to the scene, because isOver() is asked after each frame, whatever the
// director has done with the scene by then. The limit on frames ends the loop even if the battle
// doesn't.
int playToTheEnd(const std::vector<GroupRecord>& waves) {
    const Ref<fightMainScene> scene = make<fightMainScene>(waves);
    director.replace(scene);
    int frames = 0;
    do director.frame(Director::frameSeconds);
    while (!scene->isOver() && ++frames < 100'000);
    return frames;
}

void battleWithoutPictures(benchmark::State& state) {
    const FreshGame fresh({.show = App::Show::headless});
    const std::vector<GroupRecord> waves = threeWaves();
    // One battle goes ahead of the timed loop, so what only a first battle has to load is not in
    // the time.
    int frames = playToTheEnd(waves);
    for (auto _ : state) frames = playToTheEnd(waves);
    // The rate multiplies the value by the number of passes and divides it by the time: a battle
    // of 60 game seconds that is through in 0.1 seconds shows 600.
    state.counters["timesRealTime"] =
        benchmark::Counter(frames * Director::frameSeconds, benchmark::Counter::kIsIterationInvariantRate);
}
BENCHMARK(battleWithoutPictures)->Unit(benchmark::kMillisecond);

// The most draw calls that any frame of any skill needs. All are fought in one game, so that the later ones find the
// pictures of all the others behind them.
void drawCallsOfUltimates(benchmark::State& state) {
    const FreshGame fresh({.show = App::Show::offscreen});
    int most = 0;
    std::string worst;
    for (auto _ : state)
        for (const CharId skill : allSkills()) {
            director.replace(make<Scene>());
            const Ref<fightMainScene> scene = make<fightMainScene>(std::vector{waveOf({skill}, true)});
            director.replace(scene);
            int own = 0;
            for (int frame = 0; !scene->isOver() && frame < 1000; ++frame) {
                director.frame(Director::frameSeconds);
                // Every frame advances the battle, but only frames 0, 8, 16 and so on are drawn
                // and counted: at most 125 pictures for a skill that uses up all 1,000 frames.
                if (frame % 8 != 0) continue;
                director.draw(*fresh.app.canvas());
                own = std::max(own, fresh.app.canvas()->drawCalls());
            }
            // Must come before most is raised, or the comparison would never hold. Of equal skills
            // the first keeps its name.
            if (own > most) worst = skill.text();
            most = std::max(most, own);
        }
    state.counters["drawCalls"] = most;
    state.SetLabel("most in " + worst);
}
BENCHMARK(drawCallsOfUltimates)->Unit(benchmark::kMillisecond)->Iterations(1);

// What fifty battles leave behind, beyond what five do.
void memoryAfterFiftyBattles(benchmark::State& state) {
    const FreshGame fresh({.show = App::Show::headless});
    const std::vector<GroupRecord> waves = threeWaves();
    const auto used = [] {
        // The last battle gives way to an empty scene, and two frames pass, before the memory is
        // counted.
        director.replace(make<Scene>());
        director.frame(Director::frameSeconds);
        director.frame(Director::frameSeconds);
        // malloc maps large blocks on their own and counts them in hblkhd, not in uordblks, so
        // only the sum shows everything in use.
        return double(mallinfo2().uordblks + mallinfo2().hblkhd);
    };
    double afterFive = 0, afterFifty = 0;
    for (auto _ : state)
        for (int battle = 1; battle <= 50; ++battle) {
            playToTheEnd(waves);
            // What the first five battles load and keep belongs to the baseline, so only the
            // growth over the other 45 is reported: 10,240 bytes more show as 10.
            if (battle == 5) afterFive = used();
            if (battle == 50) afterFifty = used();
        }
    state.counters["grownKB"] = (afterFifty - afterFive) / 1024;
}
BENCHMARK(memoryAfterFiftyBattles)->Unit(benchmark::kMillisecond)->Iterations(1);

} // namespace
