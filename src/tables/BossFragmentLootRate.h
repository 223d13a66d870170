#pragma once

#include "tables/Table.h"

// How likely somebody loses a fragment of a boss. From players it is taken more easily the stronger the attacker is;
// robots hold on to theirs whoever comes.
struct BossFragmentLootRateRow {
    CharId ID;
    int PinZhi{}; // of the fragment
    int LootType{};
    int LowerLimit{};  // of the attacker's power, in percent of the other one's
    int HighLimit{};   // unread: the row above begins there
    int SuccessRate{}; // in percent
    int ShowRate{};    // as players are told, by DF::EShowRate
    FIELDS(ID, PinZhi, LootType, LowerLimit, HighLimit, SuccessRate, ShowRate)

    static constexpr int fromPlayers = 1, fromRobots = 2;
};

namespace tb {
inline Table<BossFragmentLootRateRow> BossFragmentLootRate{"BossFragmentLootRateRes"};
} // namespace tb
