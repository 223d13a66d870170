#pragma once

#include "tables/Index.h"

// A day of the login calendar and its reward.
struct DetailsRow {
    CharId ID;
    CharId ActivityID;
    int LastTime{}; // the day, from 1
    int Golds{};
    int Diamonds{};
    int Exp{};
    Columns<ERewardGoodsStyle, 1, 4> RewardGoodsStyle;
    Columns<CharId, 1, 4> RewardGoodsID;
    Columns<int, 1, 4> RewardGoodsNum;
    FIELDS(ID, ActivityID, LastTime, Golds, Diamonds, Exp, RewardGoodsStyle, RewardGoodsID, RewardGoodsNum)
    static constexpr const char* refersTo = "RewardGoodsID by RewardGoodsStyle: 1=Card 2=Item 3=Equip";
};

namespace tb {
inline Table<DetailsRow> Details{"DetailsRes"};
inline Index DetailsOf{Details, &DetailsRow::ActivityID, &DetailsRow::LastTime};
} // namespace tb
