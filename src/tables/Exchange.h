#pragma once

#include "tables/Index.h"

// A card to be had for fragments, in two ways: for those of its quality or for its hero's own.
struct ExchangeRow {
    CharId ID; // what the player gets
    EEXCHANGE_TYPE EXCHANGE_TYPE{};
    CharId ItemID;
    int ItemCounts{};
    CharId itemID2;
    int ItemCounts2{};
    int Activated1{}; // 1 offers the first way
    int Activated2{}; // 0 offers the second
    EQuality Quality{};
    std::string Name{};
    FIELDS(ID, EXCHANGE_TYPE, ItemID, ItemCounts, itemID2, ItemCounts2, Activated1, Activated2, Quality, Name)
    static constexpr const char* refersTo = "ID by EXCHANGE_TYPE: 0=Card 1=Equip 2=Item, ItemID itemID2: Item";
};

namespace tb {
inline Table<ExchangeRow> Exchange{"ExchangeRes"};
inline Index ExchangeOfFragment{Exchange, &ExchangeRow::itemID2};
} // namespace tb
