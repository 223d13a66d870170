#pragma once

#include "tables/Table.h"

// What a rank on the arena's ladder earns every evening.
struct leitaijiangliTBRow {
    CharId ID;
    int AREA_REWARD_TYPE{};               // unread: there is one ladder
    int InitialRanking{}, FinalRanking{}; // both included
    std::int64_t Gold{};
    int Diamond{};
    std::int64_t Reputation{};
    std::vector<CharId> ItemIDs{};
    std::vector<int> ItemCounts{};
    FIELDS(ID, AREA_REWARD_TYPE, InitialRanking, FinalRanking, Gold, Diamond, Reputation, ItemIDs, ItemCounts)
    static constexpr const char* refersTo = "ItemIDs: Item";
};

namespace tb {
inline Table<leitaijiangliTBRow> leitaijiangliTB{"leitaijiangliTBRes"};
}
