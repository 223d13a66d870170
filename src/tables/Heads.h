#pragma once

#include "tables/Table.h"

// Which strip of a fighter's picture shows while the ultimate skill cuts in.
struct HeadsRow {
    CharId ID;
    std::string Name{};
    int PixelY{};
    int PixelNum{};
    FIELDS(ID, Name, PixelY, PixelNum)
    static constexpr const char* refersTo = "ID: CardCut";
};

namespace tb {
inline Table<HeadsRow> Heads{"HeadsRes"};
} // namespace tb
