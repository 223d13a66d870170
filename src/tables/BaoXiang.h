#pragma once

#include "tables/Index.h"

// One thing that a draw, a chest or a lottery can give.
struct BaoXiangRow {
    CharId ID;
    CharId RuKouID; // the pool it lies in
    CharId ItemID;
    EBaoXiangType BaoXiangType{};
    std::string Name{};
    EQuality Quality{}; // shown: the noblest come first
    int GoodsQuality{}; // unread: the same as Quality
    int GaiLv{};
    int Open{};
    int Value{};              // how many
    Columns<int, 0, 6> Level; // unread: GaiLv weighs alone, at any level
    int LimitLv{};
    int ExtracableLevelEnd{};
    int VisualLevelStart{}; // player levels at which previews show it
    int VisualLevelEnd{};
    int MustHit{};
    FIELDS(ID, RuKouID, ItemID, BaoXiangType, Name, Quality, GoodsQuality, GaiLv, Open, Value, Level, LimitLv,
           ExtracableLevelEnd, VisualLevelStart, VisualLevelEnd, MustHit)
    static constexpr const char* refersTo =
        "RuKouID: RuKou, ItemID by BaoXiangType: 0=Card 1=Item 2=Equip 5=xianling 7=Item";
};

namespace tb {
inline Table<BaoXiangRow> BaoXiang{"BaoXiangRes"};
inline Index BaoXiangOfPool{BaoXiang, &BaoXiangRow::RuKouID};
} // namespace tb
