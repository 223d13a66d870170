// What a role answer costs on its way from the link to the screens, beside zlib and the JSON library doing their bare
// work on the same bytes.
#include "core/JsonNet.h"
#include "core/game.h"
#include "core/lr.h"
#include "model/PlayerRecord.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Item.h"
#include "tables/Stage.h"

#include <benchmark/benchmark.h>
#include <ctime>
#include <nlohmann/json.hpp>
#include <zlib.h>

namespace {

std::string roleFrame() {
    RoleRecord role;
    PlayerRecord& player = role.player.emplace();
    player.m_uiCID = 1001;
    player.m_acPlayerName = "常胜将军";
    // Wraps around at the end of the table, so a table of 120 rows gives row 60 for i = 180. The
    // table must not be empty, since its count is the divisor.
    const auto row = [](const auto& table, int i) { return (table.begin() + i % int(table.count()))->ID; };
    for (int i = 0; i < 300; ++i) player.m_kCards.push_back({i, row(tb::Card, i), i % 12, i % 2, i % 7});
    for (int i = 0; i < 200; ++i) player.m_kItems.push_back({row(tb::Item, i), i});
    for (int i = 0; i < 150; ++i) player.m_kEquips.push_back({i, row(tb::Equip, i), i % 20});
    for (int i = 0; i < 400; ++i) player.m_kStageInfo.push_back({row(tb::Stage, i), 3, i, 1, 0});
    return JsonNet::frame(messageText(GetRoleInfo::info().answer, toJson(role)));
}

// The view is made anew on each call, so frame stays whole for the next pass.
void receive(const std::string& frame) {
    std::string_view buffer = frame;
    std::string text;
    takeFrame(buffer, text);
    lr.resp(text);
}

// size must be the length of the unpacked text, which roleAnswer() learns by unpacking the frame
// once before the loop.
void readBare(const std::string& frame, std::size_t size) {
    std::string text(size, '\0');
    uLongf length = uLongf(size);
    // The packed bytes begin after the first two of the frame. length goes in as the room there is
    // and comes back as the bytes written.
    uncompress(reinterpret_cast<Bytef*>(text.data()), &length, reinterpret_cast<const Bytef*>(frame.data()) + 2,
               uLong(frame.size() - 2));
    benchmark::DoNotOptimize(nlohmann::json::parse(text));
}

template <class Work> double secondsOf(Work work) { // of the processor, so that other programs don't count
    const std::clock_t start = std::clock();
    work();
    return double(std::clock() - start) / CLOCKS_PER_SEC;
}

void roleAnswer(benchmark::State& state) {
    const std::string frame = roleFrame();
    std::string_view buffer = frame;
    std::string text;
    takeFrame(buffer, text);
    double ours = 0, bare = 0;
    for (auto _ : state) {
        const double seconds = secondsOf([&] { receive(frame); });
        bare += secondsOf([&] { readBare(frame, text.size()); });
        ours += seconds;
        // Only receive() counts as the benchmark's time; the bare work runs in the same pass but
        // goes into the ratio alone.
        state.SetIterationTime(seconds);
    }
    // Sums over all passes: 6 ms against 2 ms gives 3.
    state.counters["timesBareWork"] = ours / bare;
    lr.reset();
}
BENCHMARK(roleAnswer)->UseManualTime()->Unit(benchmark::kMicrosecond);

} // namespace
