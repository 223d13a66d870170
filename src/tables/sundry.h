#pragma once

#include "tables/Table.h"

// A number of the game's design that is tuned without a new client.
struct sundryRow {
    CharId ID;
    std::string Namekey{}; // unread: for whoever edits the rows
    int Value{};
    CharId ItemID;
    int Count{};
    int GiftType1{};
    FIELDS(ID, Namekey, Value, ItemID, Count, GiftType1)
    static constexpr const char* refersTo = "ItemID: Item Stage";
};

namespace tb {
inline Table<sundryRow> sundry{"sundryRes"};
}
