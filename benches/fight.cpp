// How long the local server thinks about a close wave, with the line-up read from the player's record.
#include "server/fight/troops.h"
#include "server/roles.h"

#include <benchmark/benchmark.h>

namespace {

void waveOfTheServer(benchmark::State& state) {
    const RoleRecord role = veteranRole("子龙");
    std::vector<int> slots;
    for (const CampInfo& camp : role.player->m_kCamp) slots.push_back(camp.m_uiCardIndex);
    std::uint64_t seed = 0;
    for (auto _ : state) {
        const Troop friends = troopOf(*role.player, slots);
        Troop enemies = enemiesOf(tb::Stage["N020"_id], 3);
        enemies.power = friends.power * 0.9;
        benchmark::DoNotOptimize(fightWave(friends, enemies, {.seed = ++seed, .wave = 3, .waves = 3}));
    }
}
BENCHMARK(waveOfTheServer)->Unit(benchmark::kMicrosecond);

} // namespace
