#pragma once

#include "tables/Index.h"

// A day's reward of the spring-festival recharge (group 1) or of the new-year red packets (2); group 3 is the server's.
struct ContinueRewardRow {
    CharId ID;
    int TypeInNum{};  // the group
    int Serial{};     // the day
    int Conditions{}; // unread: the same as the group
    int ReciveCounts{};
    int TotalGetCount{}; // how many players may take it
    int GoldRewardCounts{};
    int DiamondRewardCounts{};
    std::vector<CharId> ItemID;
    std::vector<int> ItemRewardCounts;
    std::vector<CharId> EquipIDs;
    std::vector<int> EquipLv;
    std::vector<int> EquipRewardCounts; // unread: one of each
    std::vector<CharId> CardIDs;
    std::vector<int> CardLVs;
    std::vector<int> CardRewardCounts;
    FIELDS(ID, TypeInNum, Serial, Conditions, ReciveCounts, TotalGetCount, GoldRewardCounts, DiamondRewardCounts,
           ItemID, ItemRewardCounts, EquipIDs, EquipLv, EquipRewardCounts, CardIDs, CardLVs, CardRewardCounts)
    static constexpr const char* refersTo = "ItemID: Item, CardIDs: Card, EquipIDs: Equip";
};

namespace tb {
inline Table<ContinueRewardRow> ContinueReward{"ContinueRewardRes"};
inline Index ContinueRewardOf{ContinueReward, &ContinueRewardRow::TypeInNum};
} // namespace tb
