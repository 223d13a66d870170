/*
 * Plays a knockout of eight from a seed: begin() fills the list of places by fighting the seven
 * matches in order, and a later fight() for the same match and index rolls the same dice again.
 */
#include "server/Knockout.h"

#include "server/fight/Fate.h"
#include "server/fight/battles.h"

#include <algorithm>

void Knockout::begin(std::vector<OtherPlayer> lastEight, int fightsAMatch) {
    fighters = std::move(lastEight);
    seed = int(newSeed());
    left.clear();
    // Only neighbours are merged, so the teams of one leader must stand together, and eight
    // leaders must come out.
    for (const OtherPlayer& one : fighters)
        if (left.empty() || left.back() != one.m_uiCID) left.push_back(one.m_uiCID);
    for (std::size_t match = 0; match < matches; ++match) {
        int won = 0; // by the first of the two
        for (int i = 0; i < fightsAMatch; ++i) won += fight(match, std::size_t(i)).bWin;
        // Match m reads places 2m and 2m+1 and fills place 8+m: match 4 needs the winners of 0 and
        // 1. A tie, such as 1 of 2, goes to the second.
        left.push_back(left[2 * match + (2 * won > fightsAMatch ? 0 : 1)]);
    }
}

const OtherPlayer& Knockout::fighter(std::size_t place) const {
    return *std::ranges::find(fighters, left.at(place), &OtherPlayer::m_uiCID);
}

const OtherPlayer& Knockout::team(std::size_t place, std::size_t index) const {
    const OtherPlayer* first = &fighter(place);
    const OtherPlayer* wanted = first + index;
    // Past the leader's last team, the first one fights again.
    return wanted < fighters.data() + fighters.size() && wanted->m_uiCID == first->m_uiCID ? *wanted : *first;
}

bool Knockout::isIn(std::size_t match, std::uint32_t player) const {
    return left.at(2 * match) == player || left.at(2 * match + 1) == player;
}

std::size_t Knockout::roundsOf(std::uint32_t player) const { return std::size_t(std::ranges::count(left, player)); }

GroupRecord Knockout::fight(std::size_t match, std::size_t index) const {
    const OtherPlayer &a = team(2 * match, index), &b = team(2 * match + 1, index);
    // Ten numbers a match: match 2, index 3 adds 23.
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
