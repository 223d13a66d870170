#pragma once

#include "tables/Table.h"

// Which strip of a fighter's picture shows while the ultimate skill cuts in.
struct HeadsRow {
    CharId ID;
    std::string Name{}; // unread: for whoever edits the rows
    int PixelY{};       // unread: the cut-in shows the eyes, which lie at one height in all pictures
    int PixelNum{};     // unread: the same
    FIELDS(ID, Name, PixelY, PixelNum)
    static constexpr const char* refersTo = "ID: CardCut";
};

namespace tb {
inline Table<HeadsRow> Heads{"HeadsRes"};
} // namespace tb
