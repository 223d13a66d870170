#pragma once

#include "model/messages/arena.h"
#include "server/people.h"

// What contests have in common.

// The rounds after the enrolment: eight are left, four, two, and at last one. A day later the next contest is open.
struct Course {
    enum Round { notBegun = -1, eight, four, two, done };
    std::int64_t begun = 0; // a moment of the clock; 0: nobody has enrolled
    FIELDS(begun)

    Round round() const;
    int toNext() const; // in seconds
    void begin();
    bool isOver() const; // the next one may begin
};
// Who is left of the last eight: of each pair the first.
template <class Fighter> std::vector<Fighter> winnersOf(const std::vector<Fighter>& round) {
    std::vector<Fighter> winners;
    for (std::size_t i = 0; i < round.size(); i += 2) winners.push_back(round[i]);
    return winners;
}
void payBet(LocalServer& server, LocalServer::Account& account, std::uint32_t on,
            std::int64_t& gold); // by letter, once

BriefReport report(int index, const OtherPlayer& a, const OtherPlayer& b);
GroupRecord fightOfReport(std::uint32_t id);
const std::vector<PlaceReward>& placeRewards();
