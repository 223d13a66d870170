#pragma once

#include "tables/Table.h"

// A gift pack. The packs of VIP 1 to 15 are the first fifteen rows; B001 is that of the first recharge.
struct GiftsRow {
    CharId ID;
    std::string Name{}; // unread: for whoever edits the rows
    std::string Desc{}; // unread: the same
    int GiftBagType{};
    Columns<CharId, 1, 6> ItemID; // the first empty one ends the list
    Columns<EGiftType, 1, 6> GiftType;
    Columns<int, 1, 6> Counts; // of an item; the level of a card or a piece of equipment
    std::string Name1{};       // unread: the same
    std::string Name2{};       // unread: the same
    std::string Name3{};       // unread: the same
    std::string Name4{};       // unread: the same
    std::string Name5{};       // unread: the same
    std::string Name6{};       // unread: the same
    int Golds{};
    int Diamonds{};
    int CampExp{};
    FIELDS(ID, Name, Desc, GiftBagType, ItemID, GiftType, Counts, Name1, Name2, Name3, Name4, Name5, Name6, Golds,
           Diamonds, CampExp)
    static constexpr const char* refersTo = "ItemID by GiftType: 0=Card 1=Item 2=Equip";
};

namespace tb {
inline Table<GiftsRow> Gifts{"GiftsRes"};
}
