// How long the combat power of a full line-up takes, with its bonds, out of a growing number of cards. Screens ask for
// it whenever somebody changes places.
#include "model/power.h"

#include "model/bonds.h"
#include "tables/Card.h"
#include "tables/Equip.h"
#include "tables/Harem.h"
#include "tables/xianling.h"

#include <benchmark/benchmark.h>

namespace {

// The fighters own the last slots: the longest search.
void makePlayer(int cardCount) {
    roleDate = GetRoleInfo::Answer{};
    PlayerRecord& role = roleDate->player.emplace();
    role.m_uiLeaderCard = "R001"_id;
    for (int slot = 0; slot < cardCount; ++slot) {
        const CardRow& card = *(tb::Card.begin() + slot % int(tb::Card.count()));
        role.m_kCards.push_back({.m_iSlotId = slot, .m_uiCardId = slot == 0 ? role.m_uiLeaderCard : card.ID});
        role.m_kEquips.push_back({slot, tb::Equip.begin()->ID, 1});
    }
    for (const HaremRow& level : tb::Harem)
        if (level.Level == 100) role.m_kConcubines.push_back({.uiBeautyId = level.ID});
    const xianlingRow& spirit = *tb::xianling.begin();
    role.kCampPro.resize(campCount, {.uiLv = 40});
    for (int camp = 0; camp < campCount; ++camp) {
        const int slot = cardCount - campCount + camp;
        role.m_kCamp.push_back({.m_uiCardIndex = camp == 0 ? 0 : slot,
                                .m_akEquips = std::vector<CampEquip>(4, {slot}),
                                .m_akMeachines = std::vector<CampMeachine>(8, {1, spirit.ID, spirit.MeachineLv})});
    }
    for (int i = 1; i <= 10; ++i) role.m_kBackupCamp.push_back({i, cardCount - campCount - i, true});
}

void powerOfLineUp(benchmark::State& state) {
    makePlayer(int(state.range(0)));
    for (auto _ : state) {
        benchmark::DoNotOptimize(getLuckPro());
        for (int camp = 1; camp <= campCount; ++camp) benchmark::DoNotOptimize(getShenBingCamp(camp));
    }
    state.SetComplexityN(state.range(0));
    roleDate.clear();
}
BENCHMARK(powerOfLineUp)->Arg(300)->Arg(600)->Arg(900)->Unit(benchmark::kMicrosecond)->Complexity(benchmark::oN);

} // namespace
