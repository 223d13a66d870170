/*
 * Tells at which level and for what price a substitute place opens, from a fixed table, and
 * whether it is open now: either the player's level suffices or the player's record marks the
 * place as unlocked.
 */
#include "model/substitutes.h"

#include "model/PlayerRecord.h"
#include "model/levels.h"

#include <algorithm>
#include <array>

SubstitutePlace substitutePlace(int place, SubstitutesOf whose) {
    constexpr std::array<SubstitutePlace, 10> places{{{20, 50},
                                                      {30, 100},
                                                      {40, 200},
                                                      {50, 500},
                                                      {60, 1000},
                                                      {80, 2000},
                                                      {90, 3000},
                                                      {100, 4000},
                                                      {105, 8000},
                                                      {110, 12000}}};
    constexpr std::array laterInMainTeam{30, 35};
    // Places count from 1, so place 1 is the first entry; at() throws for a place outside 1 to 10.
    SubstitutePlace row = places.at(std::size_t(place - 1));
    // Only the level is replaced, the price stays: place 2 is {35, 100} in the main team and {30,
    // 100} elsewhere.
    if (whose == SubstitutesOf::mainTeam && place <= int(laterInMainTeam.size()))
        row.lv = laterInMainTeam[std::size_t(place - 1)];
    return row;
}

bool isOpenForSubstitute(int place, SubstitutesOf whose) {
    const auto& places = player().m_kBackupCamp;
    // The record counts places from 0, so place 3 is looked up as index 2.
    const auto own = std::ranges::find(places, place - 1, &BackupCamp::index);
    return getPlayerLv() >= substitutePlace(place, whose).lv || (own != places.end() && own->unlocked);
}
