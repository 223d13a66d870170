#pragma once

#include "tables/Index.h"

// A prize of a festival's lottery. The server sends records of the same shape.
struct PanicbuyRow {
    CharId ID;
    int LotteryType{}; // the pool
    EPANICBUY_TYPE PANICBUY_TYPE{};
    CharId RewardID;
    int CardLv{};
    int CardCount{}; // items, diamonds or gold
    int Probability{};
    int AppearTimes{}; // unread: Probability and HitTimes decide
    int HitTimes{};
    int AdjustTimes{};     // unread: the same
    int LimitLevel{};      // unread: the pages open later than that
    int IsMainCard{};      // shown: the large one
    int IsSecondaryCard{}; // shown: those beside it
    int IsOpen{};          // unread: all are
    FIELDS(ID, LotteryType, PANICBUY_TYPE, RewardID, CardLv, CardCount, Probability, AppearTimes, HitTimes, AdjustTimes,
           LimitLevel, IsMainCard, IsSecondaryCard, IsOpen)
    static constexpr const char* refersTo = "RewardID by PANICBUY_TYPE: 1=Card 2=Item 3=Equip";
};

namespace tb {
inline Table<PanicbuyRow> Panicbuy{"PanicbuyRes"};
inline Index PanicbuyOfPool{Panicbuy, &PanicbuyRow::LotteryType};
} // namespace tb
