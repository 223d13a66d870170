#pragma once

#include "tables/Table.h"

// The portrait of a fighter who comes to help.
struct AssistorHeadRow {
    CharId ID;
    std::string Name{};
    std::string Res{};
    FIELDS(ID, Name, Res)
    static constexpr const char* refersTo = "ID: CardCut";
};

namespace tb {
inline Table<AssistorHeadRow> AssistorHead{"AssistorHeadRes"};
} // namespace tb
