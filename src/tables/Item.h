#pragma once

#include "tables/Table.h"

// A thing of the item bag: tokens, chests and their keys, fragments, materials, gifts for the beauties.
struct ItemRow {
    CharId ID;
    std::string Name{};
    std::string Dec{};
    std::string Icon{};
    int PinZhi{}; // quality 1 to 6
    EItemType ItemType{};
    int AddCount{}; // pieces in one cell of the bag
    int SellPrice{};
    int AddEffect{};
    std::string EffectName{};
    int BelongTo{};       // 5: a gift for the beauties
    CharId relatedID;     // the item used up together with this one
    CharId TreasureID;    // the pool that a chest draws from
    EShowDrop ShowDrop{}; // shown: whether a stage names it among its drops
    int Price{};          // unread: shops have prices of their own
    int CanUse{};         // unread: ItemType says it
    FIELDS(ID, Name, Dec, Icon, PinZhi, ItemType, AddCount, SellPrice, AddEffect, EffectName, BelongTo, relatedID,
           TreasureID, ShowDrop, Price, CanUse)
    static constexpr const char* refersTo = "relatedID: Item, TreasureID: RuKou";
};

namespace tb {
inline Table<ItemRow> Item{"ItemRes"};
}
