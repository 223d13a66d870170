#pragma once

#include "tables/Table.h"

// What the ranks and the last blows of a world boss bring.
struct WorldBossRewardRow {
    CharId ID;
    int WORLDBOSSTYPE{}; // shown: whose page lists it
    std::string Name{};
    int RewardGolds{};
    std::vector<CharId> ItemIDs1{};
    std::vector<int> ItemCounts1{};
    std::string Reward1{}; // unread: for whoever edits the rows
    FIELDS(ID, WORLDBOSSTYPE, Name, RewardGolds, ItemIDs1, ItemCounts1, Reward1)
    static constexpr const char* refersTo = "ItemIDs1: Item";
};

namespace tb {
inline Table<WorldBossRewardRow> WorldBossReward{"WorldBossRewardRes"};
} // namespace tb
