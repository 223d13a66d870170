/*
 * Ranks the player among the others from people() by power, furthest stage or experience, and
 * tells how far each has moved since yesterday. At midnight the player's own standing is kept; the
 * Rank answer sorts the others once with that old standing and once with the present one, and the
 * difference of the two places is the movement.
 */
#include "model/levels.h"
#include "model/messages/arena.h"
#include "model/stages.h"
#include "server/people.h"

#include <algorithm>

// Who leads on this server.

namespace {

enum Chart { powers = 2, stages = 3, levels = 4 };

// What the charts rank by.
struct Standing {
    std::uint32_t player = 0;
    std::string name{};
    std::int64_t power = 0, exp = 0;
    CharId stage{}; // the furthest
    FIELDS(player, name, power, exp, stage)

    std::int64_t on(int chart) const {
        return chart == powers ? power : chart == stages ? std::int64_t(stage.number()) : exp;
    }
    // Only what is shown: for levels the order comes from the experience in on(), so two players
    // of the same level are still told apart.
    std::int64_t score(int chart) const { return chart == levels ? getRoleLvByExp(exp) : on(chart); }
};
struct Yesterday {
    std::optional<Standing> own{}; // none on the first day
    FIELDS(own)
};

// The others have no stage of their own here, so it follows from their level: level 10 asks for 10
// / 3 + 1 = 4. Without such a row the id stays empty.
Standing standingOf(const OtherPlayer& one) {
    constexpr int chaptersALevel = 3;
    const StageRow* stage = getStageID(getRoleLvByExp(one.m_uiEXP) / chaptersALevel + 1, 1, EStageType::StageCommon);
    return {one.m_uiCID, one.m_acPlayerName, one.m_uiShenbing, one.m_uiEXP, stage ? stage->ID : CharId{}};
}
Standing standingOf(LocalServer::Account& account) {
    const ActingFor theirs(account);
    const PlayerRecord& role = player();
    return {role.m_uiCID, role.m_acPlayerName, role.m_uiShenbing, role.m_uiEXP, getLast(EStageType::StageCommon)};
}

std::vector<Standing> ranked(const Standing& own, int chart) {
    std::vector<Standing> all;
    for (const OtherPlayer& one : people()) all.push_back(standingOf(one));
    all.push_back(own);
    // Equal values keep the order of people(), with the player last among them.
    std::ranges::stable_sort(all, std::ranges::greater{}, [chart](const Standing& one) { return one.on(chart); });
    return all;
}

} // namespace

AT_MIDNIGHT(keepStanding) { account.of<Yesterday>().own = standingOf(account); }

ANSWER(Rank) {
    const Standing own = standingOf(account);
    // On the first day the present standing stands in for yesterday's, so nobody moves.
    const std::vector<Standing> before = ranked(account.of<Yesterday>().own.value_or(own), request.eChartType);
    for (const Standing& one : ranked(own, request.eChartType)) {
        const int order = int(answer.kChart.size()) + 1;
        // A climb is positive: fifth before and third now gives 5 - 3 = 2.
        const int last = int(std::ranges::find(before, one.player, &Standing::player) - before.begin()) + 1;
        answer.kChart.push_back({order, one.name, one.score(request.eChartType), last - order});
        if (one.player == own.player) answer.kSelfChart = answer.kChart.back();
    }
    if (request.uiQueryRank > 1) answer.kChart.clear(); // one page holds them all
}
