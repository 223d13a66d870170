#pragma once

#include "tables/Index.h"

// Something on sale: for diamonds in the shop, or for the tokens of a festival.
struct MallRow {
    CharId ID;
    std::string GoodsName{};
    EGoodsStyle GoodsStyle{};
    CharId TargetID; // the item, card, equipment or spirit
    int Quantum{};   // units in one purchase
    int Price{};
    EGoodsState GoodsState{}; // the shop or festival it belongs to
    int IsActived{};          // 1: listed in the shop
    int Priority{};           // shown: the order in the shop
    int ShowLevel{};          // shown: listed from there on
    int BuyLevel{};
    int VipShowLevel{}; // shown: the same
    int VipDemandLevel{};
    CharId NeededItemID;
    int NeededItemCounts{};
    EGoodsNeedType GoodsNeedType{};
    int GoldDemand{};
    Columns<int, 0, 15> PurchaseLimit; // by VIP level
    FIELDS(ID, GoodsName, GoodsStyle, TargetID, Quantum, Price, GoodsState, IsActived, Priority, ShowLevel, BuyLevel,
           VipShowLevel, VipDemandLevel, NeededItemID, NeededItemCounts, GoodsNeedType, GoldDemand, PurchaseLimit)
    static constexpr const char* refersTo =
        "TargetID by GoodsStyle: 0=Item 0=xianling 2=Equip 3=Card, NeededItemID: Item";
};

namespace tb {
inline Table<MallRow> Mall{"MallRes"};
inline Index MallOfState{Mall, &MallRow::GoodsState};
} // namespace tb
