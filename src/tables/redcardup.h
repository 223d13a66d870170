#pragma once

#include "tables/Table.h"

// What raises a red card.
struct redcardupRow {
    CharId ID;
    std::vector<CharId> NeedID{};
    int FanBeiType{}; // which column of redcardlevel counts the items
    int GrowType{};   // which one gives the growth level
    int NeedGold{};
    int NeedDiamond{};
    int NeedType{};     // unread: there is one kind
    std::string Name{}; // unread: for whoever edits the rows
    FIELDS(ID, NeedID, FanBeiType, GrowType, NeedGold, NeedDiamond, NeedType, Name)
    static constexpr const char* refersTo = "ID: Card, NeedID: Item";
};

namespace tb {
inline Table<redcardupRow> redcardup{"redcardupRes"};
} // namespace tb
