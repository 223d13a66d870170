#pragma once

#include "model/messages/arena.h"
#include "server/people.h"

// What contests have in common.

// A contest by the clock: the enrolment, the group stage, and the rounds of the last eight. It begins when a player
// first looks at it, and the next one when they look a day after the final.
struct Course {
    enum Phase { enrolment, groups, eight, four, two, done };
    std::int64_t begun = 0; // a moment of the clock; 0: never
    FIELDS(begun)

    bool begin(); // unless one is under way; says whether it did
    Phase phase() const;
    int toNext() const; // in seconds
};
// Who is left of the last eight: of each pair the first.
template <class Fighter> std::vector<Fighter> winnersOf(const std::vector<Fighter>& round) {
    std::vector<Fighter> winners;
    for (std::size_t i = 0; i < round.size(); i += 2) winners.push_back(round[i]);
    return winners;
}
// By letter, once.
void payBet(LocalServer& server, LocalServer::Account& account, std::uint32_t on, std::int64_t& gold,
            std::uint32_t champion = people().front().m_uiCID);

std::int64_t& contestCoins(LocalServer::Account& account, DF::EWholeBattleType type); // for the contest's shop

// A fight that `a` has won. The report's number names both, so that it can be seen again.
BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b);
GroupRecord fightOfReport(std::uint32_t id);
const std::vector<PlaceReward>& placeRewards();
