#pragma once

#include "tables/Index.h"

// What the n-th purchase of a kind costs on one day.
struct ExchangeXRow {
    CharId ID;
    EChangeToType ChangeToType{};
    int Times{};
    int ConsumeDiamond{};
    int Fold{}; // factors of the gold and of the camp experience bought
    double LevelParam{};
    int BaseCounts{}; // unread: the amount is worked out from Fold
    int Crit1{};
    int Crit2{};
    int Crit3{};
    int Crit5{};
    int Crit10{};
    FIELDS(ID, ChangeToType, Times, ConsumeDiamond, Fold, LevelParam, BaseCounts, Crit1, Crit2, Crit3, Crit5, Crit10)
};

namespace tb {
inline Table<ExchangeXRow> ExchangeX{"ExchangeXRes"};
inline Index ExchangeXOf{ExchangeX, &ExchangeXRow::ChangeToType, &ExchangeXRow::Times};
} // namespace tb
