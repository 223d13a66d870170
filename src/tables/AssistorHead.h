#pragma once

#include "tables/Table.h"

// The portrait of a fighter who comes to help.
struct AssistorHeadRow {
    CharId ID;
    std::string Name{}; // unread: for whoever edits the rows
    std::string Res{};
    FIELDS(ID, Name, Res)
    static constexpr const char* refersTo = "ID: CardCut";
};

namespace tb {
inline Table<AssistorHeadRow> AssistorHead{"AssistorHeadRes"};
} // namespace tb
