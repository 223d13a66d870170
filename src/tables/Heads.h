#pragma once

#include "tables/Table.h"

// Which strip of a fighter's picture shows while the ultimate skill cuts in, in pixels of art that is 512 wide.
struct HeadsRow {
    CharId ID;
    std::string Name{}; // unread: for whoever edits the rows
    int PixelY{};       // shown: from here down ...
    int PixelNum{};     // shown: ... so many
    FIELDS(ID, Name, PixelY, PixelNum)
    static constexpr const char* refersTo = "ID: CardCut";
};

namespace tb {
inline Table<HeadsRow> Heads{"HeadsRes"};
} // namespace tb
