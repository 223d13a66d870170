#pragma once

#include "tables/Table.h"

// The cards that make another one.
struct ComposeRow {
    CharId ID;
    int Activated{};
    Columns<CharId, 1, 5> SrcCardID{};
    Columns<EQuality, 1, 5> Quality{}; // any card of this quality and nation, where no card is named
    Columns<ECardNation, 1, 5> CardNation{};
    Columns<std::string, 1, 5> CeHuaKan{};
    int GoldsConsumption{};
    FIELDS(ID, Activated, SrcCardID, Quality, CardNation, CeHuaKan, GoldsConsumption)
    static constexpr const char* refersTo = "ID SrcCardID: Card";
};

namespace tb {
inline Table<ComposeRow> Compose{"ComposeRes"};
} // namespace tb
