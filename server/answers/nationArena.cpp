#include "model/messages/arena.h"
#include "server/answers/contests.h"
#include "server/dealings.h"
#include "server/fight/battles.h"

// The national arena: who fights for the player, the last eight, and a bet on one of them.

namespace {

struct NationArena {
    std::optional<ArenaEnrol> enrolled{};
    ArenaGuessBet bet{};
    Course course{};
    FIELDS(enrolled, bet, course)
};

} // namespace

ANSWER(ArenaInfo) {
    auto& [enrolled, bet, course] = account.of<NationArena>();
    using enum NationArenaStatus;
    constexpr NationArenaStatus statuses[]{enrol, closed, topEight, topFour, topTwo, done};
    if (course.begin()) {
        enrolled.reset();
        bet = {};
    }
    const Course::Phase round = course.phase();
    if (round == Course::done) payBet(server, account, bet.uiBetCharId, bet.uiGold);
    answer.eNationArenaStatus = statuses[round];
    answer.eNAPlayerStatus = enrolled.has_value();
    answer.uiLeftSecond = course.toNext();
    for (std::size_t i = 0; round >= Course::eight && i < 8; ++i)
        answer.akTop8Fighter.push_back({people()[i].m_uiCID, people()[i].m_uiLeaderID, people()[i].m_acPlayerName});
    std::vector<std::uint32_t> left;
    for (const ArenaInfo::Fighter& fighter : answer.akTop8Fighter) left.push_back(fighter.uiCID);
    if (round >= Course::four) answer.auiTop4Fighter = left = winnersOf(left);
    if (round >= Course::two) answer.auiTop2Fighter = left = winnersOf(left);
    if (round == Course::done) answer.uiFinalWinner = left.front();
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

ANSWER(ArenaEnrol) {
    constexpr int tooLate = 8225;
    auto& [enrolled, bet, course] = account.of<NationArena>();
    demand(course.phase() == Course::enrolment, tooLate);
    enrolled = request;
}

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
