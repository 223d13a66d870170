#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/stages.h"
#include "server/people.h"

#include <algorithm>

// Who leads on this server.

namespace {

// By chart: power, the furthest stage, the level.
std::int64_t scoreOf(const OtherPlayer& one, int chart) {
    constexpr int stages = 3, levels = 4, chaptersALevel = 3;
    const int playerLv = getRoleLvByExp(one.m_uiEXP);
    if (chart == levels) return playerLv;
    if (chart != stages) return one.m_uiShenbing;
    const StageRow* stage = getStageID(playerLv / chaptersALevel + 1, 1, EStageType::StageCommon);
    return stage ? stage->ID.number() : 0;
}

} // namespace

ANSWER(Rank) {
    constexpr int powers = 2;
    std::vector<OtherPlayer> all(people().begin(), people().end());
    all.push_back(seenByOthers(player(account)));
    const auto standing = [&](const OtherPlayer& one) {
        return request.eChartType == powers ? std::int64_t(one.m_uiShenbing) : std::int64_t(one.m_uiEXP);
    };
    std::ranges::stable_sort(all, std::ranges::greater{}, standing);
    for (const OtherPlayer& one : all) {
        const int order = int(answer.kChart.size()) + 1;
        answer.kChart.push_back({order, one.m_acPlayerName, scoreOf(one, request.eChartType), order % 3 - 1});
        if (one.m_uiCID == player(account).m_uiCID) answer.kSelfChart = answer.kChart.back();
    }
    if (request.uiQueryRank > 1) answer.kChart.clear(); // one page holds them all
}
