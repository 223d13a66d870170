#pragma once

#include "tables/Table.h"

// An encounter on the road of the riding-alone campaign.
struct AdventuresRow {
    CharId ID;
    ERewardType RewardType{};
    int Amount{};
    CharId ItemID;
    std::string Icon{}; // without its extension
    std::string desc{};
    std::string Value{}; // unread: the grade, for whoever edits the rows
    int Probality{};
    FIELDS(ID, RewardType, Amount, ItemID, Icon, desc, Value, Probality)
    static constexpr const char* refersTo = "ItemID by RewardType: 4=Item 5=Card";
};

namespace tb {
inline Table<AdventuresRow> Adventures{"AdventuresRes"};
}
