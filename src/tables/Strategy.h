#pragma once

#include "tables/Index.h"

// The text behind a help button.
struct StrategyRow {
    CharId ID;
    std::string Name{}; // the title, by which some screens ask for it
    Columns<std::string, 1, 10> Desc;
    FIELDS(ID, Name, Desc)
};

namespace tb {
inline Table<StrategyRow> Strategy{"StrategyRes"};
inline Index StrategyOfName{Strategy, &StrategyRow::Name};
} // namespace tb
