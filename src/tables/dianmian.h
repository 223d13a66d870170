#pragma once

#include "tables/Table.h"

// A shop of eight grids that refreshes its goods: the mysterious shop and the shops of the two contests. Each grid
// opens by its own condition; condition 0 is no grid.
struct dianmianRow {
    CharId ID;
    int MSSHOPTYPE{}; // unread: the row says it
    int MoneyType1{}; // unread: gold, or the coins of the contest
    int MoneyType2{}; // unread: diamonds
    int GridNum{};
    int RefreshTime{};
    Columns<ESHOPOPENCON, 1, 10> Condition;
    Columns<int, 1, 10> Value;
    FIELDS(ID, MSSHOPTYPE, MoneyType1, MoneyType2, GridNum, RefreshTime, Condition, Value)
};

namespace tb {
inline Table<dianmianRow> dianmian{"dianmianRes"};
}
