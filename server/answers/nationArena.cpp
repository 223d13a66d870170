#include "model/messages/arena.h"
#include "server/answers/contests.h"
#include "server/dealings.h"
#include "server/fight/battles.h"

// The national arena: whoever has enrolled finds the last eight known, and may bet.

namespace {

struct NationArena {
    std::optional<ArenaEnrol> enrolled{};
    ArenaGuessBet bet{};
    FIELDS(enrolled, bet)
};

} // namespace

ANSWER(ArenaInfo) {
    const auto& [enrolled, bet] = account.of<NationArena>();
    answer.eNationArenaStatus = enrolled ? NationArenaStatus::topEight : NationArenaStatus::enrol;
    answer.eNAPlayerStatus = enrolled.has_value();
    answer.uiLeftSecond = 3600;
    for (std::size_t i = 0; enrolled && i < 8; ++i)
        answer.akTop8Fighter.push_back({people()[i].m_uiCID, people()[i].m_uiLeaderID, people()[i].m_acPlayerName});
    answer.uiBetCharId = bet.uiBetCharId;
    answer.uiGold = bet.uiGold;
    answer.aeValidNation = {ECardNation::WeiGuo, ECardNation::ShuGuo, ECardNation::WuGUO};
    if (enrolled) {
        answer.kCamp = enrolled->kCamp;
        answer.kBackup = enrolled->kBackup;
        answer.aiBattleForm = enrolled->aiBattleForm;
        return;
    }
    answer.kCamp = {{0}, {}, {}, {}, {}};
    answer.kBackup.resize(DF::CAMP_TIBU_NUM);
    answer.aiBattleForm = {4, 3, 5, 2, 1};
}

ANSWER(ArenaEnrol) { account.of<NationArena>().enrolled = request; }

ANSWER(ArenaGuessBet) {
    std::int64_t& gold = player(account).m_uiGold;
    if (gold < request.uiGold) throw Refused{noGold};
    account.of<NationArena>().bet = request;
    answer.uiGold = gold -= request.uiGold;
}

ANSWER(ArenaReportList) {
    for (int i = 0; i < 3; ++i) answer.briefReports.push_back(report(i, people()[std::size_t(i)], people()[7]));
}

ANSWER(ArenaReportView) { answer = fightOfReport(request.uiReportId); }
ANSWER(ArenaReward) { answer.akNationRewardInfo = placeRewards(); }
