#include "server/Knockout.h"

#include "server/fight/Fate.h"
#include "server/fight/battles.h"

#include <algorithm>

void Knockout::begin(std::vector<OtherPlayer> lastEight, int fightsAMatch) {
    fighters = std::move(lastEight);
    seed = int(newSeed());
    left.clear();
    for (const OtherPlayer& one : fighters) left.push_back(one.m_uiCID);
    for (std::size_t match = 0; match < matches; ++match) {
        int won = 0; // by the first of the two
        for (int i = 0; i < fightsAMatch; ++i) won += fight(match, std::size_t(i)).bWin;
        left.push_back(left[2 * match + (2 * won > fightsAMatch ? 0 : 1)]);
    }
}

const OtherPlayer& Knockout::fighter(std::size_t place) const {
    return *std::ranges::find(fighters, left.at(place), &OtherPlayer::m_uiCID);
}

GroupRecord Knockout::fight(std::size_t match, std::size_t index) const {
    const OtherPlayer &a = fighter(2 * match), &b = fighter(2 * match + 1);
    const std::uint64_t luck = std::uint64_t(seed) + match * 10 + index;
    Dice dice(luck);
    const auto inForm = [&dice](const OtherPlayer& one) {
        Troop troop = troopOf(one);
        troop.power *= dice.between(0.7, 1.4);
        return troop;
    };
    const Troop first = inForm(a), second = inForm(b);
    GroupRecord fought = fightPlayers(first, second, luck);
    fought.charIdA = a.m_uiCID;
    return fought;
}

std::size_t Knockout::matchesFought(Course::Phase phase) {
    return phase == Course::done ? 7 : phase == Course::two ? 6 : phase == Course::four ? 4 : 0;
}
